namespace Osmer.Painting;

/// <summary>The brush: a colour and one of three sizes.</summary>
/// <param name="radius">Of the eraser, in metres.</param>
/// <param name="arrowRadius">The larger it is, the smaller the head of an arrow.</param>
/// <param name="circalRadius">The width of lines, in the pixels of the largest board.</param>
public sealed record PaintSetting(float radius, float arrowRadius, float circalRadius)
{
    /// <summary>In the pixels of the largest board, whatever the size of the brush.</summary>
    public const int textRadius = 60;

    /// <summary>Small, middle and large.</summary>
    public static IReadOnlyList<PaintSetting> Sizes { get; } = [new(0.001f, 4, 4), new(0.02f, 2, 12), new(0.03f, 1.5f, 20)];

    /// <summary>Those of the pens, but white in place of their grey.</summary>
    public static IReadOnlyList<Colour> colors { get; } = [.. BrushColours.All.SkipLast(1), Colour.White];

    public Colour color { get; init; } = Colour.Black;
}
