using Newtonsoft.Json.Linq;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>A selection of its own for code that selects parts without the view's history. Taps don't come here: they go to the <see cref="ModelSelectManager"/>.</summary>
public class ModelSelectFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive, bool canMultiSelect)
    : BaseNoUIModelFuction(mv, fid, defaultEventActive)
{
    public bool MultiSelectFlag { get; } = canMultiSelect;

    /// <summary>The parts that were lit here, in the order of the clicks.</summary>
    public List<Model> selection_scene_model_name { get; } = [];

    /// <summary>What is known about the single selected part.</summary>
    public JObject? current_model_message_data { get; private set; }

    private AnatomyModelView? View => ModelView as AnatomyModelView;

    public override void Init() => EngineLog.Write("Model select  function init.");

    /// <summary>Selects the part, or takes it out when it was selected; a name without a part clears a single selection.</summary>
    [Offered]
    public void ClickModel(string modelName)
    {
        var part = ModelView.GetModelByName(modelName);
        if (!MultiSelectFlag)
        {
            ClickSingle(part);
        }
        else if (part is not null && selection_scene_model_name.Remove(part))
        {
            part.BecomeNormal();
        }
        else if (part is not null)
        {
            HighLightModel(part);
        }

        SendMessageInModelView(FunctionID.OutOfModelView, SceneMessageCMD.RefreshXiaoRenSelectState, selection_scene_model_name);
    }

    public void CancelHighlightOnSingle()
    {
        foreach (var part in selection_scene_model_name) View?.SetModelSelected(part.Entity.Name, false);
        selection_scene_model_name.Clear();
        current_model_message_data = null;
    }

    public void HighLightModel(Model part)
    {
        View?.SetModelSelected(part.Entity.Name, true);
        selection_scene_model_name.Add(part);
    }

    public void BroadcastSelectedOnSingle(Model part)
    {
        SendMessageInModelView(FunctionID.Rotation, SceneMessageCMD.ChangeRotationCenter, part);
        current_model_message_data = ModelView.GetModelInfo(part);
    }

    public void BroadcastCancelSelectOnSingle()
    {
        SendMessageInModelView(FunctionID.Rotation, SceneMessageCMD.ChangeRotationCenter);
        ModelView.SendClickBlank();
        current_model_message_data = null;
    }

    private void ClickSingle(Model? part)
    {
        var wasSelected = part is not null && selection_scene_model_name.Contains(part);
        CancelHighlightOnSingle();
        if (part is null || wasSelected)
        {
            BroadcastCancelSelectOnSingle();
            return;
        }

        HighLightModel(part);
        BroadcastSelectedOnSingle(part);
    }
}
