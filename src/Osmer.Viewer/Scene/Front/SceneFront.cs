using Osmer.Viewer.Models;
using static Osmer.Viewer.Models.OsmerSelectType;

namespace Osmer.Viewer.Scene;

/// <summary>The anatomy view of the scene in front; it records the steps for undo itself.</summary>
internal sealed class SceneFront(AnatomyModelView view) : FrontView
{
    public override AnatomyModelView Anatomy => view;

    public override veva_noun Row => view.vevaNoun;

    public override IReadOnlyDictionary<string, Model> Parts => view.CurrentModelData;

    public override IReadOnlyList<string> Selection => Selected?.SelectionModelNameList ?? [];

    public override bool IsMultiSelecting => Selected?.MultiSelectFlag == true;

    public override Transform Body => view.ModelOperatorHandle!.newEntita.Transform;

    public override Transform Models => view.ModelOperatorHandle!.modelParent.Transform;

    public override string Pose
    {
        get => view.GetCameraParam();
        set => view.ChangeCamera(value);
    }

    private SelectionInformation? Selected => view.SelectManager.GetCurrentSelectionInformation();

    public override void Toggle(OsmerSelectType command)
    {
        if (Selected is not { SelectionModelNameList.Count: > 0 } selection) return;
        Send(SceneMessageCMD.SelectionModelOperator, (command, selection.State) switch
        {
            (Hide, SelectManagerState.AlwaysHide) => CancelHide,
            (HideOthers, SelectManagerState.AlwaysHideOthers) => CancelHideOthers,
            (Transparent, SelectManagerState.AlwaysTransparent) => CancelTransparent,
            (TransparentOthers, SelectManagerState.AlwaysTransparentOthers) => CancelTransparentOthers,
            _ => command,
        });
        // The view takes a command to come from the panel's own buttons, and tells nobody.
        view.SelectManager.TellCommand(selection);
    }

    public override void SetMultiSelecting(bool isOn)
    {
        if (isOn != IsMultiSelecting) Send(SceneMessageCMD.SetMultiSelectionMode, isOn);
        if (!isOn) Send(SceneMessageCMD.CancelSelect);
    }

    private void Send(SceneMessageCMD command, object? parameter = null) => view.SendMessageInModelView(FunctionID.OutOfModelView, view.Id, command, parameter);
}
