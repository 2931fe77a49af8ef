namespace Osmer.Engine;

/// <summary>A texture that a camera draws into.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height)
{
    internal Func<Picture>? Reader { get; set; }

    /// <summary>Copies the last drawn picture into main memory; clear before anything was drawn.</summary>
    public Picture Read() => Reader?.Invoke() ?? new Picture(Width, Height);
}
