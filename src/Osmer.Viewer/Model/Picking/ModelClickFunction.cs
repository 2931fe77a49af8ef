using System.Numerics;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>Turns taps on a view into commands: to select the part that was hit, to let a module choose its own object, or to select nothing.</summary>
public class ModelClickFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseNoUIModelFuction(mv, fid, defaultEventActive)
{
    private const float PauseTime = 0.5f;

    /// <summary>Taps are taken at the end of the frame.</summary>
    private bool isLate;

    private bool isListeningLate;

    /// <summary>Whether a tap may select parts of the body.</summary>
    public bool ModelSelectFlag { get; private set; } = defaultEventActive;

    /// <summary>An animation of the scene runs: a tap stops it first.</summary>
    public bool AnimationPlaying { get; private set; }

    /// <summary>Taps don't stop animations: they choose among the moving parts.</summary>
    public bool isForbiddenAnimClickBlankPause { get; set; }

    protected override bool OpensByCommand => true;

    private string ClickName => "ONECLICK" + IndexNo;

    private string CancelName => "CancelONECLICK" + IndexNo;

    private AnatomyModelView? View => ModelView as AnatomyModelView;

    private static EventController Events => EventController.Instance;

    private static LateUpdateEventController LateEvents => LateUpdateEventController.Instance;

    public override void Init() => EngineLog.Write("Model click  function init.");

    public override void EventRegister(bool enable, bool changeActive)
    {
        if (changeActive) EventActive = enable;
        if (EventActive && enable)
        {
            Events.oneClickEventQueue.addController(ClickName, modelclick, WINDOWS_MODE.FULLSCREEN, ModelView);
            EngineLog.Write("Model click event regiester.");
        }
        else
        {
            Events.oneClickEventQueue.removeController(ClickName, modelclick);
            EngineLog.Write("Model click event unregiester.");
        }
    }

    public override void Open()
    {
        if (isLate) ListenLate(true);
        else base.Open();
    }

    public override void Close()
    {
        base.Close();
        ListenLate(false);
    }

    public override void Reset()
    {
        ModelSelectFlag = View?.TakesPartsByTap ?? true;
        ChangeToLateUpdateEvent(false);
    }

    /// <summary>Takes the taps at the end of the frame, where a double tap takes back what its first tap has selected.</summary>
    public void ChangeToLateUpdateEvent(bool enable)
    {
        isLate = enable;
        EventRegister(!enable, false);
        ListenLate(enable);
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.AnimationState when para is bool isPlaying:
                AnimationPlaying = isPlaying;
                break;
            case SceneMessageCMD.Model3DAnatomyClickDisable or SceneMessageCMD.Model3DAnatomyClickEnable:
                ModelSelectFlag = cmd == SceneMessageCMD.Model3DAnatomyClickEnable;
                break;
            case SceneMessageCMD.OpenSplitMode or SceneMessageCMD.CloseSplitMode:
                ChangeToLateUpdateEvent(cmd == SceneMessageCMD.OpenSplitMode);
                break;
        }
    }

    public void modelclick(Vector3 position)
    {
        if (ClearCentre()) return;
        if (AnimationPlaying && !isForbiddenAnimClickBlankPause)
        {
            WaitForAnimation(position);
            return;
        }

        var hit = View?.FindClickModelByMousePosition(position);
        // A tap beside the body ends what the host chose as a layer.
        if (hit is null) ViewerContext.Current.Neighbours.Search.isSelectLayer = false;
        if (hit is not null && FindModuleCommand(hit.Tag) is { } command)
            SendMessageInModelView(command.Target ?? ModelView.Id, command.Command, command.TakesObject ? hit : hit.Name);
        else if (hit is not null && ModelSelectFlag)
            Select(hit.Name);
        else
            CancelSelection();
    }

    /// <summary>The first tap of a double tap was not meant.</summary>
    public void modelCancelclick(Vector3 position)
    {
        if (!ClearCentre() && !AnimationPlaying) SendMessageInModelView(ModelView.Id, SceneMessageCMD.CancelPreSelelct);
    }

    /// <summary>The command by which a module hears of its own objects, known by their tags.</summary>
    private static (SceneMessageCMD Command, FunctionID? Target, bool TakesObject)? FindModuleCommand(string tag) => tag switch
    {
        "GJDAnim" => (SceneMessageCMD.gjydSclect, null, false),
        "CLD" => (SceneMessageCMD.CldSelect, null, false),
        "CfdSkin" => (SceneMessageCMD.cfdSkinSelect, FunctionID.All_Exclude_Myself, false),
        "ALL_START_STOP" => (SceneMessageCMD.QzdSelect, null, false),
        "acupai" => (SceneMessageCMD.AcuPaiSelect, null, true),
        "ALL_BONE_Form" => (SceneMessageCMD.BzJgSelect, null, false),
        "acuBJD" => (SceneMessageCMD.AcuBJDSelect, FunctionID.All_Exclude_Myself, true),
        "acuqiu" => (SceneMessageCMD.AcuQiuSelect, null, false),
        "GDFCF" => (SceneMessageCMD.GDFCSelect, FunctionID.All_Exclude_Myself, true),
        _ => null,
    };

    private void Select(string name)
    {
        osmer_log.error_log("click model---------" + name);
        SendMessageInModelView(ModelView.Id, SceneMessageCMD.ModelClick, name);
        SendMessageInModelView(FunctionID.TopParentMenu, SceneMessageCMD.ModelClick, name);
        SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.OneOperaEventEnd);
    }

    private void CancelSelection()
    {
        SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.CancelSelect);
        osmer_log.error_log("cancel click model---------");
    }

    /// <summary>A tap beside an open panel closes it and does nothing else.</summary>
    private bool ClearCentre()
    {
        if (!UiManager.ClearAndFreeIfHave()) return false;
        EngineLog.Write("Clear Center UI");
        return true;
    }

    private void WaitForAnimation(Vector3 position)
    {
        EngineLog.Write("pause animation......");
        SendMessageInModelView(FunctionID.All, SceneMessageCMD.AnimationPause);
        Events.systemTimerQueue.registerOnetimeTimer("WaitForAimationStop" + IndexNo, PauseTime, () =>
        {
            EngineLog.Write("ready to click again ......");
            if (!AnimationPlaying) modelclick(position);
        });
    }

    private void ListenLate(bool enable)
    {
        if (isListeningLate == enable) return;
        isListeningLate = enable;
        if (enable)
        {
            LateEvents.oneClickEventQueue.addController(ClickName, modelclick, WINDOWS_MODE.IN_MODEL_WIN);
            LateEvents.CancelOneClickEventQueue.addController(CancelName, modelCancelclick, WINDOWS_MODE.IN_MODEL_WIN);
        }
        else
        {
            LateEvents.oneClickEventQueue.removeController(ClickName, modelclick);
            LateEvents.CancelOneClickEventQueue.removeController(CancelName, modelCancelclick);
        }
    }
}
