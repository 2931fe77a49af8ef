/*
 * Thins the edges of the meshes to scattered points and sorts these into boxed clusters, so that a
 * search can pass over whole clusters. The distance found is that to the nearest kept point.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>The bones of one joint as points on their surface, which tell a distance far sooner than their shapes do.</summary>
public sealed class BoneCloud
{
    private const float Spacing = 3, ClusterSize = 30;

    private readonly (Bounds Box, Vector3[] Points)[] clusters;

    public BoneCloud(IEnumerable<Mesh> bones)
    {
        // Rounding puts points into cubes, of which each keeps its first point: 3 and 4 both round
        // to cube 1, 5 to cube 2.
        clusters = [.. bones.SelectMany(Points).DistinctBy(point => Vector3.Round(point / Spacing)).GroupBy(point => Vector3.Round(point / ClusterSize))
            .Select(cluster => (cluster.Aggregate(Bounds.Empty, (box, point) => box.With(point)), cluster.ToArray()))];
        Box = clusters.Aggregate(Bounds.Empty, (box, cluster) => box.With(cluster.Box));
    }

    public Bounds Box { get; }

    public float Distance(Vector3 place)
    {
        var least = float.MaxValue;
        // One real point of each cluster gives an upper bound, so the next loop can skip boxes
        // that lie no nearer.
        foreach (var (_, points) in clusters) least = MathF.Min(least, Vector3.DistanceSquared(place, points[0]));
        var reach = MathF.Sqrt(least);
        foreach (var (box, points) in clusters)
        {
            if (box.Away(place) >= reach) continue;
            foreach (var point in points) least = MathF.Min(least, Vector3.DistanceSquared(place, point));
            reach = MathF.Sqrt(least);
        }

        return reach;
    }

    /// <summary>The triangles of a shaft are long, so their edges are filled in.</summary>
    private static IEnumerable<Vector3> Points(Mesh mesh)
    {
        for (var i = 0; i < mesh.Triangles.Length; i++)
        {
            Vector3 from = mesh.Positions[mesh.Triangles[i]], to = mesh.Positions[mesh.Triangles[i % 3 == 2 ? i - 2 : i + 1]];
            // An edge of 10 gets 4 points, 2.5 apart; its end is left to the next edge.
            var count = (int)(Vector3.Distance(from, to) / Spacing) + 1;
            for (var step = 0; step < count; step++) yield return Vector3.Lerp(from, to, (float)step / count);
        }
    }
}
