using System.Numerics;

namespace Osmer.Engine;

/// <summary>Makes the face that closes a cut, with a rim that tells the solids of a section apart.</summary>
internal sealed class FaceMaker
{
    private const float PicturesPerMetre = 20f;

    /// <summary>Neighbours overlap a little, and faces in one plane would flicker there. So each is lifted by some steps, the smaller the more.</summary>
    private const float Step = 0.00002f, LargestArea = 0.04f;

    /// <summary>Against half the breadth of a face: in a thin nerve a wider rim would reach out of the other side.</summary>
    private const float WidestRim = 0.6f;

    /// <summary>In metres: edges this short aren't divided where flesh passes into tendon.</summary>
    private const float FinestPassage = 0.008f;

    /// <summary>A face whose corners differ less in their green is of one colour.</summary>
    private const int LeastPassage = 8;

    /// <summary>A cut that passes a corner of the solid this closely, in metres, leaves several corners in one place.</summary>
    private const float Hair = 1e-7f;

    private readonly Vector3 normal, across, along;
    private readonly List<Vector2> points = [];
    private readonly List<Vector3> positions = [];
    private readonly List<uint> colours = [];
    private readonly List<int> indices = [];

    private FaceMaker(Vector3 normal)
    {
        this.normal = normal;
        across = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        along = Vector3.Cross(normal, across);
    }

    /// <summary>Nothing is made where the border doesn't close: what was cut there is an open sheet.</summary>
    public static CutFace? Make(List<CutEdge> border, Vector3 normal, CutLook look)
    {
        var maker = new FaceMaker(normal);
        if (Rings.Join(border, maker.positions) is not { Count: > 0 } rings) return null;
        foreach (var position in maker.positions) maker.points.Add(new Vector2(Vector3.Dot(position, maker.across), Vector3.Dot(position, maker.along)));
        maker.indices.AddRange(FlatFiller.Fill([.. maker.points], rings));
        if (maker.indices.Count == 0) return null;
        var around = border.ToLookup(edge => edge.From, edge => edge.Colour);
        var ends = look.HasPaleEnds ? new PaleEnds(look, [.. maker.EdgesOf(rings, around)]) : null;
        maker.colours.AddRange(maker.points.Select(point => (ends?.At(point) ?? look).Inside));
        var closing = maker.ToMesh();
        if (ends is not null && maker.IsPartlyPale()) maker.Divide((a, b) => Vector2.Distance(maker.points[a], maker.points[b]) > FinestPassage, (point, _, _) => ends.At(point).Inside);
        if (look.Bark is { } bark) maker.AddBark(bark, rings, around);
        maker.Lift();
        if (look.RimWidth > 0)
            foreach (var ring in rings) maker.AddRim(ring, look.RimWidth, point => ends?.At(point) ?? look);
        return new CutFace(closing, maker.ToMesh());
    }

    private void Lift()
    {
        var area = 0f;
        for (var i = 0; i < indices.Count; i += 3)
        {
            Vector2 a = points[indices[i]], b = points[indices[i + 1]] - a, c = points[indices[i + 2]] - a;
            area += MathF.Abs(b.X * c.Y - b.Y * c.X) / 2;
        }

        var steps = MathF.Round(MathF.Log2(LargestArea / Math.Clamp(area, 1e-8f, LargestArea)));
        for (var i = 0; i < positions.Count; i++) positions[i] += normal * steps * Step;
    }

    private void AddBark(Bark bark, List<List<int>> rings, ILookup<Vector3, uint> around)
    {
        var front = new Vector2(across.Z, along.Z);
        var pith = rings.Count == 1 ? bark.Pith?.Within(rings[0].ConvertAll(corner => points[corner]), front) : null;
        var depths = pith is { } figure ? new DepthColours(figure.Strokes, figure.Width) : new DepthColours(
            from ring in rings
            from i in Enumerable.Range(0, ring.Count)
            let next = ring[(i + 1) % ring.Count]
            where around[positions[ring[i]]].All(bark.IsUnder)
            select (points[ring[i]], points[next]), bark.Thickness);
        Divide((a, b) => depths.IsDivided(points[a], points[b]), (_, a, b) => MeshCutter.Mix(colours[a], colours[b], 0.5f));
        for (var i = 0; i < points.Count; i++)
        {
            var share = depths.ShareAt(points[i]);
            colours[i] = MeshCutter.Mix(colours[i], bark.Colour, pith is null ? share : 1 - share);
        }
    }

