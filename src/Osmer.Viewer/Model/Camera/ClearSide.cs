using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Finds how to turn a body so that least of it lies before some of its parts.</summary>
public static class ClearSide
{
    private const int MostPoints = 40;
    private const float Farthest = 100f;

    /// <summary>What is looked at from the front, and without tilting the body, is known at once; another side must show more.</summary>
    private const float TurnCost = 0.12f, TiltCost = 0.15f;

    /// <summary>A part that points at the viewer is as hard to know as one that lies half covered.</summary>
    private const float EndOnCost = 0.5f;

    private const float MoreCost = 0.1f;

    /// <summary>Of which less than this share is seen, nobody finds.</summary>
    private const float LeastSeen = 0.4f;

    private static readonly float[] Tilts = [0, 0.6f, -0.6f];
    private const int Turns = 12;

    /// <summary>The rotation for the object that carries the models.</summary>
    /// <param name="body">The object that carries them.</param>
    /// <param name="parts">What is to be seen.</param>
    /// <param name="densityOf">How well something hides what lies behind it: 0 for what can be looked through, 1 for flesh.</param>
    /// <param name="usual">A rotation that is kept as long as the parts are seen from there.</param>
    public static Quaternion Find(Transform body, IReadOnlyCollection<Entity> parts, Func<Entity, float> densityOf, Quaternion? usual = null)
    {
        var points = PointsOf(body, parts);
        if (points.Count == 0) return body.Rotation;
        var (own, hits, middle) = (parts.ToHashSet(), new List<RayHit>(), points.Aggregate(Vector3.Add) / points.Count);
        var length = points.Max(point => Vector3.Distance(point, middle));
        if (usual is { } kept && points.Count(point => Coverage(RayFrom(point, kept)) == 0) >= LeastSeen * points.Count) return kept;
        var (best, least) = (body.Rotation, float.PositiveInfinity);
        foreach (var (tilt, turn) in from tilt in Tilts from turn in Enumerable.Range(0, Turns) select (tilt, turn * MathF.Tau / Turns))
        {
            var rotation = RotationOf(tilt, turn);
            var cost = CostUncovered(tilt, turn, ViewerFrom(rotation));
            // A slow computer would feel all the rays to sides that are out of the question by then.
            for (var i = 0; i < points.Count && cost < least; i++) cost += Coverage(RayFrom(points[i], rotation)) / points.Count;
            if (cost < least) (best, least) = (rotation, cost);
        }

        return best;

        float CostUncovered(float tilt, float turn, Vector3 viewer)
        {
            var across = points.Max(point => (point - middle - viewer * Vector3.Dot(point - middle, viewer)).Length());
            return EndOnCost * (1 - across / length) + TurnCost * (1 - MathF.Cos(turn)) + TiltCost * MathF.Abs(tilt);
        }

        Ray RayFrom(Vector3 point, Quaternion rotation) => new(body.ToWorld(point), body.DirectionToWorld(ViewerFrom(rotation)));

        // Whatever lies before it hides it; how much that is counts less.
        float Coverage(Ray ray)
        {
            body.Entity.World.Rays.CastAll(ray, hits, Farthest, BodyHits.Layers);
            var density = hits.Where(hit => hit.Entity.Tag != Background.Tag && !own.Contains(hit.Entity)).Sum(hit => densityOf(hit.Entity));
            return density == 0 ? 0 : 1 + MoreCost * density;
        }
    }

    /// <summary>The viewer looks along −z.</summary>
    private static Vector3 ViewerFrom(Quaternion rotation) => Vector3.Transform(Vector3.UnitZ, Quaternion.Inverse(rotation));

    private static Quaternion RotationOf(float tilt, float turn) => Quaternion.CreateFromAxisAngle(Vector3.UnitX, tilt) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn);

    /// <summary>Points all over the parts, in the space of the body.</summary>
    private static List<Vector3> PointsOf(Transform body, IReadOnlyCollection<Entity> parts)
    {
        List<Vector3> all = [.. from part in parts from drawing in part.GetAllInChildren<MeshDrawing>() from point in SeenParts.Outline(drawing) select body.ToLocal(point)];
        var step = 1 + all.Count / MostPoints;
        return [.. all.Where((_, place) => place % step == 0)];
    }
}
