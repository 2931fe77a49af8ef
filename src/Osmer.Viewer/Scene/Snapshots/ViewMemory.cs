using Osmer.Viewer.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Scene;

/// <summary>
/// What the view in front knows beyond what a lesson keeps of it: the steps for undo, and what they have made of the selection.
/// The same view, opened anew, goes on with it.
/// </summary>
public sealed class ViewMemory
{
    private readonly (EventUndoPool? Steps, OsmerSelectInformation Selection)? ofScene;
    private readonly Action? bringStepsBack, bringModesBack;

    public ViewMemory()
    {
        if (View is { } view)
        {
            ofScene = (RecordOf(view)?.CopySteps(), view.LastSelection);
            return;
        }

        (bringStepsBack, bringModesBack) = (RecordManager.instance?.SetAside(), ModelControll.instance?.NoteModes());
    }

    private static AnatomyModelView? View => FrontView.Current?.Anatomy;

    /// <summary>To be called when the parts are in their states again.</summary>
    public void GoOn()
    {
        if (ofScene is var (steps, selection) && View is { } view)
        {
            view.SetToLastSelectInformation(selection);
            if (view.SelectManager.GetCurrentSelectionInformation() is { } selected && (selected.MultiSelectFlag || selected.SelectionModelNameList.Count > 0)) ShowSelection(view, selected);
            if (steps is not null) RecordOf(view)?.GoOnWith(steps);
        }
        else if (ofScene is null)
        {
            bringStepsBack?.Invoke();
            bringModesBack?.Invoke();
            if (FrontView.Current is { IsMultiSelecting: true }) UIFunction.instance?.OpenMultiChoose(true);
            HideFadeController.Instance?.FollowView();
        }
    }

    /// <summary>
    /// The buttons tell what was done to the selected parts or the others; hiding the selected ones takes no layer off. The levels stand above
    /// what was tapped, and a snapshot can't tell that from what was found or chosen in a list.
    /// </summary>
    private static void ShowSelection(AnatomyModelView view, SelectionInformation selected)
    {
        if (selected.Origin is { Type: not InputSelectType.ClickOrTouch }) view.SendMessageInModelView(view.Id, FunctionID.TopParentMenu, SceneMessageCMD.TopParentMenuUpdate, "");
        view.SelectManager.TellAgain(selected);
        if (selected.State == SelectManagerState.AlwaysHide) view.RefreshRightMenu(selected.SelectionModelNameList);
    }

    private static RecordFunction? RecordOf(AnatomyModelView view) => view.Functions.OfType<RecordFunction>().FirstOrDefault();
}
