using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Knows which muscle lies under each spot of a surface, and cuts out a film of it for one muscle, with that muscle's fibres.</summary>
public sealed class MuscleMasks
{
    /// <summary>Raise it when other films are cut from the same surface and muscles: what was kept is then cut again.</summary>
    internal const int Version = 8;

    /// <summary>Millimetres: how deep a muscle may lie, by how much the one described first wins where two are equally near, and how far the film floats above the surface.</summary>
    private const float Deepest = 42, Gap = 0.5f, Lift = 1.8f;

    /// <summary>Less fleshy than this is tendon, which stays unseen.</summary>
    private const float LeastFlesh = 0.3f;

    /// <summary>A spot of fewer square millimetres tells nobody which muscle it is.</summary>
    private const float Smallest = 900;

    /// <summary>
    /// A slim person's skin lies within muscles, loose cloth far from them, where borders blur.
    /// From there it goes outward or inward until it is so far above all of them, in no more than these steps.
    /// It may stand between two layers: then it goes on, if the next one begins within this distance.
    /// </summary>
    private const int Clear = 8, Layer = 24, MostSteps = 16;

    private const float Near = 1;

    /// <summary>The surface is looked at in triangles whose sides are no longer than this, for its own would make corners in the muscles.</summary>
    private const float LongestSide = 9;

    /// <summary>
    /// Muscles that interlock, as serratus anterior and external oblique do, would show torn edges: each is evened out over what lies so many millimetres around.
    /// Further than <see cref="Edge"/> from its border it counts as being right inside or outside.
    /// </summary>
    private const float Around = 15, Edge = 8;

    private readonly FinerSurface finer;
    private readonly Mesh surface;
    private readonly Vector3[] places;
    private readonly Part[][] limbs;
    private readonly Part[] muscles;

    /// <param name="surface">Skin or cloth.</param>
    /// <param name="atRest">Where its vertices lie on the body at rest.</param>
    /// <param name="outward">Where the surface faces there.</param>
    /// <param name="limbs">For each of them the muscles of its limb, as they are described on the left; none for hair, through which nothing is seen.</param>
    public MuscleMasks(Mesh surface, Vector3[] atRest, Vector3[] outward, Part[][] limbs)
    {
        (finer, muscles) = (new(surface, LongestSide), [.. limbs.Distinct().SelectMany(limb => limb).Distinct()]);
        (this.surface, this.limbs, atRest, outward) = (finer.Mesh, limbs = finer.Nearest(limbs), finer.Between(atRest), finer.Between(outward));
        places = SideBySide.Each(atRest.Length, v => atRest[v].X < 0
            ? Outside(atRest[v] with { X = -atRest[v].X }, outward[v] with { X = -outward[v].X }, limbs[v])
            : Outside(atRest[v], outward[v], limbs[v]));
    }

    /// <summary>It has no triangles where the muscle lies under other muscles or under another garment.</summary>
    public Mesh Cut(Part muscle, bool isOnlyRight)
    {
        // Heads that share an edge are equally near over a wide strip beside it: it belongs to one of them, or bare skin would part them.
        var turn = Array.IndexOf(muscles, muscle);
        (Part Muscle, float Gap)[] rivals = [.. muscles.Index().Where(other => other.Index != turn && other.Item.Shape.Bounds.Touches(muscle.Shape.Bounds.Grown(Deepest)))
            .Select(other => (other.Item, other.Index < turn ? Gap : -Gap))];
        // The hand hangs beside the thigh, whose muscles don't show on it.
        var own = limbs.Distinct().Where(limb => limb.Contains(muscle)).ToHashSet();
        var leads = SideBySide.Each(places.Length, v => (isOnlyRight && surface.Positions[v].X > 0) || !own.Contains(limbs[v]) ? -Deepest : Lead(muscle, rivals, places[v]));
        if (leads.Max() <= 0) return new Mesh { Fibrous = true };
        leads = finer.Evened(Array.ConvertAll(leads, lead => Math.Clamp(lead, -Edge, Edge)), Around);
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
        var film = new Mesh
        {
            Positions = [.. Between(surface.Positions).Zip(normals, (place, normal) => place + normal * Lift)],
            Normals = normals,
            Textures = Array.ConvertAll(Between(places), place => muscle.Shape.FibreAt(place) is { } fibre ? new Vector2(fibre.Across, fibre.Along) : default),
            Openness = [.. normals.Select(_ => 1f)],
            Triangles = [.. triangles],
            Fibrous = true,
        };
        film.Triangles = Crumbs.Swept(film, Smallest);
        Fibres.Even(film);
        return film;

        int Corner(int from, int to)
        {
            corners.TryAdd((from, to), from == to ? 0 : leads[from] / (leads[from] - leads[to]), out var index);
            return index;
        }

        Vector3[] Between(Vector3[] values) => [.. corners.Select(corner => Vector3.Lerp(values[corner.Key.From], values[corner.Key.To], corner.Value))];
    }

    /// <summary>The muscles are described on one body, and people differ in size and clothes: of several around a place, the outermost is the one that shows.</summary>
    private static Vector3 Outside(Vector3 place, Vector3 outward, Part[] around)
    {
        for (var step = 0; step < MostSteps; step++)
        {
            var least = Deepest;
            foreach (var muscle in around)
                if (muscle.Shape.Bounds.Away(place) < least) least = MathF.Min(least, muscle.Shape.Distance(place));
            if (least >= Deepest) break;
            if (MathF.Abs(Clear - least) >= Near) place += outward * (Clear - least);
            else if (OuterLayer(place, outward, around) is { } within) place = within;
            else break;
        }

        return place;
    }

    /// <summary>A muscle of the arm, which only hangs beside the trunk, isn't spread out over this place.</summary>
    private static Vector3? OuterLayer(Vector3 place, Vector3 outward, Part[] around)
    {
        for (var way = Clear; way <= Layer; way += Clear)
        {
            var further = place + outward * way;
            if (Array.Exists(around, muscle => muscle.Shape.Bounds.Away(place) == 0 && muscle.Shape.Distance(further) < 0)) return further;
        }

        return null;
    }

    /// <summary>Above zero where the muscle's flesh is the nearest; it passes zero evenly, which gives the mask a smooth edge.</summary>
    private static float Lead(Part muscle, (Part Muscle, float Gap)[] rivals, Vector3 place)
    {
        if (muscle.Shape.Bounds.Away(place) > Deepest) return -Deepest;
        var own = muscle.Shape.Distance(place);
        var lead = Deepest - own;
        if (lead < -Deepest / 2) return lead;
        if (muscle.Shape.FibreAt(place) is { } fibre) lead = MathF.Min(lead, (fibre.Flesh - LeastFlesh) * Deepest);
        foreach (var (rival, gap) in rivals)
            if (rival.Shape.Bounds.Away(place) < MathF.Max(own + lead, 0) + Gap) lead = MathF.Min(lead, rival.Shape.Distance(place) - own - gap);
        return lead;
    }
}
