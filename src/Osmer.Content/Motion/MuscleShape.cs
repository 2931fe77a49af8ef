using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>A muscle as it is described, before it gives way to its neighbours: only there are both ends complete.</summary>
public sealed class MuscleShape
{
    private const int Pieces = 14, EndVertices = 40, MostVertices = 3000;

    /// <summary>Muscles stand as the body does when they are sampled, so the code of that counts too.</summary>
    private static readonly Lazy<string> SamplingCode = new(() => BuilderCode.Own.KeyOf([nameof(MuscleShape), nameof(Description)], nameof(MeshStore), nameof(Tissue)));

    /// <summary>Places on its surface; their texture coordinates are how fleshy it is there, and how far along.</summary>
    private readonly Mesh surface;

    public MuscleShape(Part part, MeshStore store)
    {
        surface = store.Take(Part.KeyOf($"{SamplingCode.Value} {part.Key}"), () => [Sample(part)])[0];
        Middle = MiddleOf(Places);
        Length = LengthOf(Middle);
    }

    /// <summary>The line in its middle, from origin to insertion, and how fleshy it is there.</summary>
    public List<(Vector3 Place, float Flesh)> Middle { get; }

    public float Length { get; }

    /// <summary>Places on its surface, with how fleshy it is there and how far along.</summary>
    public IEnumerable<(Vector3 Place, Vector2 Fibre)> Places => surface.Positions.Zip(surface.Textures);

    /// <summary>A wide sheet, as the wall of the belly is, or a bundle of separate pieces has no middle line that would tell how it moves.</summary>
    public bool IsScattered => Middle.Count < 2
        || Places.Average(one => Vector3.Distance(one.Place, Middle[(int)MathF.Round(one.Fibre.Y * (Middle.Count - 1))].Place)) > Length / 4;

    /// <summary>The line in the middle of such places, from the first to the last, and how fleshy it is there.</summary>
    public static List<(Vector3 Place, float Flesh)> MiddleOf(IEnumerable<(Vector3 Place, Vector2 Fibre)> places)
    {
        var sums = new (Vector3 Place, float Flesh, float Weight)[Pieces + 1];
        foreach (var (place, fibre) in places)
        {
            for (var i = 0; i <= Pieces; i++)
            {
                var weight = MathF.Max(0, 1 - MathF.Abs(fibre.Y * Pieces - i));
                sums[i] = (sums[i].Place + place * weight, sums[i].Flesh + fibre.X * weight, sums[i].Weight + weight);
            }
        }

        return [.. sums.Where(sum => sum.Weight > 0.01f).Select(sum => (sum.Place / sum.Weight, sum.Flesh / sum.Weight))];
    }

    public static float LengthOf(List<(Vector3 Place, float Flesh)> line) => line.Zip(line.Skip(1), (a, b) => Vector3.Distance(a.Place, b.Place)).Sum();

    /// <summary>How far on the way from origin to insertion, from 0 to 1, the middle is nearest to a place.</summary>
    public float Along(Vector3 place)
    {
        var (nearest, along) = (float.MaxValue, 0f);
        for (var i = 1; i < Middle.Count; i++)
        {
            Vector3 from = Middle[i - 1].Place, run = Middle[i].Place - from;
            var share = Math.Clamp(Vector3.Dot(place - from, run) / run.LengthSquared(), 0, 1);
            if (Vector3.DistanceSquared(place, from + run * share) is var distance && distance < nearest) (nearest, along) = (distance, i - 1 + share);
        }

        return along / (Middle.Count - 1);
    }

    /// <summary>The outermost places of the origin (0) or the insertion (1).</summary>
    public IEnumerable<Vector3> End(int end) => EndOf(Places, end);

    /// <summary>The same of some places only.</summary>
    public static IEnumerable<Vector3> EndOf(IEnumerable<(Vector3 Place, Vector2 Fibre)> places, int end) =>
        places.OrderBy(one => MathF.Abs(one.Fibre.Y - end)).Take(EndVertices).Select(one => one.Place);

    /// <summary>The middle line and, behind it, that of a tendon; this begins within the flesh, so only what lies beyond is added.</summary>
    public List<(Vector3 Place, float Flesh)> ContinuedBy(List<Vector3> tendon)
    {
        var joined = tendon.IndexOf(tendon.MinBy(place => Vector3.DistanceSquared(place, Middle[^1].Place)));
        return [.. Middle, .. tendon[(joined + 1)..].Select(place => (place, 0f))];
    }

    private static Mesh Sample(Part part)
    {
        var (mesh, shapes) = Mesher.Build(part.Shape, part.Cell * 2);
        var every = mesh.Positions.Length / MostVertices + 1;
        var found = mesh.Positions.Select((place, i) => (Place: place, Fibre: i % every == 0 ? shapes[i].FibreAt(place) : null))
            .Where(vertex => vertex.Fibre is not null)
            .ToArray();
        return new Mesh
        {
            Positions = Array.ConvertAll(found, vertex => vertex.Place),
            Textures = Array.ConvertAll(found, vertex => new Vector2(vertex.Fibre!.Value.Flesh, Math.Clamp(vertex.Fibre.Value.Along, 0, 1))),
        };
    }
}
