using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Leaving;

/// <summary>Leaves the scene of a view as its exit mode says, at a back button or at the host's home command.</summary>
public class ExitFunction(BaseModelView mv, FunctionID fid, bool defaultActive, ExitMode exitMode) : BaseNoUIModelFuction(mv, fid, defaultActive)
{
    private readonly WayOut wayOut = new(exitMode);

    public ExitMode exitMode => wayOut.Mode;

    /// <summary>The host's home command is passed over.</summary>
    public bool DisablePhysicalKey { get; set; }

    public bool isTipShowing => wayOut.isTipShowing;

    public string EXITCurrentSceneStr => "EXITCurrentScene" + GetScene().SceneNoun;

    public override void UiInstance(bool isHorizontal) => wayOut.IsHorizontal = isHorizontal;

    /// <summary>The question is about this scene, and ends when it is covered or gone.</summary>
    public override void Close()
    {
        base.Close();
        wayOut.EndQuestion();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (!wayOut.Hear(cmd, para, () => !DisablePhysicalKey && GetScene().isRuning() && GetScene().IsRemoveScene())) return;
        // The device's key asks as the scene's own button does; what asks by itself needs no second question.
        if (cmd == SceneMessageCMD.ReactNativeMessage && exitMode is ExitMode.remove or ExitMode.removeToModelLib) UnsavedWork.Current.AskBefore(ExitCurrentState);
        else ExitCurrentState();
    }

    public void ExitCurrentState() => wayOut.Take(GetScene(), () =>
    {
        RemoveScene();
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.FrameWorkMessage.BackHome, "");
    });

    public void RemoveScene() => wayOut.RemoveScene();
}
