/*
 * Reads the current world's screen before any thread change, stretches the picture on a pool
 * thread and makes the texture on the main thread.
 */
namespace Osmer.Core.Tools;

/// <summary>Takes the screen at another size.</summary>
[Offered]
public static class Texture2DCompress
{
    public static Task<Texture> ThreadedScale(int newWidth, int newHeight, bool useBilinear)
    {
        var screen = ViewerContext.Current.World.Screen.Read();
        return Task.Run(() => screen.StretchedTo(newWidth, newHeight, useBilinear)).OnMainThread(picture => new Texture(picture));
    }
}
