namespace Osmer.Core.Tools;

/// <summary>Takes the screen at another size. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public static class Texture2DCompress
{
    public static Task<Texture> ThreadedScale(int newWidth, int newHeight, bool useBilinear)
    {
        var screen = ViewerContext.Current.World.Screen.Read();
        return Task.Run(() => screen.StretchedTo(newWidth, newHeight, useBilinear)).OnMainThread(picture => new Texture(picture));
    }
}
