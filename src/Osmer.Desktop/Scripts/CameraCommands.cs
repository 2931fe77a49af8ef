using Osmer.AugmentedReality;
using Osmer.Engine;

namespace Osmer.Desktop.Scripts;

/// <summary>Lets a film or a picture play the camera: "camera FILE", or "camera" alone for none. "pictures N" waits for so many of its pictures.</summary>
public sealed class CameraCommands(World world)
{
    private const float PatienceSeconds = 90;

    public void AddTo(ScriptRunner runner)
    {
        runner.Add("camera", line => Use(line.Rest.Trim() is { Length: > 0 } file ? Path.Combine(runner.Folder, file) : null));
        runner.Add("pictures", line => Wait(runner, (int)line.Value(0)));
    }

    public static void Use(string? file)
    {
        if (file is not null && !File.Exists(file)) throw new ScriptError($"there is no file '{file}'");
        RoomCamera.Current.Source = () => file is null ? null : new FilmCamera(file);
        RoomCamera.Current.Close();
    }

    private IEnumerator<Step?> Wait(ScriptRunner runner, int count)
    {
        var camera = RoomCamera.Current;
        var (wanted, patience) = (camera.PictureCount + count, new Patience(world, PatienceSeconds));
        runner.WaitsForOutside = true;
        yield return Step.Until(() => camera.PictureCount >= wanted || patience.IsOver());
        runner.WaitsForOutside = false;
        if (camera.PictureCount < wanted) throw new ScriptError("the camera doesn't run");
    }
}
