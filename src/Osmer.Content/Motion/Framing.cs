using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Motion;

/// <summary>Finds the cameras that keep what moves in the picture from the first moment to the last.</summary>
public sealed class Framing(MovingBody body, IReadOnlyDictionary<string, PartEntry> entries)
{
    /// <summary>So far around a joint, or beyond the muscles of a movement, the picture reaches; millimetres.</summary>
    private const float AroundJoint = 400, AroundMuscles = 260;

    private readonly (int Joint, Bounds Box)[] bones =
    [
        .. from part in body.Parts.Values
           where part.Tissue == "bone" && body.Skeleton.Carrier(part, 'L') >= 0
           from side in part.Sides ? "LR" : "L"
           select (body.Skeleton.Carrier(part, side), BoxOf(entries[body.NamesOf(part.Name, side).First()])),
    ];

    /// <summary>The muscles, and the bones that they move; the far end of a limb may swing out of the picture.</summary>
    public Bounds OfMovement(Animation movement)
    {
        var (first, last) = (movement.Clip.At(movement.Start), movement.Clip.At(movement.End));
        var moving = Array.FindAll(bones, bone => first[bone.Joint] != last[bone.Joint]);
        var muscles = movement.Roles.SelectMany(role => role).Aggregate(Bounds.Empty, (all, name) => all.With(BoxOf(entries[name])));
        var whole = Poses(movement).SelectMany(pose => moving.Select(bone => Carried(bone, pose))).Aggregate(muscles, (all, box) => all.With(box));
        return Common(whole, muscles.Grown(AroundMuscles));
    }

    public Bounds OfFigure(Animation analysis) => Poses(analysis).SelectMany(pose => bones.Select(bone => Carried(bone, pose))).Aggregate((all, box) => all.With(box));

    /// <summary>What lies around the measured joint of the right side.</summary>
    public Bounds OfJoint(Animation stretch)
    {
        var joint = body.Skeleton[stretch.Angle!.Movement + "_R"];
        var way = Poses(stretch).Aggregate(Bounds.Empty, (all, pose) => all.With(Vector3.Transform(body.Skeleton.Joints[joint].Centre, pose[joint]))).Grown(AroundJoint);
        return Common(way, OfFigure(stretch));
    }

    public static string Camera(Bounds box, Vector3 angles) =>
        CameraText.Fit([new PartEntry { Name = "", Set = "", Lowest = RigNodes.Metres(box.Min), Highest = RigNodes.Metres(box.Max) }], angles, 1);

    private static Bounds Common(Bounds a, Bounds b) => new(Vector3.Max(a.Min, b.Min), Vector3.Min(a.Max, b.Max));

    private static Bounds BoxOf(PartEntry part) => new(part.Lowest * 1000 + BuiltPart.Origin, part.Highest * 1000 + BuiltPart.Origin);

    private static Bounds Carried((int Joint, Bounds Box) bone, Pose pose) =>
        bone.Box.Corners().Aggregate(Bounds.Empty, (box, corner) => box.With(Vector3.Transform(corner, pose[bone.Joint])));

    private static IEnumerable<Pose> Poses(Animation animation) => Clip.KeysBetween(animation.Start, animation.End).Select(animation.Clip.At);
}
