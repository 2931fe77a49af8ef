namespace Osmer.Acupuncture;

/// <summary>The panel that holds the bar of an acupuncture scene: it turns the scene's commands into the bar's pages, and what the bar opens into commands.</summary>
public sealed class CanvasKWTMBottom : Viewer.Ui.BasePanel
{
    public const string NeiBuXunXingString = "NeiBuXunYingRecordEvent";

    private ACUModelView acuModelView = null!;

    /// <summary>The last command that told the bar what to show.</summary>
    private RecordMenuData? last;

    public KWTMBottomControll kWTMBottomManager { get; private set; } = null!;

    private KWTMBottomControll Bar => kWTMBottomManager;

    /// <summary>Takes the view, a command and its parameter.</summary>
    public override void Init(object? obj, bool isResume)
    {
        if (isResume || obj is not object?[] { Length: 3 } data || data is not [ACUModelView view, SceneMessageCMD cmd, var para]) return;
        acuModelView = view;
        ReceiveMessage(cmd, para);
    }

    public override void ReceiveMessage(SceneMessageCMD cmd, object? para)
    {
        switch (cmd, para)
        {
            case (SceneMessageCMD.UnDo or SceneMessageCMD.ReDo, EventRecord { type: NeiBuXunXingString, data: bool wasShown }):
                acuModelView.ShowNeiBuXunXing(wasShown == (cmd == SceneMessageCMD.ReDo));
                break;
            case (SceneMessageCMD.Reset, _):
                last = null;
                Bar.clearAllData();
                break;
            default:
                if (ShowSubject(cmd, para)) last = new RecordMenuData(cmd, para);
                break;
        }
        SetNeiBuxunxingUI(para as bool? ?? acuModelView.LineManager.NeiBuXunxingDisplaying);
    }

    public RecordMenuStateData SaveMenuStates() => new(FunctionID.AcuBottomMenu, last);

    public void SetNeiBuxunxingUI(bool active) => Bar.XunxingMenuItem?.isChoosed = active;

    protected override void BaseAwake()
    {
        base.BaseAwake();
        kWTMBottomManager = Entity.AddComponent<KWTMBottomControll>();
        Bar.PoumianOpenEvent = () => Send(FunctionID.PouMianMenu, SceneMessageCMD.ShowPouMian);
        Bar.PoumianCloseEvent = () => Send(FunctionID.PouMianMenu, SceneMessageCMD.ClosePouMian);
        Bar.SetNeiBuXunXingEvent = NeibuxunxingMessageEvent;
    }

    private bool ShowSubject(SceneMessageCMD cmd, object? para)
    {
        var name = para is Entity { Tag: ACUData.PlateTag, Parent: { } group } ? group.Get<acuParentCtrl>()?.qiu[0].Name : (para as Entity)?.Name ?? para as string;
        if (name is null) return false;
        switch (cmd)
        {
            case SceneMessageCMD.AcuLineSelect:
                Bar.selectLineName(name);
                return true;
            case SceneMessageCMD.AcuQiuSelect or SceneMessageCMD.AcuPaiSelect when OsmerAcuSubmodelDefined.GetSubModelByQiu(name) is { } row:
                Bar.handleAcu(row.name, row.code, acuModelView.LineManager.GetACUPointInfo(name)?.parentCtrl.zhen is [var needle, ..] ? needle.Name : row.zhen);
                return true;
            case SceneMessageCMD.GDFCSelect or SceneMessageCMD.AcuBJDSelect:
                Bar.handleBoneSize(name);
                return true;
            default:
                return false;
        }
    }

    private void NeibuxunxingMessageEvent(bool active)
    {
        acuModelView.ShowNeiBuXunXing(active);
        // Without a selected line, or in the anatomy state, nothing has happened.
        if (acuModelView.LineManager.NeiBuXunxingDisplaying != active) SetNeiBuxunxingUI(!active);
        else Send(FunctionID.AcuBottomMenu, SceneMessageCMD.RecordOneEvent, new EventRecord((int)FunctionID.AcuBottomMenu, NeiBuXunXingString, active));
    }

    private void Send(FunctionID source, SceneMessageCMD cmd, object? para = null) => acuModelView.SendMessageInModelView(source, FunctionID.All_Exclude_Myself, cmd, para);

    /// <summary>What the bar showed, as the command that shows it again.</summary>
    public sealed record RecordMenuData(SceneMessageCMD cmd, object? para);
}
