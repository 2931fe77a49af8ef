using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

public partial class BaseModelView
{
    private const float CameraGlideTime = 1.5f;

    private CameraSteps? cameraSteps;

    /// <summary>Records the movements of the body for undo.</summary>
    public CameraSteps CameraSteps => cameraSteps ??= new(this);

    /// <summary>Where the body stands in front of the camera, as a camera text.</summary>
    public string GetCameraParam() =>
        ModelOperatorHandle is { } handle ? BodyPose.Write(handle.newEntita.Transform, handle.modelParent.Transform) : "";

    /// <summary>Puts the body where the camera text says; without one it stays where it is.</summary>
    public void ChangeCamera(string? cam_params)
    {
        StopCameraAnim();
        if (BodyPose.Read(cam_params) is { } camera) ChangeCamera(camera);
    }

    /// <summary>Puts the body where a row says, and moves the picture so that it fills the free room.</summary>
    public void ShowPose(string? cam_params)
    {
        ChangeCamera(cam_params);
        FitIntoRoom();
    }

    public void ChangeCamera(camera_params Params)
    {
        if (ModelOperatorHandle is not { } handle) return;
        CameraSteps.Forget();
        BodyPose.Apply(Params, handle.newEntita.Transform, handle.modelParent.Transform);
        TellRotation(handle.newEntita.Transform);
    }

    public virtual void ChangeCamera(touch_params Params)
    {
        if (ModelOperatorHandle is not { } handle || !Params.IsPose) return;
        CameraSteps.Forget();
        BodyPose.Apply(Params, handle.newEntita.Transform, handle.modelParent.Transform);
        TellRotation(handle.newEntita.Transform);
    }

    /// <summary>Lets the body glide to where the camera text says; the models keep their place in it.</summary>
    public void ChangeCameraAnim(string? cam_params)
    {
        if (BodyPose.Read(cam_params) is not { } camera || ModelOperatorHandle is not { } handle) return;
        var body = handle.newEntita.Transform;
        var tweens = body.Entity.World.Tweens;
        tweens.Stop(body);
        tweens.Move(body, PublicTools.vector2Vecotor(camera.parent_pos), CameraGlideTime);
        tweens.Rotate(body, Angles.FromEuler(PublicTools.vector2Vecotor(camera.parent_rot)), CameraGlideTime).OnUpdated(() => TellRotation(body));
        tweens.Scale(body, PublicTools.vector2Vecotor(camera.parent_scale), CameraGlideTime);
    }

    public void StopCameraAnim()
    {
        if (ModelOperatorHandle?.newEntita is { } body) body.World.Tweens.Stop(body.Transform);
    }

    /// <summary>Fits the body, as it stands now, into the free room. What has a camera of its own, or isn't the scene's body, keeps its place.</summary>
    /// <param name="seen">What a snapshot says that was seen of it.</param>
    protected void FitIntoRoom(SeenRoom? seen = null)
    {
        if (ViewCamera is null && Scene.modelViewList.FirstOrDefault() == this && ModelOperatorHandle?.newEntita is { } body) RoomFit.Of(body.World)?.Show(body.Transform, seen);
    }

    /// <summary>The figure that shows the orientation turns with the body.</summary>
    protected internal void TellRotation(Transform body) =>
        SendMessageInScene(FunctionID.All_Exclude_Myself, SceneMessageCMD.RefreshXiaoRenRotation, body.Rotation);
}
