namespace Osmer.Viewer.Models;

/// <summary>What is selected in the registry.</summary>
public sealed partial class ModelControll
{
    /// <summary>Groups of parts that were selected together, as by a search or a layer.</summary>
    public List<List<Model>> mulModelList { get; } = [];

    /// <summary>A search is selecting several parts.</summary>
    public bool searchMulState { get; set; }

    /// <summary>Quick hide: a part that is chosen is hidden.</summary>
    public bool isHideChoose { get; set; }

    /// <summary>The part that was chosen last.</summary>
    public Model? currModel { get; set; }

    /// <summary>Selects the parts of these names instead of what was selected; unknown names are told to the log.</summary>
    public List<Model> SelectModels(IEnumerable<string> names)
    {
        CancleSelect();
        this.AddModelToMultiple(names);
        return [.. selection_scene_model_name];
    }

    public void CancleSelect()
    {
        var recorder = ViewerContext.Current.Neighbours.Recorder;
        if (recorder.Active) recorder.RecordCommand(new() { type = ActionType.cancleSelect });
        CancelHighOnSelectionList();
        TouchController.instance.SetChangeRotateCenter(null);
        mulModelList.Clear();
        searchMulState = false;
        ViewerContext.Current.Neighbours.LittleMap.RefrashLittleMap();
    }
}
