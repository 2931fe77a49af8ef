using System.Numerics;

namespace Osmer.Content.Motion;

/// <summary>A clip on both feet, wider apart than at rest: three movements of the legs give way so that neither foot slides or turns, and the body stays upright between them.</summary>
/// <param name="skeleton">The joints.</param>
/// <param name="wider">Millimetres by which each foot stands farther from the middle.</param>
/// <param name="turned">Degrees by which its toes point farther out.</param>
/// <param name="giving">The three movements.</param>
public sealed class WideClip(Skeleton skeleton, float wider, float turned, string[] giving) : Clip(skeleton)
{
    private const int Rounds = 8;

    /// <summary>Being so many millimetres beside the middle counts as much as leaning or facing to a side by one radian.</summary>
    private const float Lever = 500;

    public override Pose At(float time)
    {
        var pelvis = Skeleton["pelvis"];
        var given = Vector3.Zero;
        for (var round = 0; round < Rounds; round++)
        {
            var miss = Miss(given);
            Vector3 a = Miss(given + Vector3.UnitX) - miss, b = Miss(given + Vector3.UnitY) - miss, c = Miss(given + Vector3.UnitZ) - miss;
            if (!Matrix4x4.Invert(new Matrix4x4(a.X, a.Y, a.Z, 0, b.X, b.Y, b.Z, 0, c.X, c.Y, c.Z, 0, 0, 0, 0, 1), out var back)) break;
            given -= Vector3.Transform(miss, back);
        }

        return With(given);

        Pose With(Vector3 more)
        {
            var pose = Standing((movement, side) => Degrees(movement, side, time) + (Array.FindIndex(giving, word => Names(word, movement, side)) is >= 0 and var i ? more[i] : 0));
            var foot = Skeleton.Joints[Stands!.Value];
            var outward = foot.Side == 'R' ? -1 : 1;
            pose.Move(Matrix4x4.CreateRotationY(outward * float.DegreesToRadians(turned), foot.Centre) * Matrix4x4.CreateTranslation(outward * wider, 0, 0));
            return pose;
        }

        Vector3 Miss(Vector3 more)
        {
            var body = With(more)[pelvis];
            var across = Vector3.TransformNormal(Vector3.UnitX, body);
            return new(Vector3.Transform(Skeleton.Joints[pelvis].Centre, body).X / Lever, across.Y, across.Z);
        }
    }
}
