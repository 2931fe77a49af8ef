namespace Osmer.Viewer.Models;

/// <summary>What is selected in the registry.</summary>
public sealed partial class ModelControll
{
    /// <summary>Selects the parts of these names instead of what was selected; unknown names are told to the log.</summary>
    public List<Model> SelectModels(IEnumerable<string> names)
    {
        CancleSelect();
        foreach (var name in names)
        {
            if (!currentModelData.TryGetValue(name, out var part))
            {
                osmer_log.error_log($"not found: {name} when select");
                continue;
            }

            if (!selection_scene_model_name.Contains(part)) selection_scene_model_name.Add(part);
            part.BecomeDisplay();
            part.BecomeHight();
        }

        return [.. selection_scene_model_name];
    }

    public void CancleSelect()
    {
        var recorder = ViewerContext.Current.Neighbours.Recorder;
        if (recorder.Active) recorder.RecordCommand(new() { type = ActionType.cancleSelect });
        CancelHighOnSelectionList();
        TouchController.instance.SetChangeRotateCenter(null);
    }
}
