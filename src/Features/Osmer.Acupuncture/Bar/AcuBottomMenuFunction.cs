using Osmer.Viewer.Leaving;

namespace Osmer.Acupuncture;

/// <summary>Gives an acupuncture scene its bar, and decides when the bar or the information panel has the place.</summary>
public sealed class AcuBottomMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelMenuFunction(mv, fid, defaultEventActive)
{
    private UIPanelProxy currentUIPanelProxy = null!;
    private bool isHorizontal;

    /// <summary>A structure of the anatomy was chosen last, not a line or point.</summary>
    private bool isChooseAcuModel;

    public KWTMBottomControll? bottomPanel => Panel?.kWTMBottomManager;

    /// <summary>Which text somebody has opened or closed.</summary>
    public override object? Kept
    {
        get => bottomPanel is { PouMianContent.active: false } bar ? bar.ChosenText : null;
        set => bottomPanel?.ChosenText = value as string;
    }

    private CanvasKWTMBottom? Panel => currentUIPanelProxy?.GetPanel() as CanvasKWTMBottom;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        this.isHorizontal = isHorizontal;
        currentUIPanelProxy = UiManager.CreateUComponentAgent<CanvasKWTMBottom>(this, null, false, isHorizontal ? UIDisplayArea.Left : UIDisplayArea.Bottom, -1);
    }

    public override void WaitForUIInstanceAndDataLoad()
    {
        bottomPanel?.currSence = BarPage.Home;
        // The server in this very program would fill some hundred megabytes, perhaps for nothing.
        if (!QualityManager.SystemIsLowMemoryMode()) SectionImage.WakeServer();
        SendMessageInModelView(FunctionID.ModelMessage, SceneMessageCMD.Close);
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) UiManager.Show(currentUIPanelProxy, null);
        else UiManager.Hide(currentUIPanelProxy);
    }

    /// <summary>The question whether to leave is about this scene, and ends when it is covered.</summary>
    public override void Close()
    {
        base.Close();
        bottomPanel?.WayOut.EndQuestion();
    }

    public override RecordMenuStateData? SaveMenuStates() => Panel?.SaveMenuStates();

    public override void RestoreMenuStates(RecordMenuStateData record)
    {
        if (record.Data is CanvasKWTMBottom.RecordMenuData saved)
        {
            Show(saved.cmd, saved.para);
            return;
        }
        Clear();
        SendMessageInModelView(FunctionID.ModelMessage, SceneMessageCMD.AcuSelectModelRMUpdate);
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.CancelSelect when (isHorizontal && isChooseAcuModel) || ModelView is ACUModelView { AnatomyFlag: true }:
                isChooseAcuModel = false;
                UiDisplay(false);
                break;
            // The view passes on a tapped marker by its name; the tap itself comes here as well.
            case SceneMessageCMD.GDFCSelect or SceneMessageCMD.AcuBJDSelect when para is Entity:
                break;
            // The parts stay selected, so the information panel keeps the place.
            case SceneMessageCMD.UnDo or SceneMessageCMD.ReDo when para is EventRecord { type: CanvasKWTMBottom.ModelBottomOperator }:
                Panel?.ReceiveMessage(cmd, para);
                break;
            case SceneMessageCMD.UnDo or SceneMessageCMD.ReDo or SceneMessageCMD.AcuLineSelect or SceneMessageCMD.AcuQiuSelect or SceneMessageCMD.AcuPaiSelect
                or SceneMessageCMD.GDFCSelect or SceneMessageCMD.AcuBJDSelect or SceneMessageCMD.SetNeiBuXunXing:
                Show(cmd, para);
                break;
            case SceneMessageCMD.OpenTeach or SceneMessageCMD.CloseTeach:
                bottomPanel?.PouMianContent.SetPen(cmd == SceneMessageCMD.OpenTeach);
                break;
            // A section is a panel: in a slide's frame neither it nor the body would be seen.
            case SceneMessageCMD.PPTWindowRecovery when bottomPanel is { PouMianContent.active: true } bar:
                bar.PouMianBack();
                break;
            case SceneMessageCMD.Reset:
                bottomPanel?.PouMianContent.SetPen(false);
                Clear();
                break;
            case SceneMessageCMD.Init:
                Clear();
                bottomPanel?.currSence = BarPage.Home;
                SendMessageInModelView(FunctionID.ModelMessage, SceneMessageCMD.AcuSelectModelRMUpdate);
                break;
            case SceneMessageCMD.AcuSelectModelRMUpdate:
                isChooseAcuModel = true;
                GiveWay();
                break;
            case SceneMessageCMD.ReactNativeMessage when para is RnVexaMessage message && WayOut.IsHome(message) && GetScene().isRuning() && GetScene().IsRemoveScene():
                if (ModelView.Functions.OfType<AcuSearchFunction>().FirstOrDefault() is { IsOpen: true } search) search.UiDisplay(false);
                else bottomPanel?.clickBack();
                break;
        }
    }

    private void Show(SceneMessageCMD cmd, object? para)
    {
        // The panel of a structure would else come back, with old news, when the bar goes.
        if (isChooseAcuModel) SendMessageInModelView(FunctionID.ModelMessage, SceneMessageCMD.AcuSelectModelRMUpdate);
        isChooseAcuModel = false;
        UiManager.Show(currentUIPanelProxy, new[] { ModelView, cmd, para });
    }

    private void Clear()
    {
        Show(SceneMessageCMD.Reset, null);
        UiDisplay(false);
    }

    /// <summary>What is open in the bar would take the next home command without being seen.</summary>
    private void GiveWay()
    {
        if (bottomPanel is { PouMianContent.active: true } bar) bar.PouMianBack();
        bottomPanel?.CloseTexts();
    }
}
