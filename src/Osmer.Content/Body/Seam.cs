using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>
/// Lets pieces of one surface, each made by itself, meet without a line: along their common border both have the same places, normals and colours.
/// </summary>
public static class Seam
{
    private const int Steps = 4;

    /// <summary>How far around a place the surface is felt for its normal, in millimetres: alike for pieces with fine and coarse cells, but never more than a cell.</summary>
    private const float Feeler = 0.7f;

    /// <summary>No vertex is moved farther than this to reach the border.</summary>
    private const float Farthest = 1.5f;

    /// <summary>The border turns where its directions differ by more than 25 degrees.</summary>
    private const float StraightOn = 0.9f;

    /// <summary>How far the simplified edge may miss the border, in millimetres, and how much its normals and colours may differ from those there.</summary>
    private const float MostSag = 0.1f, MostTurn = 0.04f, MostTint = 0.01f;

    /// <summary>So many times as much is enough for cloth and the small figure.</summary>
    private const float Elsewhere = 4;

    /// <summary>The edge goes on so far, and so deep, below the piece beside it: no light shows through what is left between them.</summary>
    private const float Reach = 0.3f, Depth = 0.3f;

    /// <summary>Edges that face this way dive. Where that is in doubt both do.</summary>
    private static readonly Vector3 Tucked = Vector3.Normalize(new Vector3(0.3f, 0.8f, 0.5f));
    private const float Doubt = 0.7f;

    /// <summary>The size of cells, in millimetres, for which hollows are shaded at the edge. Over so many millimetres it turns into the piece's own.</summary>
    private const float ShadeCell = 3.5f, ShadeTurn = 14;

    /// <summary>A vertex that the border passes within this share of an edge is moved onto it: the cut would leave slivers there, which turn over.</summary>
    private const float Close = 0.2f;

    public static float FeelerOf(Part part) => MathF.Min(Feeler, part.Cell);

    public static (Vector3 Place, Vector3 Normal) OntoSurface(Shape shape, Vector3 start, float feeler) => Mesher.OntoSurface(shape, start, feeler / Mesher.Felt, 0.01f);

    /// <summary>Around the border coarse pieces get as true as the edge will be; else that would stand out of them.</summary>
    public static void Approach(Mesh mesh, Shape[] shapes, Part part, float cell)
    {
        var feeler = FeelerOf(part);
        Parallel.For(0, mesh.Positions.Length, v =>
        {
            if (MathF.Abs(part.Region!.Distance(mesh.Positions[v])) < 2 * cell)
                (mesh.Positions[v], mesh.Normals[v]) = OntoSurface(shapes[v], mesh.Positions[v], feeler);
        });
    }

    /// <summary>Draws the vertices beside the border onto it, before the surface is cut there.</summary>
    public static void Draw(Mesh mesh, Shape[] shapes, Part part)
    {
        var sides = SideBySide.Each(mesh.Positions.Length, v => part.Region!.Distance(mesh.Positions[v]));
        var beside = new HashSet<int>();
        for (var i = 0; i < mesh.Triangles.Length; i++)
        {
            var (a, b) = (mesh.Triangles[i], mesh.Triangles[i % 3 == 2 ? i - 2 : i + 1]);
            if (sides[a] * sides[b] < 0 && sides[a] / (sides[a] - sides[b]) is var share and (< Close or > 1 - Close)) beside.Add(share < Close ? a : b);
        }
        Lay(mesh, shapes, part, beside);
    }

    /// <summary>Lays the cut edge exactly where surface and border meet, and tells where it turns. Pieces with two sides also meet their mirror image.</summary>
    public static HashSet<int> Lay(Mesh mesh, Shape[] shapes, Part part)
    {
        var rim = mesh.Rim();
        Lay(mesh, shapes, part, rim.Select(edge => edge.From).ToHashSet());
        return [.. rim.Select(edge => Turn(mesh, shapes, part, edge.From, edge.To)).OfType<int>()];
    }

    /// <summary>Where the border turns between two vertices, the nearer one goes into the corner: a third piece may meet the others there.</summary>
    private static int? Turn(Mesh mesh, Shape[] shapes, Part part, int a, int b)
    {
        Vector3 atA = mesh.Positions[a], atB = mesh.Positions[b], acrossA = Across(part.Region!, atA, mesh.Normals[a]), acrossB = Across(part.Region!, atB, mesh.Normals[b]);
        if (Vector3.Dot(Unit(acrossA), Unit(acrossB)) > StraightOn) return null;
        var along = Vector3.Cross(mesh.Normals[a], Unit(acrossA));
        var corner = atA + along * (Vector3.Dot(atB - atA, acrossB) / Vector3.Dot(along, acrossB));
        var nearer = Vector3.Distance(corner, atA) < Vector3.Distance(corner, atB) ? a : b;
        if (!(Vector3.Distance(corner, mesh.Positions[nearer]) < Farthest)) return null;
        var (place, normal) = OntoSurface(shapes[nearer], corner, FeelerOf(part));
        if (part.Sides && MathF.Abs(place.X) < 0.05f) (place.X, normal.X) = (0, 0);
        (mesh.Positions[nearer], mesh.Normals[nearer]) = (place, Unit(normal));
        return nearer;
    }

