/*
 * Cuts the surface inside a zone out of a mesh. The constructor does all the work: triangles near
 * the zone go to Add, which halves them along the border, and then to Clip, which keeps what lies
 * inside and gathers border, area and normals. Raised and Border only read the result and lift it
 * along the normals.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>The surface of a zone, cut out of a finished mesh and raised above it.</summary>
public sealed class Patch
{
    /// <summary>The border has about so many corners across the zone, within these lengths in millimetres.</summary>
    private const float Corners = 24, FinestEdge = 1, CoarsestEdge = 2.5f;

    /// <summary>
    /// Compared by value, so corners with equal point and normal become one, while a point with two
    /// normals stays two corners.
    /// </summary>
    private readonly record struct Corner(Vector3 Point, Vector3 Normal)
    {
        public Corner Towards(Corner other, float share) => new(Vector3.Lerp(Point, other.Point, share), Vector3.Lerp(Normal, other.Normal, share));
    }

    /// <summary>
    /// Each corner's number is its place in the order of adding. Raised lists the keys in that
    /// order, so nothing may ever be removed.
    /// </summary>
    private readonly Dictionary<Corner, int> corners = [];
    private readonly List<int> triangles = [];
    private readonly List<(Corner From, Corner To)> border = [];
    private readonly float edge;

    public Patch(Mesh mesh, Zone zone)
    {
        var bounds = zone.Bounds;
        // A zone 48 mm across gets edges of 2 mm; one of 12 mm would get 0.5 and is held at 1, one
        // of 120 mm would get 5 and is held at 2.5.
        edge = Math.Clamp(bounds.Size.Length() / Corners, FinestEdge, CoarsestEdge);
        for (var t = 0; t < mesh.Triangles.Length; t += 3)
        {
            Corner a = At(t), b = At(t + 1), c = At(t + 2);
            if (bounds.Touches(Bounds.Empty.With(a.Point).With(b.Point).With(c.Point))) Add(zone, a, b, c);
        }

        Corner At(int corner) => new(mesh.Positions[mesh.Triangles[corner]], mesh.Normals[mesh.Triangles[corner]]);
    }

    /// <summary>In square millimetres.</summary>
    public float Size { get; private set; }

    /// <summary>The mean of its normals: short where the patch wraps around its part.</summary>
    public Vector3 Facing => Size > 0 ? Sum / Size : default;

    private Vector3 Sum { get; set; }

    public Mesh Raised(float height) => new()
    {
        Positions = [.. corners.Keys.Select(corner => corner.Point + corner.Normal * height)],
        Normals = [.. corners.Keys.Select(corner => Vector3.Normalize(corner.Normal))],
        Triangles = [.. triangles],
    };

    /// <summary>The pieces of its border, in no order.</summary>
    public List<(Vector3 From, Vector3 To)> Border(float height) =>
        border.ConvertAll(piece => (piece.From.Point + piece.From.Normal * height, piece.To.Point + piece.To.Normal * height));

    /// <summary>Triangles are halved only where the border may pass.</summary>
    private void Add(Zone zone, Corner a, Corner b, Corner c)
    {
        float ab = Vector3.Distance(a.Point, b.Point), bc = Vector3.Distance(b.Point, c.Point), ca = Vector3.Distance(c.Point, a.Point);
        // Turns the triangle until ab is its longest side. The corners are rotated, not swapped,
        // so it still faces the same way. With sides 3, 5 and 4, b, c, a become the new a, b, c.
        if (ab < bc || ab < ca) (a, b, c, ab) = bc >= ca ? (b, c, a, bc) : (c, a, b, ca);
        var middle = a.Towards(b, 0.5f);
        // A ball of this radius around the middle holds all three corners.
        var radius = MathF.Max(ab / 2, Vector3.Distance(middle.Point, c.Point));
        if (zone.Near(middle.Point, radius) is not { } near) return;
        // Farther from the border than the ball and a margin, the triangle lies wholly on one side
        // and can stay large: with radius 10 it is halved only if the middle is less than 13 away.
        if (ab > edge && MathF.Abs(near.Distance(middle.Point, middle.Normal)) < radius * 1.3f)
        {
            Add(near, a, middle, c);
            Add(near, middle, b, c);
        }
        else
        {
            Clip(near, [a, b, c]);
        }
    }

    private void Clip(Zone zone, Corner[] whole)
    {
        var sides = Array.ConvertAll(whole, corner => zone.Distance(corner.Point, corner.Normal));
        var kept = new List<Corner>(4);
        var leaving = -1;
        // Walks round the sides and keeps corners at distance 0 or less, adding a point wherever
        // the sign changes. Distances -1, 1, 1 keep the first corner and the middles of its two
        // sides. The divisor cannot be 0, as just one of the two distances is above 0.
        for (var from = 0; from < 3; from++)
        {
            var to = (from + 1) % 3;
            if (sides[from] <= 0) kept.Add(whole[from]);
            if (sides[from] <= 0 == sides[to] <= 0) continue;
            if (sides[from] <= 0) leaving = kept.Count;
            kept.Add(whole[from].Towards(whole[to], sides[from] / (sides[from] - sides[to])));
        }
        // The border runs from where the outline leaves the zone to the next kept point, which may
        // be the first one again. Triangles wholly inside or outside have none.
        if (leaving >= 0) border.Add((kept[leaving], kept[(leaving + 1) % kept.Count]));
        // A fan from the first point: three points give one triangle, four give two, none give
        // nothing.
        for (var i = 2; i < kept.Count; i++)
        {
            triangles.AddRange([Number(kept[0]), Number(kept[i - 1]), Number(kept[i])]);
            var size = Vector3.Cross(kept[i - 1].Point - kept[0].Point, kept[i].Point - kept[0].Point).Length() / 2;
            Size += size;
            Sum += kept[0].Normal * size;
        }
    }

    private int Number(Corner corner) => corners.TryGetValue(corner, out var number) ? number : corners[corner] = corners.Count;
}
