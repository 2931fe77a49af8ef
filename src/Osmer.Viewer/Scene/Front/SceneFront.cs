/*
 * Puts the anatomy view of a scene behind the common front-view calls. Reads come from the view
 * and its selection manager, so they show the state of the moment. Many changes go out as scene
 * commands through Send, which addresses the view itself in the name of OutOfModelView. Their
 * order matters, since one command may change the selection that the next check reads.
 */
using System.Numerics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Requests;
using static Osmer.Viewer.Models.OsmerSelectType;

namespace Osmer.Viewer.Scene;

/// <summary>The anatomy view of the scene in front; it records the steps for undo itself.</summary>
internal sealed class SceneFront(AnatomyModelView view) : FrontView
{
    public override AnatomyModelView Anatomy => view;

    public override veva_noun Row => view.vevaNoun;

    public override IReadOnlyDictionary<string, Model> Parts => view.CurrentModelData;

    public override IPulledParts? Pull => view.Pull;

    public override Dictionary<string, Vector3> Pulled => view.Pulled;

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
        // The state of the selection decides whether the command is taken back: Hide in state
        // AlwaysHide goes out as CancelHide, but Hide in state AlwaysTransparent stays Hide.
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
        // The mode is sent only when it changes, while switching off cancels the selection even if
        // the mode was off already.
        if (isOn != IsMultiSelecting) Send(SceneMessageCMD.SetMultiSelectionMode, isOn);
        if (!isOn) Send(SceneMessageCMD.CancelSelect);
    }

    public override void Load(List<string> names, Action loaded) => view.PriorityAssetLoad(names, loaded);

    public override List<Model> Select(List<string> names, bool adds)
    {
        var found = view.RemoveModelsNotInModelView(view.LeaveOutCutAway(names));
        // Noted before the mode is switched off below. With A and B selected in multi mode,
        // choosing C without adding turns the mode off, which clears A and B, then on again, and
        // selects C alone.
        var staysMulti = adds || IsMultiSelecting;
        // Nothing found leaves the selection and the mode as they were.
        if (found.Count == 0) return [];
        if (!adds && IsMultiSelecting && Selection.Count > 0) SetMultiSelecting(false);
        if (staysMulti) SetMultiSelecting(true);
        view.SendMessageInModelView(FunctionID.SearchFunction, view.Id, SceneMessageCMD.ParentMenuSelect, new ModelsSelectBackEvent("", "", found));
        return found.ConvertAll(name => Parts[name]);
    }

    public override void Centre(List<Model> found) =>
        view.SendMessageInModelView(FunctionID.SearchFunction, FunctionID.Rotation, SceneMessageCMD.MoveModelsToCenter, found.ConvertAll(part => part.Entity.Name));

    public override void TellHostAbout(Model part) => view.SendModelInfo(part.Entity.Name);

    public override void ToggleHidden(List<string> names)
    {
        var found = view.RemoveModelsNotInModelView(names);
        // Read before the selection is dropped. True only if all found parts are hidden: of two
        // parts with one hidden, 1 is not 2.
        var areHidden = view.FindHideModels(found).Count == found.Count;
        SetMultiSelecting(false);
        DisplayStep.Take(view, found, areHidden);
    }

    public override void Isolate(List<string> names)
    {
        var found = view.RemoveModelsNotInModelView(view.LeaveOutCutAway(names));
        if (found.Count > 0) SceneFeatures.Current.Open(new IsolateRequest(view, view.isOneSingleModel(found)) { Names = found });
    }

    /// <summary>
    /// A single name is clicked whether or not it is selected. Of several in multi mode only the
    /// selected ones are clicked, each once: A, B and C against a selection of B and D clicks B.
    /// Outside multi mode one match cancels the whole selection.
    /// </summary>
    public override void Release(List<string> names)
    {
        if (names is [var only]) Send(SceneMessageCMD.ModelClick, only);
        else if (IsMultiSelecting) names.Intersect(Selection).ToList().ForEach(name => Send(SceneMessageCMD.ModelClick, name));
        else if (names.Intersect(Selection).Any()) view.SendMessageInModelView(FunctionID.SearchFunction, view.Id, SceneMessageCMD.CancelSelect, null);
    }

    private void Send(SceneMessageCMD command, object? parameter = null) => view.SendMessageInModelView(FunctionID.OutOfModelView, view.Id, command, parameter);
}
