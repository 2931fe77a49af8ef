using Osmer.Viewer.Scene;
using static Osmer.Viewer.Models.OsmerSelectType;
using static Osmer.Viewer.Models.SelectManagerState;

namespace Osmer.Viewer.Models;

/// <summary>Hides and fades the selected parts, or all others.</summary>
public sealed partial class ModelSelectManager
{
    public void BottomCommandProcess(SelectionInformation selection, OsmerSelectType command, bool isRecord)
    {
        var before = new SelectionInformation(selection);
        osmer_log.osmer_write_log($"方法名为anatomyModelView里的BottomCommandProcess---BottomCommand----{command}");
        using (PartBatch.Begin())
        {
            // What happened since may have taken the light from the selected parts.
            if (!isRecord) LightShown(selection);
            // Whoever asks for it gets also those solid that are see-through by themselves.
            if (command == CancelTransparent && !selection.FadedModelNameList.Intersect(Chosen(selection)).Any()) selection.TakeFaded(Chosen(selection));
            // Undo has come back to a command that ended another one and left the selected parts faded.
            if (!isRecord && !IsOn(command) && command != CancelTransparent && selection.State == AlwaysTransparent) ApplyState(selection, AlwaysTransparent, true);
            else Run(selection, command, IsOn(command));
            if (command is HideOthers or Transparent or TransparentOthers) LightShown(selection);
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
        selection.OtherModelNameList.Clear();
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
    /// <param name="row">The parts in the states that the view gives them by itself.</param>
    internal void NoteState(IReadOnlyCollection<(string Name, int Standard)> row)
    {
        if (GetCurrentSelectionInformation() is not { State: AlwaysSelelct, SelectionModelNameList.Count: > 0 } selection) return;
        var before = new SelectionInformation(selection);
        var others = modelView.GetComingModelList();
        selection.RemoveSelelctionModels(others);
        var areHidden = others.Count == 0;
        if (areHidden) others = [.. row.Where(part => part.Standard != StateLists.Hidden).Select(part => part.Name)];
        selection.RemoveSelelctionModels(others);
        // What is see-through from the first tells nothing about commands.
        var seeThrough = row.Where(part => StateLists.IsFaded(part.Standard)).Select(part => part.Name).ToHashSet();
        var faded = others.Except(seeThrough).ToList();
        if (selection.SelectionModelNameList.TrueForAll(modelView.GetModelIsTransprent) && !seeThrough.IsSupersetOf(selection.SelectionModelNameList))
        {
            selection.SetState(AlwaysTransparent);
        }
        else if (areHidden ? others.Count > 0 : faded.Count > 0 && others.TrueForAll(modelView.GetModelIsTransprent))
        {
            selection.OtherModelNameList.Clear();
            selection.AddOthersModels(others);
            if (!areHidden) selection.FadedModelNameList.AddRange(faded);
            selection.SetState(areHidden ? AlwaysHideOthers : AlwaysTransparentOthers);
        }

        // Undo of what follows comes back to that state.
        if (selection.State is AlwaysTransparent or AlwaysHideOthers or AlwaysTransparentOthers)
        {
            var command = selection.State == AlwaysHideOthers ? HideOthers : selection.State == AlwaysTransparent ? Transparent : TransparentOthers;
            modelView.SetToLastSelectInformation(new(command, new ModelMenuOperatorEvent(before, selection)));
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

    /// <summary>Brings a state in, in place of the present one, or takes just its own effect back. What somebody has faded stays so, whatever becomes of it or the others.</summary>
    private void SetState(SelectionInformation selection, SelectManagerState state, bool isOn)
    {
        if (isOn && (selection.State != AlwaysTransparent || state == AlwaysTransparent)) CancelTransparentOrHide(selection);
        ApplyState(selection, state, isOn);
        selection.SetState(isOn ? state : StateByItself(selection));
    }

    /// <summary>What is selected may be see-through without any command, which can then be taken back all the same.</summary>
    private SelectManagerState StateByItself(SelectionInformation selection) =>
        selection.SelectionModelNameList is { Count: > 0 } names && names.TrueForAll(modelView.GetModelIsTransprent) ? AlwaysTransparent : AlwaysSelelct;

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
                if (isOn) Fade(selection, Chosen(selection));
                else modelView.SetModelsTrans(selection.FadedModelNameList, false);
                break;
            case AlwaysTransparentOthers:
                if (isOn) Fade(selection, selection.OtherModelNameList);
                else modelView.SetModelsTrans(selection.FadedModelNameList, false);
                break;
        }
    }

    private static IEnumerable<string> Chosen(SelectionInformation selection) => selection.SelectionModelNameList.Concat(selection.SoloModelNameList);

    private void Fade(SelectionInformation selection, IEnumerable<string> names)
    {
        selection.FadedModelNameList.Clear();
        selection.FadedModelNameList.AddRange(names.Where(name => !modelView.GetModelIsTransprent(name)));
        modelView.SetModelsTrans(selection.FadedModelNameList, true);
    }

    private void Light(SelectionInformation selection) => modelView.SetModelsSelected(selection.SelectionModelNameList, true);

    private void LightShown(SelectionInformation selection) => KeepHidden(selection, () => Light(selection));

    /// <summary>Lights the selected parts and brings its state back.</summary>
    internal void ShowAgain(SelectionInformation selection) => KeepHidden(selection, () =>
    {
        Light(selection);
        if (selection.State != AlwaysSelelct) SetState(selection, selection.State, true);
    });

    /// <summary>Whatever lights or fades a part shows it. One that a section has taken away meanwhile stays away.</summary>
    private void KeepHidden(SelectionInformation selection, Action change)
    {
        using var changes = PartBatch.Begin();
        var hidden = modelView.FindHideModels(selection.SelectionModelNameList);
        change();
        modelView.SetModelsVisible(hidden, false);
    }
}
