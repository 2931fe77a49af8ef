namespace Osmer.Engine;

/// <summary>An upright rectangle, counted from its lower left corner.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public static readonly Rect Unit = new(0f, 0f, 1f, 1f);

    public float Right => X + Width;

    public float Top => Y + Height;

    public Rect Times(float size) => new(X * size, Y * size, Width * size, Height * size);

    /// <summary>With its edges on whole numbers.</summary>
    public Rect Rounded()
    {
        var (left, bottom) = (MathF.Round(X), MathF.Round(Y));
        return new(left, bottom, MathF.Round(Right) - left, MathF.Round(Top) - bottom);
    }

    public bool Contains(float x, float y) => x >= X && x < Right && y >= Y && y < Top;
}
