namespace Osmer.Special;

/// <summary>Lets bright pulses run along a mesh of blood, whose first texture coordinate counts them; it rests while its part is hidden.</summary>
public sealed class BloodPulses : Component
{
    private const int Pixels = 32;

    /// <summary>The picture moves on by whole pixels, so this many frames a second are drawn at most.</summary>
    internal const int StepsPerSecond = 32;

    /// <summary>Seconds from one pulse to the next, as in a person at rest.</summary>
    public const float Period = (float)Pixels / StepsPerSecond;

    /// <summary>How bright the blood is between two pulses.</summary>
    private const float Dimmest = 0.36f;

    private readonly Texture texture = new(PictureAt(0));
    private int shown;

    protected override void OnEnabled()
    {
        if (Entity.Get<MeshDrawing>() is { } drawing) (drawing.Texture, drawing.Surface) = (texture, Surface.Unlit);
    }

    protected override void OnUpdate()
    {
        var step = (int)(World.Clock.GameTime * StepsPerSecond % Pixels);
        if (step == shown) return;
        if (Entity.Get<MeshDrawing>() is { } drawing && drawing.Texture == texture) drawing.Show(PictureAt(shown = step));
    }

    protected override void OnDestroyed() => texture.Dispose();

    /// <summary>A bright head with a tail that fades behind it, which tells the direction even in a still picture.</summary>
    private static Picture PictureAt(int step)
    {
        var picture = new Picture(Pixels, 1);
        for (var x = 0; x < Pixels; x++)
        {
            var share = (x - step + Pixels) % Pixels / (Pixels - 1f);
            var light = float.Lerp(Dimmest, 1, MathF.Min(1, share * share * 1.4f));
            picture.Pixels.AsSpan(4 * x, 3).Fill((byte)(light * byte.MaxValue));
            picture.Pixels[4 * x + 3] = byte.MaxValue;
        }

        return picture;
    }
}