    private IEnumerable<(Vector2 From, Vector2 To, uint Colour)> EdgesOf(List<List<int>> rings, ILookup<Vector3, uint> around) =>
        from ring in rings
        from i in Enumerable.Range(0, ring.Count)
        select (points[ring[i]], points[ring[(i + 1) % ring.Count]], around[positions[ring[i]]].First());

    private bool IsPartlyPale() => colours.Max(Green) - colours.Min(Green) > LeastPassage;

    private static int Green(uint colour) => (int)((colour >> 8) & 255);

    /// <param name="isDivided">Whether the edge between two corners is too long.</param>
    /// <param name="colourOf">The colour of a new point between two corners.</param>
    private void Divide(Func<int, int, bool> isDivided, Func<Vector2, int, int, uint> colourOf)
    {
        var divided = FineFace.Divide(indices, isDivided, (a, b) =>
        {
            positions.Add((positions[a] + positions[b]) / 2);
            points.Add((points[a] + points[b]) / 2);
            colours.Add(colourOf(points[^1], a, b));
            return points.Count - 1;
        });
        indices.Clear();
        indices.AddRange(divided);
    }

    /// <summary>Lays a band along a ring, half a step above the face, that fades from the rim's colour into the face's.</summary>
    private void AddRim(List<int> ring, float rimWidth, Func<Vector2, CutLook> lookAt)
    {
        // Between corners in one place no edge tells the way inwards.
        ring = [.. ring.Where((corner, i) => Vector2.Distance(points[corner], points[ring[(i + 1) % ring.Count]]) > Hair)];
        if (ring.Count < 3) return;
        var first = positions.Count;
        var width = MathF.Min(rimWidth, WidestRim * HalfBreadthOf(ring));
        for (var i = 0; i < ring.Count; i++)
        {
            var corner = points[ring[i]];
            var both = Inwards(points[ring[(i + ring.Count - 1) % ring.Count]], corner) + Inwards(corner, points[ring[(i + 1) % ring.Count]]);
            var look = lookAt(corner);
            Add(ring[i], default, look.Rim);
            // In a sharp corner the band would shoot far into the face.
            Add(ring[i], both * width / MathF.Max(both.LengthSquared() / 2, 0.5f), look.Inside);
            int here = first + 2 * i, next = first + 2 * ((i + 1) % ring.Count);
            indices.AddRange([here, next, next + 1, here, next + 1, here + 1]);
        }
    }

    /// <summary>That of a disc with the same area and border; a hole sets no limit.</summary>
    private float HalfBreadthOf(List<int> ring)
    {
        float area = 0, border = 0;
        for (var i = 0; i < ring.Count; i++)
        {
            Vector2 from = points[ring[i]], to = points[ring[(i + 1) % ring.Count]];
            area += (from.X * to.Y - from.Y * to.X) / 2;
            border += Vector2.Distance(from, to);
        }
        return area > 0 ? 2 * area / border : float.MaxValue;
    }

    private void Add(int corner, Vector2 offset, uint colour)
    {
        positions.Add(positions[corner] + across * offset.X + along * offset.Y + normal * (Step / 2));
        points.Add(points[corner] + offset);
        colours.Add(colour);
    }

    private static Vector2 Inwards(Vector2 from, Vector2 to)
    {
        var way = Vector2.Normalize(to - from);
        return new Vector2(-way.Y, way.X);
    }

    private Mesh ToMesh()
    {
        // Counted from the face's own corner: the card keeps them as short numbers.
        var corner = points.Aggregate(Vector2.Min);
        return new Mesh(
            [.. positions], [.. indices], [.. Enumerable.Repeat(normal, positions.Count)],
            [.. points.Select(point => (point - corner) * PicturesPerMetre)], [.. colours]);
    }
}
