namespace Osmer.BodyTools;

/// <summary>The layers of one item, and how many of them are shown.</summary>
public sealed class RightMenuData(int id, string group, IEnumerable<OsmerRightMenuDataDefinition> layers)
{
    public const int SkeletonId = 1;

    /// <summary>The parts of each layer by its number; of two rows the first counts.</summary>
    public Dictionary<int, List<string>> rmData { get; } = layers.DistinctBy(layer => layer.LayerNo).ToDictionary(layer => layer.LayerNo, layer => layer.ModelNameList);

    /// <summary>The item's id.</summary>
    public int iconIndex => id;

    /// <summary>Its layers as the view's row writes them.</summary>
    public string rm_layerlist_list => group;

    /// <summary>The numbers of its layers in the order of the steps.</summary>
    public List<int> nowLayerDataList { get; set; } = [];

    public int layerNO => nowLayerDataList.Count;

    /// <summary>The level: so many of the layers are shown.</summary>
    public int nowLayerNo { get; set; }

    /// <summary>The parts of the layer at a place, from 0; none where there is no such layer or no row for it.</summary>
    public List<string> PartsAt(int place) => place >= 0 && place < layerNO ? rmData.GetValueOrDefault(nowLayerDataList[place], []) : [];
}