    /// <summary>The way along the surface that leads out of a piece.</summary>
    private static Vector3 Across(Shape region, Vector3 place, Vector3 normal)
    {
        var slope = Mesher.Slope(region, place, 0.1f).Slope;
        return slope - normal * Vector3.Dot(slope, normal);
    }

    private static void Lay(Mesh mesh, Shape[] shapes, Part part, HashSet<int> vertices)
    {
        var feeler = FeelerOf(part);
        Parallel.ForEach(vertices, v =>
        {
            var (place, normal) = Meeting(shapes[v], part.Region!, mesh.Positions[v], feeler);
            if (part.Sides && MathF.Abs(place.X) < 0.05f) (place.X, normal.X) = (0, 0);
            (mesh.Positions[v], mesh.Normals[v]) = (place, Unit(normal));
        });
    }

    /// <summary>The vertices of the edge that must stay, so that all others may go. Its corners do.</summary>
    public static HashSet<int> Needed(Mesh mesh, bool isSkin, IReadOnlySet<int> corners)
    {
        var share = isSkin ? 1 : Elsewhere;
        var needed = new HashSet<int>(corners);
        var next = new Dictionary<int, int>();
        foreach (var (from, to) in mesh.Rim()) next.TryAdd(from, to);
        while (next.Count > 0)
        {
            List<int> way = [next.Keys.First()];
            while (next.Remove(way[^1], out var to)) way.Add(to);
            for (var from = 0; from < way.Count - 1;)
            {
                needed.Add(way[from]);
                var to = from + 1;
                while (to + 1 < way.Count && IsStraight(mesh, way, from, to + 1, share)) to++;
                from = to;
            }
            needed.Add(way[^1]);
        }
        return needed;
    }

    /// <summary>The size of cells for which hollows are shaded so far from the border.</summary>
    public static float CellForShade(float distance, float cell) => float.Lerp(ShadeCell, cell, Math.Clamp(-distance / ShadeTurn, 0, 1));

    /// <summary>Lets the edge go on a little and dive below the piece beside it. Of two that meet one does, and none where a piece meets its mirror image.</summary>
    public static void Tuck(Mesh mesh)
    {
        var edges = new List<(int From, int To)>();
        var outward = new Dictionary<int, Vector3>();
        foreach (var (a, b) in mesh.Rim())
        {
            var across = Vector3.Cross(mesh.Positions[b] - mesh.Positions[a], mesh.Normals[a]);
            if ((mesh.Positions[a].X == 0 && mesh.Positions[b].X == 0) || Vector3.Dot(Unit(across), Tucked) < -Doubt) continue;
            edges.Add((a, b));
            foreach (var v in (ReadOnlySpan<int>)[a, b]) outward[v] = outward.GetValueOrDefault(v) + across;
        }
        int[] rim = [.. outward.Keys];
        var below = rim.Index().ToDictionary(row => row.Item, row => mesh.Positions.Length + row.Index);
        mesh.Positions = [.. mesh.Positions, .. rim.Select(v => mesh.Positions[v] + Reach * Unit(outward[v]) - Depth * mesh.Normals[v])];
        mesh.Normals = [.. mesh.Normals, .. rim.Select(v => mesh.Normals[v])];
        mesh.Colours = [.. mesh.Colours, .. rim.Select(v => mesh.Colours[v])];
        mesh.Openness = [.. mesh.Openness, .. rim.Select(v => mesh.Openness[v])];
        mesh.Triangles = [.. mesh.Triangles, .. edges.SelectMany(edge => (int[])[edge.To, edge.From, below[edge.From], edge.To, below[edge.From], below[edge.To]])];
    }

    private static (Vector3 Place, Vector3 Normal) Meeting(Shape shape, Shape region, Vector3 start, float feeler)
    {
        var (place, normal) = OntoSurface(shape, start, feeler);
        for (var step = 0; step < Steps; step++)
        {
            var across = Across(region, place, normal);
            // Where the border runs along the surface there is no one place.
            if (across.LengthSquared() < 0.05f) break;
            place -= across * (region.Distance(place) / across.LengthSquared());
            (place, normal) = OntoSurface(shape, place, feeler);
        }
        return Vector3.Distance(place, start) < Farthest ? (place, normal) : OntoSurface(shape, start, feeler);
    }

    private static bool IsStraight(Mesh mesh, List<int> way, int from, int to, float most)
    {
        int a = way[from], b = way[to];
        var along = mesh.Positions[b] - mesh.Positions[a];
        if (along.LengthSquared() < 1e-6f) return false;
        for (var i = from + 1; i < to; i++)
        {
            var v = way[i];
            var at = Math.Clamp(Vector3.Dot(mesh.Positions[v] - mesh.Positions[a], along) / along.LengthSquared(), 0, 1);
            if (!IsBetween(mesh.Positions, MostSag) || !IsBetween(mesh.Normals, MostTurn) || !IsBetween(mesh.Colours, MostTint)) return false;

            bool IsBetween(Vector3[] values, float apart) => Vector3.Distance(values[v], Vector3.Lerp(values[a], values[b], at)) <= apart * most;
        }
        return true;
    }

    private static Vector3 Unit(Vector3 v) => v.LengthSquared() > 0 ? Vector3.Normalize(v) : v;
}
