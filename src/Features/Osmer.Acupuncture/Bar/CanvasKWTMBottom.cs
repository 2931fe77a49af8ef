using Osmer.Module;

namespace Osmer.Acupuncture;

/// <summary>The panel that holds the bar of an acupuncture scene: it turns the scene's commands into the bar's pages, and what the bar opens into commands.</summary>
public sealed class CanvasKWTMBottom : Viewer.Ui.BasePanel
{
    public const string NeiBuXunXingString = "NeiBuXunYingRecordEvent";
    public const string ModelBottomOperator = "ModelBottomOperatorEvent";

    private const int Hidden = 0, Faded = 1, Plain = -1;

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
        if (para is EventRecord { data: BottomMenuModelBackEvent step })
        {
            ShowParts(step.ModelnameandStateList, cmd == SceneMessageCMD.UnDo ? step.buttonStates : step.UISelectAction);
            return;
        }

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

    /// <summary>Hides the selected parts, or shows them again.</summary>
    [Offered]
    public void HideSelection() => ChangeSelection(Hidden);

    /// <summary>Fades the selected parts, or takes that back.</summary>
    [Offered]
    public void FadeSelection() => ChangeSelection(Faded);

    protected override void BaseAwake()
    {
        base.BaseAwake();
        kWTMBottomManager = Entity.AddComponent<KWTMBottomControll>();
        Bar.PoumianOpenEvent = () => Send(FunctionID.PouMianMenu, SceneMessageCMD.ShowPouMian);
        Bar.PoumianCloseEvent = () => Send(FunctionID.PouMianMenu, SceneMessageCMD.ClosePouMian);
        Bar.SetNeiBuXunXingEvent = NeibuxunxingMessageEvent;
    }

    private void ChangeSelection(int button)
    {
        if (acuModelView.SelectManager.GetCurrentSelectionInformation() is not { SelectionModelNameList: [var first, ..] names }) return;
        var before = acuModelView.GetModelByName(first) is not { isActive: true } part ? Hidden : part.currentTransType == ModelTransType.Transparent ? Faded : Plain;
        var after = before == button ? Plain : button;
        var list = ShowParts(acuModelView.StateLists.GetModelNameStateFromList(names), after);
        var step = new BottomMenuModelBackEvent(list, after, button, before);
        Send(FunctionID.AcuBottomMenu, SceneMessageCMD.RecordOneEvent, new EventRecord((int)FunctionID.AcuBottomMenu, ModelBottomOperator, step));
    }

    /// <summary>Hides, fades or lights the parts of a list, and gives the list with their new states.</summary>
    private string ShowParts(string list, int look)
    {
        var states = acuModelView.StateLists;
        // A hidden part can't fade, and a faded one stays so when it is lit: all begin anew.
        acuModelView.SetModelsTrans(states.GetModelListFromStateList(list), false);
        list = states.ChangeModelNameStateList(list, ModelOperatorValue.HighLight);
        if (look != Plain) list = states.ChangeModelNameStateList(list, look == Hidden ? ModelOperatorValue.Hide : ModelOperatorValue.Transparet);
        states.DisplayModelNameStateList(list);
        acuModelView.UpdateDisplayModelsListInformation();
        return list;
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
