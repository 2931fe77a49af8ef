using System.Numerics;
using SkiaSharp;

namespace Osmer.Viewer;

/// <summary>Shows a film on a plate before a camera of its own, since the splash comes before there is any other.</summary>
internal sealed class SplashPlate : Component
{
    private const float Distance = 10;

    /// <summary>What the splash's camera sees along the screen's longer side.</summary>
    private const float SeenLength = 5.2f;

    private FilmPlayer player = null!;
    private MeshDrawing plate = null!;
    private Entity eye = null!;
    private Picture? picture;
    private double shownTime = -1;
    private Action? ready;
    private Action ended = null!;

    public void Play(string path, Action whenReady, Action whenEnded)
    {
        (ready, ended) = (whenReady, whenEnded);
        player.Open(path, withSound: true);
        player.Play();
    }

    protected override void OnCreated()
    {
        Transform.Position = new Vector3(0, 0, Distance);
        player = Entity.AddComponent<FilmPlayer>();
        plate = Entity.AddComponent(new MeshDrawing { Mesh = MeshShapes.Plate(), Surface = Surface.Unlit, Enabled = false });
        eye = new Entity(World, "Splash Camera") { Tag = Camera.MainTag };
        eye.AddComponent<Camera>();
    }

    protected override void OnUpdate()
    {
        if (!player.HasFilm || player.IsAtEnd)
        {
            Enabled = false;
            // The start scene brings the camera that all others look up.
            eye.DestroyNow();
            ended();
            return;
        }

        player.Size = player.FilmSize;
        if (player.Image is not { } image || image.Width != player.Size.Width || player.ImageTime == shownTime) return;
        shownTime = player.ImageTime;
        Show(image);
        ready?.Invoke();
        ready = null;
    }

    protected override void OnDestroyed() => plate.Texture?.Dispose();

    /// <summary>The whole film is seen, as large as the window allows.</summary>
    private void Show(SKImage image)
    {
        if (picture is null || (picture.Width, picture.Height) != (image.Width, image.Height)) picture = new Picture(image.Width, image.Height);
        picture.Take(image);
        plate.Show(picture);
        float width = World.Screen.Width, height = World.Screen.Height;
        var scale = SeenLength / Math.Max(width, height) * Math.Min(width / image.Width, height / image.Height);
        Transform.LocalScale = new Vector3(image.Width * scale, image.Height * scale, 1);
    }
}
