using Osmer.Viewer.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Scene;

/// <summary>
/// What the view in front knows beyond its snapshot: the steps for undo, what they have made of the selection, and choices that are no parts.
/// The same view, opened anew, goes on with it.
/// </summary>
public sealed class ViewMemory
{
    private readonly (EventUndoPool? Steps, OsmerSelectInformation Selection, (SceneMessageCMD Command, string Name)? Tap)? ofScene;
    private readonly Action? bringStepsBack, bringModesBack, ofModule;

    public ViewMemory()
    {
        if (View is { } view)
        {
            ofScene = (RecordOf(view)?.CopySteps(), view.LastSelection, view.OwnTap);
            return;
        }

        (bringStepsBack, bringModesBack, ofModule) = (RecordManager.instance?.SetAside(), ModelControll.instance?.NoteModes(), OlderViews.Current.Keep());
    }

    private static AnatomyModelView? View => FrontView.Current?.Anatomy;

    /// <summary>To be called when the parts are in their states again.</summary>
    public void GoOn()
    {
        if (ofScene is var (steps, selection, tap) && View is { } view)
        {
            if (tap is var (command, name)) view.SendMessageInModelView(FunctionID.OutOfModelView, FunctionID.All, command, name);
            view.SetToLastSelectInformation(selection);
            if (view.SelectManager.GetCurrentSelectionInformation() is { SelectionModelNameList.Count: > 0 } selected) ShowSelection(view, selected);
            if (steps is not null) RecordOf(view)?.GoOnWith(steps);
        }
        else if (ofScene is null)
        {
            // First, for the module may go on into a sub view, which sets them aside again.
            bringStepsBack?.Invoke();
            bringModesBack?.Invoke();
            if (FrontView.Current is { IsMultiSelecting: true }) UIFunction.instance?.OpenMultiChoose(true);
            HideFadeController.Instance?.FollowView();
            ofModule?.Invoke();
        }
    }

    /// <summary>The buttons tell what was done to the selected parts or the others; hiding the selected ones takes no layer off.</summary>
    private static void ShowSelection(AnatomyModelView view, SelectionInformation selected)
    {
        view.SelectManager.TellAgain(selected);
        if (selected.State == SelectManagerState.AlwaysHide) view.RefreshRightMenu(selected.SelectionModelNameList);
    }

    private static RecordFunction? RecordOf(AnatomyModelView view) => view.Functions.OfType<RecordFunction>().FirstOrDefault();
}
