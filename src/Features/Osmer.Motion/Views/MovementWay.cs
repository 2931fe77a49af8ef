using System.Numerics;

namespace Osmer.Motion;

/// <summary>Finds what a movement needs of the picture from its first moment to its last, so that the room is filled by what moves.</summary>
internal static class MovementWay
{
    private const int Moments = 8;

    /// <summary>So many of each part's points tell where it goes. All parts at all moments are many, and the view waits for them.</summary>
    private const int PointsOfPart = 32;

    /// <summary>What moves less is only carried along; a share of the picture's height.</summary>
    private const float Least = 0.02f;

    /// <summary>Where so much of a figure moves, all of it is shown.</summary>
    private const float Whole = 0.6f;

    /// <summary>Where the whole figure moves, a recorded camera may still look at one joint: it shows so much around the middle of the picture.</summary>
    private static readonly Bounds Recorded = new(new(-0.31f, -0.43f, 0), new(0.31f, 0.43f, 0));

    /// <summary>A figure so many times as high runs out of that picture on purpose.</summary>
    private const float RunsOut = 1.3f;

    /// <summary>What such a picture would cut off by so little belongs to it, as feet do that stand on its lower edge.</summary>
    private const float LittleCutOff = 0.12f;

    /// <summary>What is turned to the eye is at most so many times nearer.</summary>
    private const float Nearest = 1.6f;

    /// <summary>Has the one camera fit the way into the free room, seen as the body stands now. The timeline stands where it stood.</summary>
    /// <param name="body">What hands turn.</param>
    /// <param name="working">Tells the parts that do the work, which are shown also where they hardly move.</param>
    public static void Show(Transform body, TimelinePlayer pad, float from, float to, Predicate<string> working)
    {
        if (Camera.Main(body.Entity.World) is not { } camera || RoomFit.Of(body.Entity.World) is not { } fit) return;
        (body.Entity.Get<MovingBody>() ?? body.Entity.AddComponent<MovingBody>()).Way = (pad, from, to);
        MeshDrawing[] drawings = [.. body.Entity.GetAllInChildren<MeshDrawing>()
            .Where(drawing => drawing.IsActiveAndEnabled && (camera.LayerMask & (1 << drawing.Entity.Layer)) != 0)];
        var (first, ways, lowest) = (new Bounds[drawings.Length], new Bounds[drawings.Length], float.MaxValue);
        Visit(pad, from, to, moment =>
        {
            for (var i = 0; i < drawings.Length; i++)
            {
                var seen = SeenParts.Find(camera, drawings[i], PointsOfPart);
                if (MathF.Min(seen.Min.Y, seen.Min.Y * Nearest) < lowest) lowest = MathF.Min(lowest, LowestTurned(camera, body.Position, drawings[i]));
                if (moment == 0) (first[i], ways[i]) = (seen, seen);
                else ways[i] = ways[i].Including(seen);
            }
        });
        var (all, matter, head) = (Bounds.Empty, Bounds.Empty, Bounds.Empty);
        var jaw = PartMarks.Bearer(PartMarks.LowestOfHead) is { } lowestOfHead ? PartPositions.Find(lowestOfHead)?.Y ?? float.MaxValue : float.MaxValue;
        for (var i = 0; i < drawings.Length; i++)
        {
            var name = drawings[i].Entity.Name;
            all = all.Including(ways[i]);
            if (working(name) || (ways[i].Size - first[i].Size).Length() > Least) matter = matter.Including(ways[i]);
            if (PartPositions.Find(PublicTools.GetModelNameWithNoPrefix(name))?.Y >= jaw) head = head.Including(ways[i]);
        }

        var isCloser = all.Size.Y > Recorded.Size.Y * RunsOut;
        var isWhole = matter.IsEmpty || matter.Size.Y > all.Size.Y * Whole;
        if (isWhole) matter = isCloser ? Closer(all, matter) : all;
        if (SeenParts.RectOf(matter) is { } way) fit.Show(body, way, SeenParts.RectOf(head), isWhole && !isCloser ? lowest : null);
    }

    /// <summary>Brings the body to some moments of its way, one after another, and back.</summary>
    public static void Visit(TimelinePlayer pad, float from, float to, Action<int> look)
    {
        var now = pad.Time;
        for (var moment = 0; moment < Moments; moment++)
        {
            pad.Time = from + (to - from) * moment / (Moments - 1);
            pad.Evaluate();
            look(moment);
        }

        pad.Time = now;
        pad.Evaluate();
    }

    /// <summary>How low a part is seen when somebody turns it about an upright line to where it is nearest to the eye, as the toes of a long step.</summary>
    private static float LowestTurned(Camera camera, Vector3 middle, MeshDrawing drawing)
    {
        Vector3[] points = [.. SeenParts.Outline(drawing, PointsOfPart)];
        for (var i = 0; i < points.Length; i++)
        {
            var (x, z) = (points[i].X - middle.X, points[i].Z - middle.Z);
            points[i] = new(middle.X, points[i].Y, middle.Z + MathF.Sqrt(x * x + z * z));
        }

        return camera.Project(points, Matrix4x4.Identity).Min.Y;
    }

    /// <summary>As high as the recorded camera shows it, but so wide that an arm that goes out to the side stays in the picture.</summary>
    private static Bounds Closer(Bounds all, Bounds matter)
    {
        if (matter.IsEmpty) return Common(all, Recorded);
        var lowest = matter.Min.Y > Recorded.Min.Y - LittleCutOff ? MathF.Min(Recorded.Min.Y, matter.Min.Y) : Recorded.Min.Y;
        return Common(all, new(new(MathF.Min(Recorded.Min.X, matter.Min.X), lowest, 0), Recorded.Max with { X = MathF.Max(Recorded.Max.X, matter.Max.X) }));
    }

    private static Bounds Common(Bounds all, Bounds seen) => new(Vector3.Max(all.Min, seen.Min), Vector3.Min(all.Max, seen.Max));
}
