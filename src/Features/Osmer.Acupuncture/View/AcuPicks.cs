namespace Osmer.Acupuncture;

/// <summary>Makes the user's picks of acupoints and markers, records them, and plays them back and forth.</summary>
public sealed class AcuPicks(ACUModelView view)
{
    public static bool IsOne(EventRecord record) =>
        record.type is ACULineManager.ACUPointClickString or GDFCManager.GDFCClickString or JLBJDManager.JLBJClickString;

    public void Make(string recordType, OsmerSelectInformation target)
    {
        var step = new OsmerSelectClickBackEvent(view.LastSelection, target, view.Scene.SaveMenuStates(FunctionID.AcuBottomMenu));
        Redo(step);
        view.Tell(FunctionID.All_Exclude_Myself, SceneMessageCMD.RecordOneEvent, new EventRecord((int)view.Id, recordType, step));
    }

    public void Undo(OsmerSelectClickBackEvent backEvent)
    {
        view.UnSelect(backEvent.Target, false);
        if (backEvent.Last.SelectType != OsmerSelectType.None) view.Select(backEvent.Last);
        if (backEvent.BottomMenuState is { } menu) view.Scene.RestoreMenuStates(menu);
        view.SetToLastSelectInformation(backEvent.Last);
    }

    public void Redo(OsmerSelectClickBackEvent backEvent)
    {
        var target = backEvent.Target;
        view.UnSelect(backEvent.Last, false);
        // Selecting a point tells the bar by itself.
        view.Select(target);
        if (target.SelectType != OsmerSelectType.ACUPoint)
            view.Tell(FunctionID.AcuBottomMenu, target.SelectType == OsmerSelectType.GDFC ? SceneMessageCMD.GDFCSelect : SceneMessageCMD.AcuBJDSelect, target.ObjectData);
        view.SetToLastSelectInformation(target);
    }
}
