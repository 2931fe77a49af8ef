using Osmer.Viewer.Scene;
using static Osmer.Viewer.Models.OsmerSelectType;
using static Osmer.Viewer.Models.SelectManagerState;

namespace Osmer.Viewer.Models;

/// <summary>Takes steps back and does them again.</summary>
public sealed partial class ModelSelectManager
{
    /// <summary>Takes the step back, then does the one before it again. Entering and leaving multi-selection only has to be taken back.</summary>
    public void Undo(OsmerSelectClickBackEvent step)
    {
        var changesMode = step.Target.SelectType is EnterMultimode or ExitMultiMode;
        modelView.UnSelect(step.Target, changesMode);
        if (!changesMode) modelView.Select(step.Last);
        Finish(step, step.Last);
        // A command on a part tells nothing about the groups above it; the tap on it has done that long ago.
        if (step.Last.ObjectData is ModelMenuOperatorEvent { CurrentSelection: { MultiSelectFlag: false, SelectionModelNameList: [var only], Origin: null or { Type: InputSelectType.ClickOrTouch } } })
            Send(FunctionID.TopParentMenu, SceneMessageCMD.TopParentMenuUpdate, only);
    }

    /// <summary>Does the step again; as at the first time, the parts that were selected before return to normal for it.</summary>
    public void Redo(OsmerSelectClickBackEvent step)
    {
        modelView.BackPreSelect_NormalSelect(step.Last, step.Target.SelectType, FindSelection(step.Last));
        modelView.Select(step.Target);
        Finish(step, step.Target);
    }

    /// <summary>Returns the parts of the previous selection to normal, as far as the new step asks for it.</summary>
    public void BackPreSelect_NormalSelect(OsmerSelectInformation lastSelection, OsmerSelectType currentOperationType, object? selectInformation)
    {
        if (selectInformation is not SelectionInformation previous) return;
        using var changes = PartBatch.Begin();
        switch (currentOperationType)
        {
            case MSModels:
                CancelTransparentOrHide(previous);
                Unlight(previous);
                break;
            case None or SSModels:
            case ExitMultiMode when previous.SelectionModelNameList.Count > 1:
                Unlight(previous);
                if (previous.State == AlwaysTransparentOthers) CancelTransparentOrHide(previous);
                break;
        }
    }

    public void UnSelect_SingleSelectModelOpera(SelectionInformation selection) => Unlight(selection);

    public void UnSelect_MultiSelectModelOpera(SelectionInformation selection, InputSelectEvent input)
    {
        if (input.ModelNameList.Count == 0) return;
        using var changes = PartBatch.Begin();
        CancelTransparentOrHide(selection);
        Unlight(selection);
    }

    /// <summary>Does the opposite of a command, and brings back what the command had replaced.</summary>
    public void UnSelect_BottomCommandProcess(ModelMenuOperatorEvent step, OsmerSelectType command)
    {
        osmer_log.osmer_write_log($"方法名为anatomyModelView里的Unselelct_BottomCommandProcess---BottomCommand----{command}");
        using var changes = PartBatch.Begin();
        Run(step.CurrentSelection, command, !IsOn(command));
        if (step.LastSelection.State != AlwaysSelelct) SetState(step.CurrentSelection, step.LastSelection.State, true);
        step.CurrentSelection.TakeFaded(step.LastSelection.FadedModelNameList);
    }

    public void UnSelect_EnterMultiSelectModel(OsmerSelectInformation entry, bool force)
    {
        if (entry.ObjectData is not SelectionInformation selection) return;
        selection.SetMultiMode(false);
        if (force) TellAgain(selection);
    }

    public void UnSelect_ExitMultiSelectModel(OsmerSelectInformation entry, bool force)
    {
        if (entry.ObjectData is not ModelMenuOperatorEvent { LastSelection: var selection }) return;
        var isOne = selection.SelectionModelNameList.Count == 1;
        if (!isOne) ShowAgain(selection);
        if (!force) return;
        Tell(SceneMessageCMD.MultiSelectModelRMUpdate, selection);
        if (isOne) Send(FunctionID.TopParentMenu, SceneMessageCMD.TopParentMenuUpdate, "");
    }

    private void Finish(OsmerSelectClickBackEvent step, OsmerSelectInformation current)
    {
        if (Hides(step.Last) || Hides(step.Target)) modelView.UpdateDisplayModelsListInformation();
        if (step.Last.SelectType == HideOthers || step.Target.SelectType is HideOthers or CancelHideOthers) modelView.RefreshRightMenu();
        modelView.SetToLastSelectInformation(current);
        RefreshFigure(GetCurrentSelectionInformation()?.SelectionModelNameList ?? []);

        static bool Hides(OsmerSelectInformation entry) => entry.SelectType is Hide or HideOthers;
    }

    private void Unlight(SelectionInformation selection) => modelView.SetModelsSelected(selection.SelectionModelNameList, false);
}
