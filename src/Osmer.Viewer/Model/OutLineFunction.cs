using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>Has the cameras of its scene draw the lines around outlined parts while it is open.</summary>
public sealed class OutLineFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseNoUIModelFuction(mv, fid, defaultEventActive)
{
    private bool _isActive = defaultEventActive;

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd is SceneMessageCMD.Open or SceneMessageCMD.Close) CtrlOutlineCameraState(cmd == SceneMessageCMD.Open);
    }

    public override void WaitForUIInstanceAndDataLoad() => SetOutLineCameraEnableState(_isActive);

    public override void Open()
    {
        base.Open();
        SetOutLineCameraEnableState(_isActive);
    }

    /// <summary>The main camera is the next scene's too, and draws outlines unless somebody says otherwise.</summary>
    public override void Close()
    {
        base.Close();
        SetOutLineCameraEnableState(false);
        Camera.Main(GetScene().SceneRoot.World)?.ShowsOutlines = true;
    }

    public void CtrlOutlineCameraState(bool isActive) => SetOutLineCameraEnableState(_isActive = isActive);

    public void SetOutLineCameraEnableState(bool isActive)
    {
        foreach (var view in GetScene().modelViewList) (view.ViewCamera ?? Camera.Main(GetScene().SceneRoot.World))?.ShowsOutlines = isActive;
    }
}
