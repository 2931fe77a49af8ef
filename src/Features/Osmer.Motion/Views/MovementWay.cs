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

    /// <summary>By so much of the way to the eye a place comes nearer that stands half a picture's height beside the middle, when somebody turns the figure.</summary>
    private const float Nearer = 0.24f;

    /// <summary>The room around a figure lets it look so much larger.</summary>
    private const float Margin = 1.05f;

    private const string Jaw = "XiaHeGu";

    /// <summary>Has the one camera fit the way into the free room, seen as the body stands now. The timeline stands where it stood.</summary>
    /// <param name="body">What hands turn.</param>
    /// <param name="working">Tells the parts that do the work, which are shown also where they hardly move.</param>
    public static void Show(Transform body, TimelinePlayer pad, float from, float to, Predicate<string> working)
    {
        if (Camera.Main(body.Entity.World) is not { } camera || RoomFit.Of(body.Entity.World) is not { } fit) return;
        MeshDrawing[] drawings = [.. body.Entity.GetAllInChildren<MeshDrawing>()
            .Where(drawing => drawing.IsActiveAndEnabled && (camera.LayerMask & (1 << drawing.Entity.Layer)) != 0)];
        var (first, ways) = (new Bounds[drawings.Length], new Bounds[drawings.Length]);
        var now = pad.Time;
        for (var moment = 0; moment < Moments; moment++)
        {
            pad.Time = from + (to - from) * moment / (Moments - 1);
            pad.Evaluate();
            for (var i = 0; i < drawings.Length; i++)
            {
                var seen = SeenParts.Find(camera, drawings[i], PointsOfPart);
                if (moment == 0) (first[i], ways[i]) = (seen, seen);
                else ways[i] = ways[i].Including(seen);
            }
        }

        pad.Time = now;
        pad.Evaluate();
        var (all, matter, head) = (Bounds.Empty, Bounds.Empty, Bounds.Empty);
        var jaw = PartPositions.Find(Jaw)?.Y ?? float.MaxValue;
        for (var i = 0; i < drawings.Length; i++)
        {
            var name = drawings[i].Entity.Name;
            all = all.Including(ways[i]);
            if (working(name) || (ways[i].Size - first[i].Size).Length() > Least) matter = matter.Including(ways[i]);
            if (PartPositions.Find(PublicTools.GetModelNameWithNoPrefix(name))?.Y >= jaw) head = head.Including(ways[i]);
        }

        var isCloser = all.Size.Y > Recorded.Size.Y * RunsOut;
        if (matter.IsEmpty || matter.Size.Y > all.Size.Y * Whole) matter = isCloser ? Closer(all, matter) : Turnable(all);
        if (SeenParts.RectOf(matter) is { } way) fit.Show(body, way, SeenParts.RectOf(head));
    }

    /// <summary>Hands and feet that are far from the middle look larger when they are turned to the eye, and stay in the picture. For a little, the figure isn't made smaller.</summary>
    private static Bounds Turnable(Bounds all)
    {
        var larger = 1 / (Margin * (1 - (2 * Nearer * MathF.Min(0.5f, MathF.Max(-all.Min.X, all.Max.X)))));
        if (larger < 1 + LittleCutOff) return all;
        return new(all.Min with { Y = all.Min.Y * larger }, all.Max with { Y = all.Max.Y * larger });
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
