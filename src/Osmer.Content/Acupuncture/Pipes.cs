/*
 * Collects rings of points in shared lists and joins each ring to the one before it with
 * triangles. Pipes and balls are both stacks of such rings, and each stack opens with an unjoined
 * one, so that it doesn't hang on to the shape added before. The adding methods return the same
 * object for chaining, and ToMesh copies the lists, so more can be added afterwards.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>Makes one mesh of round pipes and balls in one colour.</summary>
internal sealed class Pipes(Vector3 colour, int sides = 6)
{
    private readonly List<Vector3> positions = [];
    private readonly List<Vector3> normals = [];
    private readonly List<int> triangles = [];

    /// <summary>Its ends close in a point.</summary>
    public Pipes Add(IReadOnlyList<Vector3> way, float radius)
    {
        // Lies along no axis, so a pipe along one still leaves something to turn square to it.
        // Carried from ring to ring, it keeps the pipe from twisting.
        var across = Vector3.Normalize(new Vector3(0.31f, 0.53f, 0.79f));
        for (var i = 0; i < way.Count; i++)
        {
            // The mean of the steps before and after. The slight extra weight keeps a way that
            // turns straight back from adding up to zero, which can't be normalized: X - 1.01 X
            // still points somewhere. Each place needs a neighbour that differs from it.
            var along = Vector3.Normalize(Towards(way, i - 1, i) + Towards(way, i, i + 1) * 1.01f);
            across = Vector3.Normalize(across - along * Vector3.Dot(across, along));
            // A ring without width, one radius before the start, makes the tip; the pipe is thus
            // longer than its way by a radius at both ends.
            if (i == 0) AddRing(way[i] - along * radius, along, across, 0, -1, false);
            AddRing(way[i], along, across, radius, 0, true);
            if (i == way.Count - 1) AddRing(way[i] + along * radius, along, across, 0, 1, true);
        }
        return this;
    }

    public Pipes AddBall(Vector3 centre, float radius)
    {
        // Six sides give 4 steps of 45 degrees, so five rings from the bottom to the top.
        var rings = sides * 2 / 3;
        for (var ring = 0; ring <= rings; ring++)
        {
            var (wide, high) = MathF.SinCos(MathF.PI * ring / rings);
            AddRing(centre - Vector3.UnitY * high * radius, Vector3.UnitY, Vector3.UnitX, wide * radius, -high, ring > 0);
        }
        return this;
    }

    /// <summary>What lies in the middle is there only once.</summary>
    public Pipes AddOnBothSides(IEnumerable<List<Vector3>> branches, float radius)
    {
        foreach (var branch in branches)
        {
            Add(branch, radius);
            // The places are mirrored, not the triangles, so both sides wind alike.
            if (branch.Exists(point => point.X > 2)) Add(branch.ConvertAll(point => point with { X = -point.X }), radius);
        }
        return this;
    }

    public Mesh ToMesh() => Plain(positions, normals, triangles, colour);

    /// <summary>A smooth way through some places; a radius this large only tells the curve to take its widest steps.</summary>
    public static List<Vector3> Through(IEnumerable<Vector3> stations) =>
        Curve.Through([.. stations.Select(point => new[] { point.X, point.Y, point.Z, 12 })]).ConvertAll(Curve.Point);

    public static Mesh Plain(List<Vector3> positions, List<Vector3> normals, List<int> triangles, Vector3 colour) => new()
    {
        Positions = [.. positions],
        Normals = [.. normals],
        Colours = [.. positions.Select(_ => colour)],
        Openness = [.. positions.Select(_ => 1f)],
        Textures = new Vector2[positions.Count],
        Triangles = [.. triangles],
    };

    private static Vector3 Towards(IReadOnlyList<Vector3> way, int from, int to) =>
        from < 0 || to >= way.Count || way[to] == way[from] ? Vector3.Zero : Vector3.Normalize(way[to] - way[from]);

    /// <summary>The lean is how much of the normals points along the pipe.</summary>
    private void AddRing(Vector3 centre, Vector3 along, Vector3 across, float radius, float lean, bool isJoined)
    {
        var first = positions.Count;
        for (var i = 0; i < sides; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / sides);
            var outward = across * cos + Vector3.Cross(along, across) * sin;
            positions.Add(centre + outward * radius);
            normals.Add(outward * MathF.Sqrt(MathF.Max(0, 1 - lean * lean)) + along * lean);
            // The last side wraps round to the first: in a second ring of six, i = 5 gives here 11
            // and next 6, hence the triangles 5, 0, 6 and 5, 6, 11.
            int here = first + i, next = first + (i + 1) % sides;
            if (isJoined) triangles.AddRange([here - sides, next - sides, next, here - sides, next, here]);
        }
    }
}
