using System.Numerics;
using Osmer.Viewer.Data;

namespace Osmer.Viewer.Scene;

public partial class BaseModelView
{
    private const float CameraGlideTime = 1.5f;

    /// <summary>Where the body stands in front of the camera, as a camera text.</summary>
    public string GetCameraParam()
    {
        if (ModelOperatorHandle is not { } handle) return "";
        var body = handle.newEntita.Transform;
        return new camera_params
        {
            parent_pos = PublicTools.Vector2vecotor(body.Position),
            parent_rot = PublicTools.Vector2vecotor(body.Euler),
            parent_scale = PublicTools.Vector2vecotor(body.LocalScale),
            child_pos = PublicTools.Vector2vecotor(handle.modelParent.Transform.Position),
        }.ToString();
    }

    /// <summary>Puts the body where the camera text says; without one it stays where it is.</summary>
    public void ChangeCamera(string? cam_params)
    {
        StopCameraAnim();
        if (ReadCamera(cam_params) is { } camera) ChangeCamera(camera);
    }

    public void ChangeCamera(camera_params Params)
    {
        if (ModelOperatorHandle is not { } handle) return;
        var body = handle.newEntita.Transform;
        body.Position = PublicTools.vector2Vecotor(Params.parent_pos);
        body.Euler = PublicTools.vector2Vecotor(Params.parent_rot);
        body.LocalScale = PublicTools.vector2Vecotor(Params.parent_scale);
        handle.modelParent.Transform.Position = PublicTools.vector2Vecotor(Params.child_pos);
        TellRotation(body);
    }

    public void ChangeCamera(touch_params Params)
    {
        if (ModelOperatorHandle is not { } handle) return;
        var body = handle.newEntita.Transform;
        body.Position = PublicTools.vector2Vecotor(Params.axis_pos);
        body.Euler = PublicTools.vector2Vecotor(Params.axis_rot);
        body.LocalScale = PublicTools.vector2Vecotor(Params.axis_scale);
        var models = handle.modelParent.Transform;
        models.Position = PublicTools.vector2Vecotor(Params.parent_pos);
        models.Euler = PublicTools.vector2Vecotor(Params.parent_rot);
        if (Camera.Main(body.Entity.World) is { } main) main.Transform.Position = PublicTools.vector2Vecotor(Params.cam_pos);
        TellRotation(body);
    }

    /// <summary>Lets the body glide to where the camera text says; the models keep their place in it.</summary>
    public void ChangeCameraAnim(string? cam_params)
    {
        if (ReadCamera(cam_params) is not { } camera || ModelOperatorHandle is not { } handle) return;
        var body = handle.newEntita.Transform;
        var tweens = body.Entity.World.Tweens;
        tweens.Stop(body);
        tweens.Move(body, PublicTools.vector2Vecotor(camera.parent_pos), CameraGlideTime);
        tweens.Rotate(body, Angles.FromEuler(PublicTools.vector2Vecotor(camera.parent_rot)), CameraGlideTime);
        tweens.Scale(body, PublicTools.vector2Vecotor(camera.parent_scale), CameraGlideTime);
    }

    public void StopCameraAnim()
    {
        if (ModelOperatorHandle?.newEntita is { } body) body.World.Tweens.Stop(body.Transform);
    }

    private static camera_params? ReadCamera(string? text)
    {
        if (string.IsNullOrWhiteSpace(text)) EngineLog.Write("没有摄像机参数");
        else if (text.Contains("camera_pos", StringComparison.Ordinal)) EngineLog.Write("用的欧斯默3d解剖模式的摄像机参数，请重新录制");
        return camera_params.Parse(text);
    }

    /// <summary>The figure that shows the orientation turns with the body.</summary>
    private void TellRotation(Transform body) =>
        SendMessageInScene(FunctionID.All_Exclude_Myself, SceneMessageCMD.RefreshXiaoRenRotation, body.Rotation);
}
