namespace Osmer.Viewer.Models;

/// <summary>Writes where a body stands in front of the camera as a text, and puts it back there.</summary>
public static class BodyPose
{
    /// <param name="body">What turns and scales.</param>
    /// <param name="models">What holds the parts, below it.</param>
    public static string Write(Transform body, Transform models) => new camera_params
    {
        parent_pos = PublicTools.Vector2vecotor(body.Position),
        parent_rot = PublicTools.Vector2vecotor(body.Euler),
        parent_scale = PublicTools.Vector2vecotor(body.LocalScale),
        child_pos = PublicTools.Vector2vecotor(models.Position),
    }.ToString();

    /// <summary>Reads a camera text and tells the log why one can't be used.</summary>
    public static camera_params? Read(string? text)
    {
        if (string.IsNullOrWhiteSpace(text)) EngineLog.Write("没有摄像机参数");
        else if (text.Contains("camera_pos", StringComparison.Ordinal)) EngineLog.Write("用的欧斯默3d解剖模式的摄像机参数，请重新录制");
        return camera_params.Parse(text);
    }

    /// <summary>The pose as a snapshot stores it, with the camera's place.</summary>
    public static touch_params Take(Transform body, Transform models) => new()
    {
        axis_pos = PublicTools.Vector2vecotor(body.Position),
        axis_rot = PublicTools.Vector2vecotor(body.Euler),
        axis_scale = PublicTools.Vector2vecotor(body.LocalScale),
        parent_pos = PublicTools.Vector2vecotor(models.Position),
        parent_rot = PublicTools.Vector2vecotor(models.Euler),
        cam_pos = PublicTools.Vector2vecotor(Camera.Main(body.Entity.World)?.Transform.Position ?? default),
    };

    public static void Apply(touch_params pose, Transform body, Transform models)
    {
        body.Position = PublicTools.vector2Vecotor(pose.axis_pos);
        body.Euler = PublicTools.vector2Vecotor(pose.axis_rot);
        body.LocalScale = PublicTools.vector2Vecotor(pose.axis_scale);
        models.Position = PublicTools.vector2Vecotor(pose.parent_pos);
        models.Euler = PublicTools.vector2Vecotor(pose.parent_rot);
        if (Camera.Main(body.Entity.World) is { } main) main.Transform.Position = PublicTools.vector2Vecotor(pose.cam_pos);
    }

    public static void Apply(camera_params pose, Transform body, Transform models)
    {
        body.Position = PublicTools.vector2Vecotor(pose.parent_pos);
        body.Euler = PublicTools.vector2Vecotor(pose.parent_rot);
        body.LocalScale = PublicTools.vector2Vecotor(pose.parent_scale);
        models.Position = PublicTools.vector2Vecotor(pose.child_pos);
    }
}
