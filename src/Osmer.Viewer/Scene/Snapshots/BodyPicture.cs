using Osmer.Viewer.Pens;

namespace Osmer.Viewer.Scene;

/// <summary>Draws the body for itself: no panel is on the picture, and none has to leave the screen for it.</summary>
public static class BodyPicture
{
    private static World World => ViewerContext.Current.World;

    /// <summary>As large as the screen.</summary>
    /// <param name="quickly">Coarser, for many pictures in a row.</param>
    public static Picture Take(bool quickly = false) =>
        Opaque(World.Screen.Read(withOverlays: false, quickly ? ReadFineness.Quick : ReadFineness.Finest));

    /// <summary>The same with all that is drawn on the body, such as strokes and labels, but without any tool.</summary>
    public static Picture TakeWithDrawings(bool quickly = false)
    {
        var picture = PenInk.Current.Sheet.DrawOn(Take(quickly));
        foreach (var function in FrontView.OwnScene?.modelViewList.SelectMany(view => view.Functions).OfType<IDrawnOnBody>() ?? []) function.DrawOn(picture);
        return picture;
    }

    /// <summary>A small one for a list. Where the window is as wide, what it shows is good enough, and there at once.</summary>
    public static Picture TakeSmall(int width, int height) =>
        World.Screen.Width * height >= World.Screen.Height * width ? Take(quickly: true).CutTo(width, height) : Draw(width, height);

    /// <summary>The same picture whatever the window: drawn twice as large for smooth edges, but without the shade of hollows.</summary>
    public static Picture Draw(int width, int height) => (DrawAnew(2 * width, 2 * height) ?? Take(quickly: true)).CutTo(width, height);

    /// <summary>Writes a picture as PNG beside the frame; the task tells whether the file is there. A viewer that quits finishes it first.</summary>
    public static Task<bool> Save(Picture picture, string path)
    {
        var (world, writing) = (World, Task.Run(() => Write(picture, path)));
#pragma warning disable RS0030 // There are no frames any more.
        Action finish = writing.Wait;
#pragma warning restore RS0030
        world.Quitting += finish;
        _ = writing.OnMainThread(isWritten =>
        {
            world.Quitting -= finish;
            return isWritten;
        });
        return writing;
    }

    private static bool Write(Picture picture, string path)
    {
        try
        {
            SafeFile.Write(path, picture.ToPng());
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(error, $"writing the picture '{path}'");
            return false;
        }
    }

    private static Picture? DrawAnew(int width, int height)
    {
        if (Camera.Main(World) is not { Target: null } camera) return null;
        using var target = new RenderTexture(width, height);
        camera.Target = target;
        var picture = camera.TakePicture();
        camera.Target = null;
        return picture is null ? null : Opaque(picture);
    }

    /// <summary>Faded parts leave their own alpha in the card's buffer.</summary>
    private static Picture Opaque(Picture picture)
    {
        for (var i = 3; i < picture.Pixels.Length; i += 4) picture.Pixels[i] = byte.MaxValue;
        return picture;
    }
}
