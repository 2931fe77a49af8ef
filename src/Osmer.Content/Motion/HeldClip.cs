using System.Numerics;

namespace Osmer.Content.Motion;

/// <summary>A clip that touches the ground in a second place, as the rear foot of a lunge does: two movements give way so that a joint keeps its height and depth.</summary>
public sealed class HeldClip(Skeleton skeleton, int joint, Vector3 place, string first, string second) : Clip(skeleton)
{
    private const int Rounds = 12;

    /// <summary>Degrees in one round; near a straight limb a full step would overshoot.</summary>
    private const float LongestStep = 4;

    public override Pose At(float time)
    {
        var given = Vector2.Zero;
        for (var round = 0; round < Rounds; round++)
        {
            var miss = Miss(given);
            Vector2 a = Miss(given + Vector2.UnitX) - miss, b = Miss(given + Vector2.UnitY) - miss;
            if (!Matrix3x2.Invert(new Matrix3x2(a.X, a.Y, b.X, b.Y, 0, 0), out var back)) break;
            var step = Vector2.Transform(miss, back);
            given -= step / MathF.Max(1, step.Length() / LongestStep);
        }

        return With(given);

        Pose With(Vector2 more) => Standing((movement, side) =>
            Degrees(movement, side, time) + (Names(first, movement, side) ? more.X : 0) + (Names(second, movement, side) ? more.Y : 0));

        Vector2 Miss(Vector2 more)
        {
            var away = Vector3.Transform(Skeleton.Joints[joint].Centre, With(more)[joint]) - place;
            return new(away.Y, away.Z);
        }
    }
}
