using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>Cuts the movements of a body into steps for undo. One that begins ends the one before, so that none overlap and nothing lies between them.</summary>
public sealed class CameraSteps(BaseModelView view)
{
    private string oldCamera = "";

    /// <summary>The movement that isn't recorded yet.</summary>
    public CameraMove? Current { get; private set; }

    public void Begin(CameraMove move)
    {
        End();
        Current = move;
        oldCamera = view.GetCameraParam();
    }

    /// <summary>Goes on with a movement, or begins it when its start went unheard or another one came between.</summary>
    public void Continue(CameraMove move)
    {
        if (Current != move) Begin(move);
    }

    /// <summary>Records whatever movement is under way.</summary>
    public void End()
    {
        if (Current is { } move) End(move);
    }

    public void End(CameraMove move, bool evenUnchanged = false)
    {
        if (Current != move) return;
        Current = null;
        var curCamera = view.GetCameraParam();
        if (oldCamera.Length == 0 || (curCamera == oldCamera && !evenUnchanged)) return;
        var id = move is CameraMove.Turn or CameraMove.Flight ? FunctionID.Rotation : FunctionID.Pan;
        var record = new EventRecord((int)id, "Camera", new RecordCameraChange(oldCamera, curCamera));
        view.SendMessageInModelView(id, FunctionID.All_Exclude_Myself, SceneMessageCMD.RecordOneEvent, record);
    }

    /// <summary>Drops the movement that is under way, without a record.</summary>
    public void Forget() => Current = null;
}
