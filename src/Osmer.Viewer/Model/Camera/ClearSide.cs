using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Finds how to turn a body so that some of its parts are seen where they lie.</summary>
public static class ClearSide
{
    private const int MostPoints = 40;
    private const float Farthest = 100f;

    /// <summary>In metres. A ray that begins on the surface itself, or runs along the seam between two parts, meets them or not as chance has it.</summary>
    private const float Lift = 0.0001f;

    private static readonly Vector3 Aside = new(0.00003f, 0.00005f, 0.00002f);

    /// <summary>People know a body upright, and from the front before all, then from the back. Another side must show more.</summary>
    private const float TurnCost = 0.17f, SideCost = 0.05f, TiltCost = 0.3f;

    /// <summary>A part that points at the viewer is as hard to know as one that lies covered.</summary>
    private const float EndOnCost = 0.5f;

    /// <summary>What lies deep shines through, and seems to lie on what covers it. Where it lies so many metres deep, some more hardly matter.</summary>
    private const float DepthCost = 2.5f, Deep = 0.1f;

    /// <summary>Of each metre: straight from the front, back or side a deep part still has its height and its half of the body, from elsewhere neither.</summary>
    private const float AskewCost = 10f;

    /// <summary>Before some parts lie organs, which a view may not have loaded yet.</summary>
    private const float OrgansCost = 0.5f;

    /// <summary>However thin the cover is, for what has to be tapped.</summary>
    private const float CoveredCost = 1f;

    /// <summary>Of which less than this share is seen, nobody finds.</summary>
    private const float LeastSeen = 0.4f;

    /// <summary>Of what lies open to the front: at least this share is seen there, and so many times as much as from the side.</summary>
    private const float LeastInFront = 0.2f, ClearlyMore = 1.2f;

    /// <summary>Who looks straight from the side may stand this little before or behind it.</summary>
    private const float Rounding = 0.1f;

    private static readonly float[] Tilts = [0, 0.6f, -0.6f];
    private const int Turns = 12;

    /// <summary>The rotation for the object that carries the models, and how many metres the parts then lie behind the surface that is seen there.</summary>
    /// <param name="body">The object that carries them.</param>
    /// <param name="parts">What is to be seen.</param>
    /// <param name="covers">Whether something hides what lies behind it.</param>
    /// <param name="isBehindOrgans">The parts are known from the back.</param>
    /// <param name="isToBeTapped">They don't shine through, and no tap reaches what is covered.</param>
    public static (Quaternion Rotation, float Depth) Find(Transform body, IReadOnlyCollection<Entity> parts, Func<Entity, bool> covers, bool isBehindOrgans = false, bool isToBeTapped = false)
    {
        var points = PointsOf(body, parts);
        if (points.Count == 0) return (body.Rotation, 0);
        var (cover, middle) = (new Cover(body, parts, covers), points.Aggregate(Vector3.Add) / points.Count);
        var length = points.Max(point => Vector3.Distance(point, middle));
        var (best, least, depth) = (body.Rotation, float.PositiveInfinity, 0f);
        foreach (var (tilt, turn) in from tilt in Tilts from turn in Enumerable.Range(0, Turns) select (tilt, turn * MathF.Tau / Turns))
        {
            var rotation = RotationOf(tilt, turn);
            var viewer = ViewerFrom(rotation);
            var (cost, sum) = (CostUncovered(tilt, turn, viewer), 0f);
            var askew = AskewCost * MathF.Min(1, MathF.Abs(MathF.Sin(2 * turn)) + MathF.Abs(MathF.Sin(tilt)));
            var covered = (isBehindOrgans && viewer.Z > 0.1f ? OrgansCost : 0) + (isToBeTapped ? CoveredCost : 0);
            // A slow computer would feel all the rays to sides that are out of the question by then.
            for (var i = 0; i < points.Count && cost < least; i++)
            {
                var hidden = cover.DepthOf(points[i], viewer);
                sum += hidden;
                if (hidden > 0) cost += (DepthCost * hidden / (hidden + Deep) + askew * hidden + covered) / points.Count;
            }
            if (cost < least) (best, least, depth) = (rotation, cost, sum / points.Count);
        }

        return (best, depth);

        float CostUncovered(float tilt, float turn, Vector3 viewer)
        {
            var across = points.Max(point => (point - middle - viewer * Vector3.Dot(point - middle, viewer)).Length());
            return EndOnCost * (1 - across / length) + TurnCost * MathF.Min(1, 1 - MathF.Cos(turn)) + SideCost * MathF.Abs(MathF.Sin(turn)) + TiltCost * MathF.Abs(tilt);
        }
    }

