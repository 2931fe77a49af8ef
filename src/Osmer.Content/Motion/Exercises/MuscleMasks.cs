using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Knows which muscle lies under each spot of a surface, and cuts out a film of it for one muscle.</summary>
public sealed class MuscleMasks
{
    /// <summary>Millimetres: how far a film floats above the surface.</summary>
    internal const float Lift = 1.8f;

    /// <summary>How deep a muscle may lie, and by how much the one described first wins where two are equally near.</summary>
    private const float Deepest = 42, Gap = 0.5f;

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
    internal const float LongestSide = 9;

    /// <summary>
    /// Muscles that interlock, as serratus anterior and external oblique do, would show torn edges: each is evened out over what lies so many millimetres around.
    /// Further than <see cref="Edge"/> from its border it counts as being right inside or outside.
    /// </summary>
    private const float Around = 20, Edge = 8;

    /// <summary>The same for several muscles together, whose tendons leave broader gaps. So far into them it matters which one is the nearest.</summary>
    private const float AroundAll = 30, Gaping = 24;

    /// <summary>
    /// Muscles shine through where most of what lies so many millimetres around does: no torn borders. Where this share of it does, they have their full colour,
    /// at the border this much of it: a sharp outline would look like a patch sewn on.
    /// </summary>
    private const float AroundBorder = 32, Full = 0.75f, Faint = 0.2f;

    private readonly FinerSurface finer;
    private readonly Mesh surface;
    private readonly Vector3[] places, colours;
    private readonly Part[][] limbs;
    private readonly Part[] muscles;
    private readonly int[] garments;

    /// <summary>Where the pictures of cloth and skin have seams, vertices lie twice: for each the first of them. Or films would fall into pieces there.</summary>
    private readonly int[] welded;

    /// <param name="surface">Skin and clothes.</param>
    /// <param name="atRest">Where its vertices lie on the body at rest.</param>
    /// <param name="outward">Where the surface faces there.</param>
    /// <param name="limbs">For each of them the muscles of its limb, as they are described on the left; none for hair, through which nothing is seen.</param>
    /// <param name="garments">The number of the garment that each vertex belongs to, from 0.</param>
    public MuscleMasks(Mesh surface, Vector3[] atRest, Vector3[] outward, Part[][] limbs, int[] garments)
    {
        (finer, muscles) = (new(surface, LongestSide), [.. limbs.Distinct().SelectMany(limb => limb).Distinct()]);
        (this.surface, this.limbs, this.garments, atRest, outward) = (finer.Mesh, limbs = finer.Nearest(limbs), finer.Nearest(garments), finer.Between(atRest), finer.Between(outward));
        colours = finer.Between(surface.Colours);
        var first = new Dictionary<(Vector3 Place, int Garment), int>();
        welded = [.. this.surface.Positions.Select((place, v) => first.TryAdd((place, this.garments[v]), v) ? v : first[(place, this.garments[v])])];
        places = SideBySide.Each(atRest.Length, v => atRest[v].X < 0
            ? Outside(atRest[v] with { X = -atRest[v].X }, outward[v] with { X = -outward[v].X }, limbs[v])
            : Outside(atRest[v], outward[v], limbs[v]));
    }

