namespace Osmer.Content.Areas;

/// <summary>A model that is no part of the body and is made from an area: a collision box, a frame line.</summary>
/// <param name="Name">Its name in the viewer.</param>
/// <param name="Set">The model file that holds it.</param>
/// <param name="Site">Where it lies.</param>
/// <param name="Colour">Red, green and blue, a byte each.</param>
public sealed record Aid(string Name, string Set, Site Site, uint Colour)
{
    /// <summary>By this the viewer's modules know their own objects.</summary>
    public string Tag { get; init; } = "";

    /// <summary>It runs along the area's border, and doesn't cover it.</summary>
    public bool IsLine { get; init; }
}
