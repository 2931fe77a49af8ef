namespace Osmer.BodyTools;

/// <summary>The owner of a layer tree, as its nodes and its panel know it; the view may have a scene or none.</summary>
public interface ILayerTree
{
    event Action? onRefreshUI;

    LayerStateGroup selectGroup { get; }

    /// <summary>The root; none until the tree is first opened.</summary>
    LayerInfo? allMenuDatas { get; }

    /// <summary>The nodes that have a row.</summary>
    List<LayerInfo> modelList => [.. allMenuDatas?.Listed() ?? []];

    /// <summary>The parts of the view by name.</summary>
    IReadOnlyDictionary<string, Model> Parts { get; }

    /// <summary>The part, or what stands in for it while it is cut.</summary>
    Model? FindPart(string name) => Parts.GetValueOrDefault(name);

    /// <summary>Hides a node that is shown, and shows one that is hidden wholly or in part.</summary>
    void OnChangeNextState(LayerInfo info);

    void OnSelectClicked(LayerInfo info);

    void RefreshUI();

    void ExitPanel();

    void DisposePanel();
}
