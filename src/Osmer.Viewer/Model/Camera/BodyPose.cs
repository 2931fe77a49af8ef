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

    public static void Apply(camera_params pose, Transform body, Transform models)
    {
        body.Position = PublicTools.vector2Vecotor(pose.parent_pos);
        body.Euler = PublicTools.vector2Vecotor(pose.parent_rot);
        body.LocalScale = PublicTools.vector2Vecotor(pose.parent_scale);
        models.Position = PublicTools.vector2Vecotor(pose.child_pos);
    }
}
