using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Leaving;

/// <summary>Leaves the scene of a view as its exit mode says, at a back button or at the host's home command.</summary>
public class ExitFunction(BaseModelView mv, FunctionID fid, bool defaultActive, ExitMode exitMode) : BaseNoUIModelFuction(mv, fid, defaultActive)
{
    private readonly WayOut wayOut = new();
    private bool isHorizontal;

    public ExitMode exitMode { get; private set; } = exitMode;

    /// <summary>The host's home command is passed over.</summary>
    public bool DisablePhysicalKey { get; set; }

    public bool isTipShowing => wayOut.isTipShowing;

    public string EXITCurrentSceneStr => "EXITCurrentScene" + GetScene().SceneNoun;

    public override void UiInstance(bool isHorizontal) => this.isHorizontal = isHorizontal;

    /// <summary>The question is about this scene, and ends when it is covered or gone.</summary>
    public override void Close()
    {
        base.Close();
        wayOut.EndQuestion();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.ReactNativeMessage when para is RnVexaMessage message && !DisablePhysicalKey:
                PhysicalKeyExit(message);
                break;
            case SceneMessageCMD.ExitCurrentState:
                ExitCurrentState();
                break;
            case SceneMessageCMD.IsExitToRN when para is ExitMode mode:
                exitMode = mode;
                break;
        }
    }

    public virtual void PhysicalKeyExit(RnVexaMessage msg)
    {
        if (WayOut.IsHome(msg) && GetScene().isRuning() && GetScene().IsRemoveScene()) ExitCurrentState();
    }

    public virtual void ExitCurrentState()
    {
        // Its page may still be sliding away.
        if (GetScene().IsLeaving) return;
        switch (exitMode)
        {
            case ExitMode.Null:
                osmer_log.error_log("无效退出！");
                break;
            case ExitMode.remove:
                RemoveScene();
                break;
            case ExitMode.removeToModelLib:
                RemoveScene();
                VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.FrameWorkMessage.BackHome, "");
                break;
            case ExitMode.removeToPPTPlay:
                WayOut.BackToSlide();
                break;
            case ExitMode.showTip:
                wayOut.Ask(isHorizontal);
                break;
        }
    }

    public void RemoveScene() => wayOut.RemoveScene();
}
