/*
 * Turns textures into Base64 PNG text and back; both encoders take their pixels from PixelsOf,
 * which throws when the texture holds no picture.
 */
namespace Osmer.Core.Util;

public static partial class Osmer_DirFiles
{
    /// <summary>A smooth small copy as the Base64 text of a PNG file.</summary>
    [Offered]
    public static string CompressPNG(int w, int h, Texture tex) => Convert.ToBase64String(PixelsOf(tex).StretchedTo(w, h).ToPng());

    [Offered]
    public static string textureToBase64String(Texture texture2D) => Convert.ToBase64String(PixelsOf(texture2D).ToPng());

    /// <summary>Nothing when the text holds no picture.</summary>
    [Offered]
    public static Texture? Base64ToImg(string? recordBase64String)
    {
        // Malformed Base64 raises FormatException, which ends as null like InvalidDataException;
        // other exceptions reach the caller.
        try { return new Texture(Picture.Decode(Convert.FromBase64String(recordBase64String ?? ""))); }
        catch (Exception error) when (error is FormatException or InvalidDataException) { return null; }
    }

    [Offered]
    public static Texture? GetPkgLocalImg(string path) => GetLocalImg(path);

    /// <summary>
    /// Nothing is copied until the returned routine is stepped, and the callback runs only after a
    /// successful copy.
    /// </summary>
    [Offered]
    public static IEnumerator<Step?> Osmer_FileCopy_OSX(string scr_path, string des_path, Action? callback) => Osmer_FileCopy(scr_path, des_path, callback);

    internal static Picture PixelsOf(Texture texture) => texture.Picture ?? throw new ArgumentException("The texture has its pixels on the graphics card only.");
}
