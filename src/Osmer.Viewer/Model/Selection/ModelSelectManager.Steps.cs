using Osmer.Viewer.Scene;
using static Osmer.Viewer.Models.OsmerSelectType;
using static Osmer.Viewer.Models.SelectManagerState;

namespace Osmer.Viewer.Models;

/// <summary>The steps that change what is selected. Done again for undo or redo, they aren't recorded.</summary>
public sealed partial class ModelSelectManager
{
    /// <summary>Selects what was chosen, instead of what was selected before.</summary>
    public void SingleSelectModelOpera(SelectionInformation last, InputSelectEvent input, bool isRecord)
    {
        if (isRecord) modelView.BackPreSelect_NormalSelect(modelView.LastSelection, SSModels, last);
        var selection = SelectionInformation.For(input);
        if (input.ModelNameList.Count > 0)
        {
            AddSelection(selection, input);
            Light(selection);
        }

        var entry = new OsmerSelectInformation(SSModels, new ModelsSelectEvent(last, selection, input));
        if (isRecord) RecordClickEvent(entry);
        selection.SetState(StateByItself(selection));
        TellSingle(selection, input, isRecord);
        EndTap(entry);
    }

    /// <summary>Adds what was chosen to the selection, or takes it out.</summary>
    public void MultiSelectModelOpera(SelectionInformation last, InputSelectEvent input, bool isRecord)
    {
        if (input.ModelNameList.Count == 0) return;
        if (isRecord) modelView.BackPreSelect_NormalSelect(modelView.LastSelection, MSModels, last);
        var selection = new SelectionInformation(last);
        selection.ForgetOrigin();
        // What is see-through by itself fades no other.
        if (selection is { State: AlwaysTransparent, FadedModelNameList.Count: 0 }) selection.SetState(AlwaysSelelct);
        if (selection.isContain(input)) RemoveSelection(selection, input);
        else AddSelection(selection, input);
        ShowAgain(selection);
        if (selection.State == AlwaysSelelct) selection.SetState(StateByItself(selection));

        var entry = new OsmerSelectInformation(MSModels, new ModelsSelectEvent(last, selection, input));
        if (isRecord) RecordClickEvent(entry);
        // The list in which the user releases a part changes by itself then, but not when the step is done again.
        if (input.Type != InputSelectType.BottomMenu || !isRecord) Tell(SceneMessageCMD.MultiSelectModelRMUpdate, selection);
        RefreshFigure(selection.SelectionModelNameList);
        EndTap(entry);
    }

    /// <summary>From now on taps add to the selection.</summary>
    public void EnterMultiSelectModel(SelectionInformation last, bool isRecord)
    {
        var selection = new SelectionInformation(last);
        selection.SetMultiMode(true);
        if (isRecord)
        {
            modelView.BackPreSelect_NormalSelect(modelView.LastSelection, EnterMultimode, last);
        }
        else
        {
            // The entry's own selection counts again, and undo has switched it back.
            last.SetMultiMode(true);
            ShowAgain(selection);
        }

        var entry = new OsmerSelectInformation(EnterMultimode, selection);
        if (isRecord) RecordClickEvent(entry);
        Tell(SceneMessageCMD.MultiSelectModelRMUpdate, selection);
        Send(FunctionID.TopParentMenu, SceneMessageCMD.TopParentMenuUpdate, "");
        modelView.SetToLastSelectInformation(entry);
    }

    /// <summary>A tap selects one thing again; only a single selected part stays selected.</summary>
    public void ExitMultiSelectModel(SelectionInformation last, bool isRecord)
    {
        if (isRecord) modelView.BackPreSelect_NormalSelect(modelView.LastSelection, ExitMultiMode, last);
        var selection = last.SelectionModelNameList.Count == 1 ? new SelectionInformation(last) : new SelectionInformation();
        selection.SetMultiMode(false);
        selection.ForgetOrigin();
        if (!isRecord) ShowAgain(selection);

        var entry = new OsmerSelectInformation(ExitMultiMode, new ModelMenuOperatorEvent(last, selection));
        if (isRecord) RecordClickEvent(entry);
        var name = selection.SelectionModelNameList.FirstOrDefault();
        Tell(SceneMessageCMD.SingleSelectModelRMUpdate, name is null ? null : selection);
        Send(FunctionID.TopParentMenu, SceneMessageCMD.TopParentMenuUpdate, name ?? "");
        RefreshFigure(selection.SelectionModelNameList);
        modelView.SetToLastSelectInformation(entry);
    }

    /// <summary>A tap beside the body: nothing is selected any more, unless several parts may be.</summary>
    public void BlankClickProcess(SelectionInformation last, bool isRecord)
    {
        if (last.MultiSelectFlag || last.SelectionModelNameList.Count == 0) return;
        modelView.BackPreSelect_NormalSelect(modelView.LastSelection, None, last);
        var entry = new OsmerSelectInformation(None, null);
        if (isRecord) RecordClickEvent(entry);
        TellNothingSelected();
        RefreshFigure([]);
        modelView.SetToLastSelectInformation(entry);
    }

