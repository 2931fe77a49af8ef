using System.Numerics;

namespace Osmer.Engine;

/// <summary>Tells where a cut muscle is flesh and where tendon, by how pale its surface is around each place of the face.</summary>
internal sealed class PaleEnds
{
    /// <summary>In metres: what lies farther away than this hardly counts.</summary>
    private const float Vicinity = 0.015f;

    /// <summary>Finely divided muscles have more corners than the colours need.</summary>
    private const int MostSamples = 150;

    private readonly CutLook look;
    private readonly List<(Vector2 Place, Vector2 Weight)> samples = [];

    /// <param name="look">That of the muscle.</param>
    /// <param name="border">The edges around the face, each with the colour of the surface there.</param>
    public PaleEnds(CutLook look, IReadOnlyList<(Vector2 From, Vector2 To, uint Colour)> border)
    {
        this.look = look;
        var (way, step) = (0f, border.Sum(edge => Vector2.Distance(edge.From, edge.To)) / MostSamples);
        foreach (var (from, to, colour) in border)
        {
            way += Vector2.Distance(from, to);
            if (way < step) continue;
            samples.Add(((from + to) / 2, way * new Vector2(colour & 255, (colour >> 8) & 255)));
            way = 0;
        }
    }

    public CutLook At(Vector2 point)
    {
        var sum = Vector2.Zero;
        foreach (var (place, weight) in samples)
        {
            var distance = 1 + Vector2.DistanceSquared(place, point) / (Vicinity * Vicinity);
            sum += weight / (distance * distance);
        }

        return look.Beside(sum.X > 0 ? sum.Y / sum.X : 0);
    }
}
