/*
 * Replays and takes back steps of the selection history by passing each entry to SelectManager,
 * chosen by the entry's type together with the type of its ObjectData. Replaying mostly starts
 * from the selection before the step, taking back from the one after it. An entry that fits no
 * case is passed over silently, so a view with further step types overrides these methods.
 * LastSelection, set here and cleared by Reset, holds the step reached.
 */
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Lets the selection's history play its steps back and forth; views with steps of their own add them here.</summary>
public partial class AnatomyModelView
{
    /// <summary>
    /// Compared by the enum's numeric order: a step type must lie above this value for
    /// BackPreSelect_NormalSelect to hand it to UnSelect.
    /// </summary>
    private const OsmerSelectType LastOfOurs = OsmerSelectType.RightMenuMins;

    /// <summary>Carries out an entry of the history again, without recording it.</summary>
    public virtual void Select(OsmerSelectInformation cur)
    {
        switch (cur)
        {
            // The one entry replayed on the live selection instead of stored data; with nothing
            // selected, nothing happens.
            case { SelectType: OsmerSelectType.None }:
                if (Selected is { } selection) SelectManager.BlankClickProcess(selection, false);
                break;
            case { SelectType: OsmerSelectType.SSModels, ObjectData: ModelsSelectEvent step }:
                SelectManager.SingleSelectModelOpera(step.LastSelection, step.SelectEvent, false);
                break;
            case { SelectType: OsmerSelectType.MSModels, ObjectData: ModelsSelectEvent step }:
                SelectManager.MultiSelectModelOpera(step.LastSelection, step.SelectEvent, false);
                break;
            case { SelectType: OsmerSelectType.EnterMultimode, ObjectData: SelectionInformation entered }:
                SelectManager.EnterMultiSelectModel(entered, false);
                break;
            // Shares its data type with the general command case below, so it must stay ahead of
            // that to be sure of its own handling.
            case { SelectType: OsmerSelectType.ExitMultiMode, ObjectData: ModelMenuOperatorEvent step }:
                SelectManager.ExitMultiSelectModel(step.LastSelection, false);
                break;
            // The entry holds a resulting selection, not an operation, so that is shown and told
            // again and no command is run.
            case { SelectType: OsmerSelectType.RightMenuAdd or OsmerSelectType.RightMenuMins, ObjectData: SelectionInformation present }:
                SelectManager.ShowAgain(present);
                SelectManager.TellAgain(present);
                break;
            case { ObjectData: ModelMenuOperatorEvent step } when ModelSelectManager.isModelCommandOperator(cur.SelectType):
                SelectManager.BottomCommandProcess(step.CurrentSelection, cur.SelectType, false);
                break;
        }
    }

    /// <summary>Takes an entry of the history back.</summary>
    /// <param name="force">The functions of the view are told as well.</param>
    public virtual void UnSelect(OsmerSelectInformation cur, bool force)
    {
        switch (cur)
        {
            case { SelectType: OsmerSelectType.SSModels, ObjectData: ModelsSelectEvent step }:
                SelectManager.UnSelect_SingleSelectModelOpera(step.CurrentSelection);
                break;
            case { SelectType: OsmerSelectType.MSModels, ObjectData: ModelsSelectEvent step }:
                SelectManager.UnSelect_MultiSelectModelOpera(step.CurrentSelection, step.SelectEvent);
                break;
            // Only entering and leaving multiple selection pass force on; the other cases ignore
            // it.
            case { SelectType: OsmerSelectType.EnterMultimode }:
                SelectManager.UnSelect_EnterMultiSelectModel(cur, force);
                break;
            case { SelectType: OsmerSelectType.ExitMultiMode }:
                SelectManager.UnSelect_ExitMultiSelectModel(cur, force);
                break;
            case { ObjectData: ModelMenuOperatorEvent step } when ModelSelectManager.isModelCommandOperator(cur.SelectType):
                SelectManager.UnSelect_BottomCommandProcess(step, cur.SelectType);
                UpdateDisplayModelsListInformation();
                break;
        }
    }

    /// <summary>Returns the parts of the last step to normal before a new one.</summary>
    public virtual void BackPreSelect_NormalSelect(OsmerSelectInformation lastSelection, OsmerSelectType currentOperationType, object? selectInformation)
    {
        // One type above the limit is enough, be it the new step or the last one. UnSelect is
        // virtual, so an override can take back its own steps.
        if (currentOperationType > LastOfOurs || lastSelection.SelectType > LastOfOurs) UnSelect(lastSelection, false);
        else SelectManager.BackPreSelect_NormalSelect(lastSelection, currentOperationType, selectInformation);
    }

    /// <summary>
    /// Only moves the marker of the current step; no part changes.
    /// </summary>
    public virtual void SetToLastSelectInformation(OsmerSelectInformation cur)
    {
        LastSelection = cur;
        osmer_log.osmer_write_log("Save Current Selelction:+++++++++++++++");
        Selected?.DebugInfo();
    }
}
