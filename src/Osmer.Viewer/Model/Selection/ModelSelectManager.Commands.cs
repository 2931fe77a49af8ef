using Osmer.Viewer.Scene;
using static Osmer.Viewer.Models.OsmerSelectType;
using static Osmer.Viewer.Models.SelectManagerState;

namespace Osmer.Viewer.Models;

/// <summary>Hides and fades the selected parts, or all others.</summary>
public sealed partial class ModelSelectManager
{
    public void BottomCommandProcess(SelectionInformation selection, OsmerSelectType command, bool isRecord)
    {
        BeginStep();
        var before = new SelectionInformation(selection);
        osmer_log.osmer_write_log($"方法名为anatomyModelView里的BottomCommandProcess---BottomCommand----{command}");
        using (PartBatch.Begin())
        {
            // What happened since may have taken the light from the selected parts.
            if (!isRecord) Light(selection);
            Run(selection, command, IsOn(command));
            if (command is HideOthers or Transparent or TransparentOthers) Light(selection);
        }

        var entry = new OsmerSelectInformation(command, new ModelMenuOperatorEvent(before, selection));
        if (isRecord) RecordClickEvent(entry);
        else TellCommand(selection);
        modelView.SetToLastSelectInformation(entry);
    }

    private static bool IsOn(OsmerSelectType command) => command is Hide or HideOthers or Transparent or TransparentOthers;

    /// <summary>Tells the functions of the view what has become of the selection.</summary>
    internal void TellCommand(SelectionInformation selection)
    {
        if (IsStandard)
            Tell(selection.MultiSelectFlag ? SceneMessageCMD.MultiSelectModelRMUpdate : SceneMessageCMD.SingleSelectModelRMUpdate, selection);
        else if (ModelInfoDisplayMode == ModelInformationWorkingMode.ACUMode && !selection.MultiSelectFlag)
            Tell(SceneMessageCMD.AcuSelectModelRMUpdate, selection);
        if (IsStandard && !selection.MultiSelectFlag && selection.Origin is { } input) TellMenu(input);
    }

    /// <summary>Whoever puts other parts back on while all others are hidden wants to see them around the selected ones. The rest stays hidden.</summary>
    internal void LetOthersReturn()
    {
        if (GetCurrentSelectionInformation() is not { State: AlwaysHideOthers } hiding) return;
        hidingStep = modelView.LastSelection;
        // The step that has hidden them goes on knowing it, for undo.
        var selection = new SelectionInformation(hiding);
        selection.SetState(AlwaysSelelct);
        modelView.SetToLastSelectInformation(new(RightMenuAdd, selection));
        TellCommand(selection);
    }

    /// <summary>When those that had returned are gone again, as after undo, all stands as the step had left it that hid the others.</summary>
    internal void NoteOthersGone()
    {
        if (hidingStep is not { } step || FindSelection(step) is not { State: AlwaysHideOthers } hiding) return;
        if (GetCurrentSelectionInformation() is not { State: AlwaysSelelct } selection || selection.MultiSelectFlag != hiding.MultiSelectFlag) return;
        if (!selection.SelectionModelNameList.ToHashSet().SetEquals(hiding.SelectionModelNameList)) return;
        var shown = modelView.GetComingModelList();
        hiding.RemoveSelelctionModels(shown);
        if (shown.Count > 0) return;
        modelView.SetToLastSelectInformation(step);
        TellCommand(hiding);
    }

    /// <summary>A snapshot has faded the selected parts, or hidden or faded all others, as a command does; so the command can be taken back.</summary>
    /// <param name="usual">The parts that the view shows by itself.</param>
    internal void NoteState(IEnumerable<string> usual)
    {
        if (GetCurrentSelectionInformation() is not { State: AlwaysSelelct, SelectionModelNameList.Count: > 0 } selection) return;
        var others = modelView.GetComingModelList();
        selection.RemoveSelelctionModels(others);
        var areHidden = others.Count == 0;
        if (areHidden) others = [.. usual];
        selection.RemoveSelelctionModels(others);
        if (selection.SelectionModelNameList.TrueForAll(modelView.GetModelIsTransprent))
        {
            selection.SetState(AlwaysTransparent);
        }
        else if (others.Count > 0 && (areHidden || others.TrueForAll(modelView.GetModelIsTransprent)))
        {
            selection.OtherModelNameList.Clear();
            selection.AddOthersModels(others);
            selection.SetState(areHidden ? AlwaysHideOthers : AlwaysTransparentOthers);
        }

        TellCommand(selection);
    }

    /// <summary>Does what a command or its opposite is about, or takes it back.</summary>
    private void Run(SelectionInformation selection, OsmerSelectType command, bool isOn)
    {
        switch (command)
        {
            case Hide or CancelHide:
                SetState(selection, AlwaysHide, isOn);
                break;
            case HideOthers or CancelHideOthers:
                SetState(selection, AlwaysHideOthers, isOn);
                break;
            case Transparent or CancelTransparent:
                SetState(selection, AlwaysTransparent, isOn);
                break;
            case TransparentOthers or CancelTransparentOthers:
                SetState(selection, AlwaysTransparentOthers, isOn);
                break;
        }
    }

    /// <summary>Brings a state in, in place of the present one, or takes just its own effect back.</summary>
    private void SetState(SelectionInformation selection, SelectManagerState state, bool isOn)
    {
        if (isOn) CancelTransparentOrHide(selection);
        ApplyState(selection, state, isOn);
        selection.SetState(isOn ? state : AlwaysSelelct);
    }

    private void CancelTransparentOrHide(SelectionInformation selection) => ApplyState(selection, selection.State, false);

    private void ApplyState(SelectionInformation selection, SelectManagerState state, bool isOn)
    {
        using var changes = PartBatch.Begin();
        switch (state)
        {
            case AlwaysHide:
                modelView.SetModelsVisible(selection.SelectionModelNameList, !isOn);
                break;
            case AlwaysHideOthers:
                modelView.SetModelsVisible(selection.OtherModelNameList, !isOn);
                break;
            case AlwaysTransparent:
                modelView.SetModelsTrans(selection.SelectionModelNameList, isOn);
                modelView.SetModelsTrans(selection.SoloModelNameList, isOn);
                break;
            case AlwaysTransparentOthers:
                modelView.SetModelsTrans(selection.OtherModelNameList, isOn);
                break;
        }
    }

    private void Light(SelectionInformation selection) => modelView.SetModelsSelected(selection.SelectionModelNameList, true);

    /// <summary>Lights the selected parts and brings its state back.</summary>
    internal void ShowAgain(SelectionInformation selection)
    {
        using var changes = PartBatch.Begin();
        Light(selection);
        if (selection.State != AlwaysSelelct) SetState(selection, selection.State, true);
    }
}
