using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Leaving;

/// <summary>Leaves a scene that needs no view for it, as its exit mode says, at a back button or at the host's home command.</summary>
public class ExitSceneFunction(BaseOsmerScene scene, FunctionID fid, bool defaultActive, ExitMode exitMode) : BaseNoUISceneFunction(scene, fid, defaultActive)
{
    private readonly WayOut wayOut = new(exitMode);

    public ExitMode exitMode => wayOut.Mode;

    /// <summary>The host's home command is passed over.</summary>
    public bool DisablePhysicalKey { get; set; }

    public bool isTipShowing => wayOut.isTipShowing;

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
        if (wayOut.Hear(cmd, para, () => !DisablePhysicalKey && Scene.IsRemoveScene())) ExitCurrentState();
    }

    public void ExitCurrentState() => wayOut.Take(Scene, WayOut.LeaveToModelLib);

    [Offered]
    public void RemoveScene() => wayOut.RemoveScene();
}