    /// <summary>How many metres the nearest of some parts, which tells where the others are, lies behind the surface that is seen when the body is turned so.</summary>
    public static float DepthOf(Transform body, IReadOnlyCollection<Entity> parts, Func<Entity, bool> covers, Quaternion rotation)
    {
        var (cover, viewer) = (new Cover(body, parts, covers), ViewerFrom(rotation));
        return parts.Min(part => PointsOf(body, [part]).Select(point => cover.DepthOf(point, viewer)).DefaultIfEmpty().Average());
    }

    /// <summary>Whether enough of some parts lies open to who looks at the body as it is turned so.</summary>
    public static bool IsSeen(Transform body, IReadOnlyCollection<Entity> parts, Func<Entity, bool> covers, Quaternion rotation) => ShareSeen(body, parts, covers, rotation) >= LeastSeen;

    /// <summary>Whether nobody has to turn the body to its side for some parts, as in an ear that is taken out of its head. What people know from behind, or from between front and side, they look for there.</summary>
    public static bool LiesOpenInFront(Transform body, IReadOnlyCollection<Entity> parts, Func<Entity, bool> covers, Quaternion side) =>
        MathF.Abs(ViewerFrom(side).Z) < Rounding && ShareSeen(body, parts, covers, Quaternion.Identity) > MathF.Max(LeastInFront, ClearlyMore * ShareSeen(body, parts, covers, side));

    private static float ShareSeen(Transform body, IReadOnlyCollection<Entity> parts, Func<Entity, bool> covers, Quaternion rotation)
    {
        var (points, cover, viewer) = (PointsOf(body, parts), new Cover(body, parts, covers), ViewerFrom(rotation));
        return points.Count == 0 ? 1 : (float)points.Count(point => cover.DepthOf(point, viewer) == 0) / points.Count;
    }

    internal static Quaternion RotationOf(float tilt, float turn) => Quaternion.CreateFromAxisAngle(Vector3.UnitX, tilt) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn);

    /// <summary>The viewer looks along −z.</summary>
    private static Vector3 ViewerFrom(Quaternion rotation) => Vector3.Transform(Vector3.UnitZ, Quaternion.Inverse(rotation));

    /// <summary>Points all over the parts, in the space of the body.</summary>
    private static List<Vector3> PointsOf(Transform body, IReadOnlyCollection<Entity> parts)
    {
        List<Vector3> all = [.. from part in parts from drawing in part.GetAllInChildren<MeshDrawing>() from point in SeenParts.Outline(drawing) select body.ToLocal(point)];
        var step = 1 + all.Count / MostPoints;
        return [.. all.Where((_, place) => place % step == 0)];
    }

    /// <summary>What else of a body lies before some of its parts.</summary>
    private sealed class Cover(Transform body, IReadOnlyCollection<Entity> parts, Func<Entity, bool> covers)
    {
        private readonly HashSet<Entity> own = [.. parts];
        private readonly List<RayHit> hits = [];

        /// <summary>How far behind the surface a point lies for who looks from there; 0 where that belongs to the parts themselves.</summary>
        public float DepthOf(Vector3 point, Vector3 viewer)
        {
            body.Entity.World.Rays.CastAll(new Ray(body.ToWorld(point + Lift * viewer + Aside), body.DirectionToWorld(viewer)), hits, Farthest, BodyHits.Layers);
            var surface = hits.FindLast(hit => hit.Entity.Tag != Background.Tag && (own.Contains(hit.Entity) || covers(hit.Entity)));
            return surface.Entity is null || own.Contains(surface.Entity) ? 0 : Vector3.Distance(point, body.ToLocal(surface.Point));
        }
    }
}
