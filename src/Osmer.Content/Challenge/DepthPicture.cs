using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Challenge;

/// <summary>A coarse picture of a view that knows in each cell all the parts that lie there, and how near each one is.</summary>
public sealed class DepthPicture
{
    /// <summary>The side of a cell in the world: about three pixels of a phone.</summary>
    private const float Cell = 0.008f;

    /// <summary>Parts that touch don't cover each other: so many cells one must be nearer.</summary>
    private const float Touching = 0.1f;

    /// <summary>A part of which so much is seen needs nothing taken away.</summary>
    private const float Plain = 0.6f;

    /// <summary>What covers less of a part than this may stay.</summary>
    private const float Grazing = 0.12f;

    private readonly Dictionary<string, Dictionary<(int X, int Y), float>> byPart;
    private readonly ILookup<(int X, int Y), (string Part, float Nearness)> byCell;

    /// <param name="parts">What the view shows.</param>
    /// <param name="turn">How its camera turns the body.</param>
    /// <param name="scale">How its camera enlarges the body.</param>
    public DepthPicture(IEnumerable<(string Name, Mesh Mesh)> parts, Quaternion turn, float scale)
    {
        // The world counts x the other way round, and in metres.
        var toCells = Matrix4x4.CreateScale(new Vector3(-1, 1, 1) * (scale / 1000 / Cell)) * Matrix4x4.CreateFromQuaternion(turn);
        byPart = SideBySide.Select(parts, part => (part.Name, Cells: Draw(part.Mesh, toCells))).ToDictionary();
        byCell = byPart.SelectMany(part => part.Value, (part, cell) => (Part: part.Key, Cell: cell))
            .ToLookup(entry => entry.Cell.Key, entry => (entry.Part, entry.Cell.Value));
    }

    /// <summary>Looks at a part; where too little of it is seen, takes away those over it that may go.</summary>
    public Sighting LookAt(string part, Func<string, bool> mayGo)
    {
        List<List<string>> cells = [.. byPart[part].Select(cell =>
            byCell[cell.Key].Where(other => other.Nearness > cell.Value + Touching).Select(other => other.Part).ToList())];
        var asItIs = Without([]);
        return asItIs.Share >= Plain ? asItIs : Without([.. from cover in cells.SelectMany(covers => covers).CountBy(name => name)
                                                            where cover.Value > cells.Count * Grazing && mayGo(cover.Key)
                                                            select cover.Key]);

        Sighting Without(List<string> hidden)
        {
            var seen = cells.Count(covers => covers.TrueForAll(hidden.Contains));
            return new(seen, (float)seen / Math.Max(cells.Count, 1), [.. hidden.Order(StringComparer.Ordinal)]);
        }
    }

    private static Dictionary<(int X, int Y), float> Draw(Mesh mesh, Matrix4x4 toCells)
    {
        var cells = new Dictionary<(int X, int Y), float>();
        var points = Array.ConvertAll(mesh.Positions, point => Vector3.Transform(point, toCells));
        for (var t = 0; t < mesh.Triangles.Length; t += 3) Draw(points[mesh.Triangles[t]], points[mesh.Triangles[t + 1]], points[mesh.Triangles[t + 2]], cells);
        return cells;
    }

    private static void Draw(Vector3 a, Vector3 b, Vector3 c, Dictionary<(int X, int Y), float> cells)
    {
        var (low, high, whole) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)), Area(a, b, c));
        if (whole == 0) return;
        for (var x = (int)MathF.Ceiling(low.X); x <= high.X; x++)
        {
            for (var y = (int)MathF.Ceiling(low.Y); y <= high.Y; y++)
            {
                var point = new Vector3(x, y, 0);
                var weights = new Vector3(Area(point, b, c), Area(a, point, c), Area(a, b, point)) / whole;
                if (weights.X < 0 || weights.Y < 0 || weights.Z < 0) continue;
                cells[(x, y)] = MathF.Max(Vector3.Dot(weights, new(a.Z, b.Z, c.Z)), cells.GetValueOrDefault((x, y), float.MinValue));
            }
        }
    }

    private static float Area(Vector3 a, Vector3 b, Vector3 c) => Vector3.Cross(b - a, c - a).Z;
}
