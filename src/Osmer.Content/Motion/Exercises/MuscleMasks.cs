using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Knows which muscle lies under each spot of a surface, and cuts out a film of it for one muscle, with that muscle's fibres.</summary>
public sealed class MuscleMasks
{
    /// <summary>Raise it when other films are cut from the same surface and muscles: what was kept is then cut again.</summary>
    internal const int Version = 1;

    /// <summary>Millimetres: how deep a muscle may lie, how much nearer than its neighbours it must be, and how far the film floats above the surface.</summary>
    private const float Deepest = 42, Gap = 0.5f, Lift = 1.4f;

    /// <summary>Less fleshy than this is tendon, which stays unseen.</summary>
    private const float LeastFlesh = 0.3f;

    private readonly Mesh surface;
    private readonly Vector3[] places;
    private readonly Joint[] joints;
    private readonly Part[] muscles;

    /// <param name="surface">Skin or cloth.</param>
    /// <param name="atRest">Where its vertices lie on the body at rest.</param>
    /// <param name="joints">The joint that each of them follows most.</param>
    /// <param name="muscles">All muscles, as they are described on the left.</param>
    public MuscleMasks(Mesh surface, IEnumerable<Vector3> atRest, Joint[] joints, Part[] muscles) =>
        (this.surface, places, this.joints, this.muscles) = (surface, [.. atRest.Select(place => place with { X = MathF.Abs(place.X) })], joints, muscles);

    /// <summary>It has no triangles where the muscle lies under other muscles or under another garment.</summary>
    public Mesh Cut(Part muscle, bool isOnlyRight)
    {
        var rivals = Array.FindAll(muscles, other => other != muscle && other.Shape.Bounds.Touches(muscle.Shape.Bounds.Grown(Deepest)));
        // The hand hangs beside the thigh, whose muscles don't show on it.
        var leads = places.AsParallel().AsOrdered().Select((place, v) => (isOnlyRight && surface.Positions[v].X > 0) || !joints[v].IsOnLimb(muscle) ? -Deepest : Lead(muscle, rivals, place)).ToArray();
        var corners = new OrderedDictionary<(int From, int To), float>();
        var triangles = new List<int>();
        foreach (var triangle in surface.Triangles.Chunk(3))
        {
            var outline = new List<int>();
            for (var i = 0; i < 3; i++)
            {
                int a = triangle[i], b = triangle[(i + 1) % 3];
                if (leads[a] > 0) outline.Add(Corner(a, a));
                if (leads[a] > 0 != leads[b] > 0) outline.Add(Corner(Math.Min(a, b), Math.Max(a, b)));
            }

            for (var i = 2; i < outline.Count; i++) triangles.AddRange([outline[0], outline[i - 1], outline[i]]);
        }

        var normals = Array.ConvertAll(Between(surface.Normals), Vector3.Normalize);
        return new Mesh
        {
            Positions = [.. Between(surface.Positions).Zip(normals, (place, normal) => place + normal * Lift)],
            Normals = normals,
            Textures = Array.ConvertAll(Between(places), place => muscle.Shape.FibreAt(place) is { } fibre ? new Vector2(fibre.Across, fibre.Along) : default),
            Openness = [.. normals.Select(_ => 1f)],
            Triangles = [.. triangles],
            Fibrous = true,
        };

        int Corner(int from, int to)
        {
            corners.TryAdd((from, to), from == to ? 0 : leads[from] / (leads[from] - leads[to]), out var index);
            return index;
        }

        Vector3[] Between(Vector3[] values) => [.. corners.Select(corner => Vector3.Lerp(values[corner.Key.From], values[corner.Key.To], corner.Value))];
    }

    /// <summary>Above zero where the muscle's flesh is the nearest; it passes zero evenly, which gives the mask a smooth edge.</summary>
    private static float Lead(Part muscle, Part[] rivals, Vector3 place)
    {
        if (muscle.Shape.Bounds.Away(place) > Deepest) return -Deepest;
        var own = muscle.Shape.Distance(place);
        var lead = Deepest - own;
        if (lead < -Deepest / 2) return lead;
        if (muscle.Shape.FibreAt(place) is { } fibre) lead = MathF.Min(lead, (fibre.Flesh - LeastFlesh) * Deepest);
        foreach (var rival in rivals)
            if (rival.Shape.Bounds.Away(place) < MathF.Max(own + lead, 0) + Gap) lead = MathF.Min(lead, rival.Shape.Distance(place) - own - Gap);
        return lead;
    }
}
