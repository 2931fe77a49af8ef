namespace Osmer.Engine;

/// <summary>The outermost layer of a solid, as a cut shows it: the grey matter of the brain, or the white one of the spinal cord.</summary>
/// <param name="Colour">An amount of light, as vertices have it.</param>
/// <param name="Thickness">In metres.</param>
/// <param name="Palest">How much green there may be for each red where the surface has this layer. What is paler only touches a neighbour.</param>
/// <param name="Pith">What is left of the inside where the solid is cut across, if that isn't simply all within the layer.</param>
public sealed record Bark(uint Colour, float Thickness, float Palest = float.MaxValue, Pith? Pith = null)
{
    internal bool IsUnder(uint surface) => ((surface >> 8) & 255) <= Palest * Math.Max(surface & 255, 1);
}
