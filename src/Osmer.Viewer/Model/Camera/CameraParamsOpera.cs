using System.Globalization;

namespace Osmer.Viewer.Models;

/// <summary>Reads and writes the camera text of the base scene's body.</summary>
public sealed class CameraParamsOpera : Component
{
    public const string standardParams =
        """{"parent_pos":{"x":0.0,"y":0.0,"z":-4.5},"parent_rot":{"x":0.0,"y":0.0,"z":0.0},"parent_scale":{"x":1.0,"y":1.0,"z":1.0},"child_pos":{"x":0.0,"y":0.0,"z":-4.5}}""";

    public static CameraParamsOpera? instance => ViewerContext.Current.SceneSingleton<CameraParamsOpera>();

    /// <summary>The rows whose cameras an author records.</summary>
    public CameraTables Tables { get; } = new();

    /// <summary>Puts the body where a row's text says, and fits it into the free room; a text that can't be used leaves it where it is.</summary>
    public void ChangeCamera(string? text)
    {
        if (BodyPose.Read(text) is not { } pose) return;
        TouchController.instance.Place(pose);
        if (TouchController.instance.mMoveObject is { } body) RoomFit.Of(World)?.Show(body.Transform);
    }

    public string GetCameraParam() => TouchController.instance.WritePose();

    public string GetCamera() => GetCameraParam();

    /// <summary>Time and date for the notes of an author, as in "09:05:00 2026/01/31".</summary>
    [Offered]
    public static string GetCurrentTime() => ViewerContext.Current.World.Clock.Now.ToString("HH:mm:ss yyyy/MM/dd", CultureInfo.InvariantCulture);
}