    /// <summary>Undo has come back to a step that only showed or hid parts: the panels return to the selection of that time.</summary>
    internal void TellAgain(SelectionInformation selection)
    {
        if (selection.MultiSelectFlag) BroadcastSelectionInformation(selection);
        else TellSingle(selection, selection.Origin ?? new InputSelectEvent(selection.SelectionModelNameList.FirstOrDefault()), false);
    }

    private void TellSingle(SelectionInformation selection, InputSelectEvent input, bool isRecord)
    {
        if (selection.SelectionModelNameList.Count > 0) TellSelected(selection, input, isRecord);
        else if (IsStandard) TellNothingSelected();
        else if (ModelInfoDisplayMode == ModelInformationWorkingMode.SimpleMode) Tell(SceneMessageCMD.SimpleSelectModelRMUpdate, null);
        else if (IsMedium) TellMedium(null, "");
        if (IsStandard || IsMedium) RefreshFigure(selection.SelectionModelNameList);
    }

    private void TellSelected(SelectionInformation selection, InputSelectEvent input, bool isRecord)
    {
        var names = selection.SelectionModelNameList;
        switch (ModelInfoDisplayMode)
        {
            case ModelInformationWorkingMode.StandardMode:
                TurnAbout(input);
                Tell(SceneMessageCMD.SingleSelectModelRMUpdate, selection);
                if (names.Count > 1 || input.Type != InputSelectType.ClickOrTouch) break;
                Send(FunctionID.TopParentMenu, SceneMessageCMD.TopParentMenuUpdate, names[0]);
                if (isRecord) modelView.SendModelInfo(names[0]);
                break;
            case ModelInformationWorkingMode.SimpleMode:
                Tell(SceneMessageCMD.SimpleSelectModelRMUpdate, names[0]);
                break;
            case ModelInformationWorkingMode.MediumMode when input.Type == InputSelectType.ParentMenu:
                Tell(SceneMessageCMD.MediumSelectModelRMUpdate, names[0]);
                break;
            case ModelInformationWorkingMode.MediumMode:
                TellMedium(names[0], names.Count == 1 && input.Type == InputSelectType.ClickOrTouch ? names[0] : "");
                break;
            case ModelInformationWorkingMode.ACUMode:
                TurnAbout(input);
                Tell(SceneMessageCMD.AcuSelectModelRMUpdate, selection);
                break;
        }

        if (!isRecord) TellMenu(input);
        // The way there is a step of its own.
        else if (input.Type == InputSelectType.SearchMenu) Send(FunctionID.Rotation, SceneMessageCMD.MoveModelsToCenter, names);
    }

    /// <summary>Exploded parts are told with the groups above them, too.</summary>
    private void TellMedium(string? name, string level)
    {
        Tell(SceneMessageCMD.MediumSelectModelRMUpdate, name);
        Send(FunctionID.TopParentMenu, SceneMessageCMD.TopParentMenuUpdate, level);
    }

    /// <summary>A menu of groups marks its choice again, and the panels tell about the group instead of its last part.</summary>
    private void TellMenu(InputSelectEvent input)
    {
        if (input.Type is not (InputSelectType.ParentMenu or InputSelectType.LayerMenu)) return;
        Send(
            input.Type == InputSelectType.ParentMenu ? FunctionID.TopParentMenu : FunctionID.Layer,
            SceneMessageCMD.RecoveryParentModelsMenu,
            new ModelsSelectBackEvent(input.ParentName, input.CurrentModelName, input.ModelNameList));
    }

    private void TellNothingSelected()
    {
        Send(FunctionID.Rotation, SceneMessageCMD.ChangeRotationCenter);
        Tell(SceneMessageCMD.SingleSelectModelRMUpdate, null);
        Send(FunctionID.TopParentMenu, SceneMessageCMD.TopParentMenuUpdate, "");
    }

    private void TurnAbout(InputSelectEvent input) =>
        Send(FunctionID.Rotation, SceneMessageCMD.ChangeRotationCenter, modelView.GetModelByName(input.ModelNameList[0]));

    /// <summary>The little figure beside the body shows where the selected parts are.</summary>
    private void RefreshFigure(List<string> names) =>
        Send(FunctionID.OutOfModelView, SceneMessageCMD.RefreshXiaoRenSelectState, names);

    private void EndTap(OsmerSelectInformation entry)
    {
        ClickSelectNoProcess = false;
        modelView.SetToLastSelectInformation(entry);
    }

    private void RecordClickEvent(OsmerSelectInformation entry)
    {
        var menu = modelView.Scene.SaveMenuStates(FunctionID.ModelMessage);
        var step = new OsmerSelectClickBackEvent(modelView.LastSelection, entry, menu);
        Tell(SceneMessageCMD.RecordOneEvent, new EventRecord((int)modelView.Id, RecordType, step));
    }
}
