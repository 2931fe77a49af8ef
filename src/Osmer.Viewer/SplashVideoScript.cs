namespace Osmer.Viewer;

/// <summary>Plays the splash video, then opens the start scene.</summary>
public sealed class SplashVideoScript : Component
{
    /// <summary>Half of what the camera sees of the video along the screen's shorter side, in units of the world.</summary>
    private const float HalfHeight = 2.6f;

    private static ISplashVideo Video => ViewerContext.Current.Neighbours.SplashVideo;

    /// <summary>Begins with the splash, or with the start scene when there is no video.</summary>
    public static void Open(World world)
    {
        if (Video.IsThere) new Entity(world, "Splash").AddComponent<SplashVideoScript>();
        else StartScene.Open(world);
    }

    protected override void OnCreated()
    {
        SetVisible(false);
        Video.Play(Entity, () => SetVisible(true), OpenStartScene);
    }

    protected override void OnUpdate()
    {
        if (Camera.Main(World) is not { } camera) return;
        var size = HalfHeight / Math.Max(1f, (float)World.Screen.Width / World.Screen.Height);
        // The video is flat, so an angle shows just as much of it as a parallel view would.
        camera.FieldOfView = 2 * MathF.Atan(size / camera.WorldToScreen(Transform.Position).Z) * 180 / MathF.PI;
    }

    private void SetVisible(bool isVisible)
    {
        if (Entity.Get<MeshDrawing>() is { } mesh) mesh.Enabled = isVisible;
    }

    private void OpenStartScene()
    {
        Entity.Destroy();
        StartScene.Open(World);
    }
}
