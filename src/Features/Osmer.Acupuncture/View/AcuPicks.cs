/*
 * Turns a pick into a step that holds the former selection, the new one and the state of the
 * bottom menu. Make carries the step out through Redo and then sends it off as a record;
 * ACUModelView calls Undo or Redo when such a record comes back. Both leave the view's last
 * selection as the start of the next step.
 */
namespace Osmer.Acupuncture;

/// <summary>Makes the user's picks of lines, acupoints and markers, records them, and plays them back and forth.</summary>
public sealed class AcuPicks(ACUModelView view)
{
    /// <summary>
    /// A type missing here would send its undo to the base class of the view.
    /// </summary>
    public static bool IsOne(EventRecord record) => record.type is ACULineManager.ACUPointClickString or GDFCManager.GDFCClickString or JLBJDManager.JLBJClickString
        or CanvasKWTM.AcuSelectString or ACUQiuMenuListPanel.SelectString;

    public void Make(string recordType, OsmerSelectInformation target)
    {
        // Built before Redo, which changes the last selection and the menu.
        var step = new OsmerSelectClickBackEvent(view.LastSelection, target, view.Scene.SaveMenuStates(FunctionID.AcuBottomMenu));
        view.Tell(view.Id, SceneMessageCMD.AcuPick, target);
        Redo(step);
        view.Tell(FunctionID.All_Exclude_Myself, SceneMessageCMD.RecordOneEvent, new EventRecord((int)view.Id, recordType, step));
    }

    public void Undo(OsmerSelectClickBackEvent backEvent)
    {
        // Force takes a line back to its state before the pick.
        view.UnSelect(backEvent.Target, true);
        if (backEvent.Last.SelectType != OsmerSelectType.None) view.Select(backEvent.Last);
        // Follows Select, since selecting a point also sends a message to the bottom menu.
        if (backEvent.BottomMenuState is { } menu) view.Scene.RestoreMenuStates(menu);
        End(backEvent.Last);
    }

    public void Redo(OsmerSelectClickBackEvent backEvent)
    {
        view.UnSelect(backEvent.Last, false);
        view.Select(backEvent.Target);
        TellBar(backEvent.Target);
        End(backEvent.Target);
    }

    /// <summary>Selecting a point tells the bar by itself.</summary>
    private void TellBar(OsmerSelectInformation target)
    {
        if (target.SelectType is OsmerSelectType.ACUPoint or OsmerSelectType.ACUPointFoucs) return;
        var (command, subject) = target.SelectType switch
        {
            OsmerSelectType.GDFC => (SceneMessageCMD.GDFCSelect, target.ObjectData),
            OsmerSelectType.BJD => (SceneMessageCMD.AcuBJDSelect, target.ObjectData),
            OsmerSelectType.ACULine => (SceneMessageCMD.AcuLineSelect, view.LineManager.SelectJl?.JlNo),
            _ => (SceneMessageCMD.Init, null),
        };
        view.Tell(FunctionID.AcuBottomMenu, command, subject);
    }

    private void End(OsmerSelectInformation selection)
    {
        view.SetToLastSelectInformation(selection);
        view.UpdateACURightMenu();
    }
}