    /// <summary>
    /// A film has no triangles where its muscle lies under other muscles or under another garment.
    /// Where it meets those that shine through beside it, or only tendons part them, one goes on to the next: dark slits between them would look like tears.
    /// </summary>
    /// <returns>For each muscle its films on all garments, one behind the other, in the colours of what lies below. Their openness tells how much of the muscle is seen.</returns>
    public List<Mesh> Cut(List<MaskedMuscle> films)
    {
        var leads = films.SelectMany(film => film.Beside.Prepend(film.Muscle)).Distinct().ToDictionary(muscle => muscle, Leads);
        var (near, far) = (Evened(Edge), Evened(Gaping));
        return [.. films.SelectMany(film =>
        {
            var together = film.Beside.Aggregate(Clamped(leads[film.Muscle], Edge), (most, muscle) => [.. most.Zip(Clamped(leads[muscle], Edge), MathF.Max)]);
            var (own, all) = (near[film.Muscle], finer.Evened(together, AroundAll));
            var shown = finer.Evened(SideBySide.Each(places.Length, v => MathF.Max(own[v], all[v]) > 0 && !(film.IsOnlyRight && surface.Positions[v].X >= 0) ? 1f : -1f), AroundBorder);
            var ahead = SideBySide.Each(places.Length, v => film.Beside.Aggregate(Deepest, (least, other) => MathF.Min(least, far[film.Muscle][v] - far[other][v] + Gap)));
            return Parted(shown, ahead);
        })];

        Dictionary<Part, float[]> Evened(float edge) => leads.ToDictionary(muscle => muscle.Key, muscle => finer.Evened(Clamped(muscle.Value, edge), Around));

        static float[] Clamped(float[] leads, float edge) => Array.ConvertAll(leads, lead => Math.Clamp(lead, -edge, edge));
    }

    /// <summary>By how much a muscle is the nearest at each place.</summary>
    private float[] Leads(Part muscle)
    {
        // Heads that share an edge are equally near over a wide strip beside it: it belongs to one of them, or bare skin would part them.
        var turn = Array.IndexOf(muscles, muscle);
        (Part Muscle, float Gap)[] rivals = [.. muscles.Index().Where(other => other.Index != turn && other.Item.Shape.Bounds.Touches(muscle.Shape.Bounds.Grown(Deepest)))
            .Select(other => (other.Item, other.Index < turn ? Gap : -Gap))];
        // The hand hangs beside the thigh, whose muscles don't show on it.
        var own = limbs.Distinct().Where(limb => limb.Contains(muscle)).ToHashSet();
        return SideBySide.Each(places.Length, v => own.Contains(limbs[v]) ? Lead(muscle, rivals, places[v]) : -Deepest);
    }

    /// <summary>The film of a muscle, one mesh for each garment.</summary>
    /// <param name="shown">Above zero where muscles shine through.</param>
    /// <param name="ahead">Above zero where it is this one.</param>
    private IEnumerable<Mesh> Parted(float[] shown, float[] ahead)
    {
        float[] leads = [.. shown.Zip(ahead, MathF.Min)];
        var corners = new OrderedDictionary<(int From, int To), float>();
        var triangles = new List<int>();
        foreach (var triangle in surface.Triangles.Chunk(3))
        {
            var outline = new List<int>();
            for (var i = 0; i < 3; i++)
            {
                int a = welded[triangle[i]], b = welded[triangle[(i + 1) % 3]];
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
            Textures = new Vector2[normals.Length],
            Colours = Between(colours),
            Openness = [.. corners.Select(corner => Shining(float.Lerp(shown[corner.Key.From], shown[corner.Key.To], corner.Value)))],
            Triangles = [.. triangles],
        };
        film.Triangles = Crumbs.Swept(film, Smallest);
        int[] wearing = [.. corners.Select(corner => garments[corner.Key.From])];
        return Enumerable.Range(0, garments.Max() + 1).Select(garment =>
        {
            var part = film.With(film.Positions, film.Normals);
            part.Triangles = [.. film.Triangles.Chunk(3).Where(triangle => wearing[triangle[0]] == garment).SelectMany(triangle => triangle)];
            return part.InDrawingOrder();
        });

        int Corner(int from, int to)
        {
            // Two muscles part at the same place, or slits would open between them.
            var values = shown[from] > 0 && shown[to] > 0 ? ahead : leads;
            corners.TryAdd((from, to), from == to ? 0 : values[from] / (values[from] - values[to]), out var index);
            return index;
        }

        Vector3[] Between(Vector3[] values) => [.. corners.Select(corner => Vector3.Lerp(values[corner.Key.From], values[corner.Key.To], corner.Value))];
    }

    private static float Shining(float shown)
    {
        var share = Math.Clamp(shown / (2 * Full - 1), 0, 1);
        return float.Lerp(Faint, 1, share * share * (3 - 2 * share));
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
