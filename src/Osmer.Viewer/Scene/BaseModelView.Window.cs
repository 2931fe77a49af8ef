using System.Numerics;

namespace Osmer.Viewer.Scene;

public partial class BaseModelView
{
    /// <summary>The part of the screen in which the view listens, in pixels; without an extent it is the whole screen.</summary>
    public Rect Window { get; private set; }

    /// <summary>Where the view's own camera draws, in shares of the screen; without an extent it has none.</summary>
    public Rect SpecialCameraRect { get; private set; }

    /// <summary>The view's own camera, or nothing while the main camera shows it.</summary>
    public Camera? ViewCamera { get; private set; }

    /// <summary>The render layer of the view's models.</summary>
    public int ModelLayer { get; private set; } = LayerId.Default;

    [Offered]
    public int GetModelLayer() => ModelLayer;

    public void SetModelLayer(int layer) => ModelLayer = layer;

    public void SetWindows(int x, int y, int width, int height) => Window = new Rect(x, y, Math.Max(width, 0), Math.Max(height, 0));

    public bool IsInModelViewWindow(Vector3 position) =>
        ModelDisplayWindow.isInWindow(position) && (Window is { Width: 0, Height: 0 } || Window.Contains(position.X, position.Y));

    /// <summary>Gives the view a window and a camera of its own, which is made when the view opens.</summary>
    [Offered]
    public void SetScreenViewCameraWindow(Rect window, Rect rect)
    {
        Window = window;
        SpecialCameraRect = rect;
    }

    /// <summary>Gives the view a window in pixels and at once a camera that fills it.</summary>
    [Offered]
    public void SetScreenWindow(Rect rect)
    {
        Window = rect;
        var screen = Scene.SceneRoot.World.Screen;
        CreateSpecialCamera(new Rect(rect.X / screen.Width, rect.Y / screen.Height, rect.Width / screen.Width, rect.Height / screen.Height));
    }

    /// <summary>Gives the view a camera that draws into this share of the screen and sees only the view's own layer.</summary>
    public void CreateSpecialCamera(Rect rect)
    {
        ModelLayer = Scene.FetchModelLayer();
        EngineLog.Write($"ModelLayer:{ModelLayer}");
        var camera = CreateSpecialCamera();
        camera.LayerMask = 1 << ModelLayer;
        camera.ViewRect = rect;
    }

    public Camera CreateSpecialCamera()
    {
        var root = Scene.SceneRoot;
        var camera = new Entity(root.World, Noun + "_Camera", root).AddComponent<Camera>();
        camera.Transform.LocalEuler = new Vector3(0, -180, 0);
        if (Camera.Main(root.World) is { } main) camera.ClearColour = main.ClearColour;
        return ViewCamera = camera;
    }
}
