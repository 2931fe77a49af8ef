using System.Numerics;

namespace Osmer.Content.Motion;

/// <summary>Walking on the spot. The moments tell one stride of the right side and flow into each other; the left side follows half a stride later.
/// The body rises and sways so that the foot that bears it stays on the ground and glides back evenly.</summary>
public sealed class Gait(Skeleton skeleton) : Clip(skeleton)
{
    private const int Steps = 192;

    private float[] Sway => field ??= FindSway();

    public override float Degrees(string movement, char? side, float time)
    {
        var (next, share) = Find((time + (side == 'L' ? Length / 2 : 0)) % Length);
        var span = Moments[next].Time - Moments[next - 1].Time;
        float from = Reached(next - 1, movement), way = Reached(next, movement) - from;
        float start = Slope(next - 1, movement) * span, end = Slope(next, movement) * span;
        return from + share * (start + share * (3 * way - 2 * start - end + share * (start + end - 2 * way)));
    }

    public override Pose At(float time)
    {
        var pose = base.At(time);
        var rise = new Pose(Skeleton).Soles.Min(point => point.Y) - pose.Soles.Min(point => point.Y);
        pose.Move(Matrix4x4.CreateTranslation(0, rise, Sway[(int)MathF.Round(time / Length * Steps)]));
        return pose;
    }

    /// <summary>Degrees a second at a moment; the last one is the first again.</summary>
    private float Slope(int moment, string movement)
    {
        var last = Moments.Count - 1;
        int before = (moment + last - 1) % last, after = moment % last + 1;
        var span = Moments[before + 1].Time - Moments[before].Time + Moments[after].Time - Moments[after - 1].Time;
        return (Reached(after, movement) - Reached(before, movement)) / span;
    }

    /// <summary>How far the body is ahead of where an even pace would have it.</summary>
    private float[] FindSway()
    {
        var soles = Enumerable.Range(0, Steps + 1).Select(step => base.At(Length * step / Steps).Soles).ToArray();
        var walked = new float[Steps + 1];
        for (var step = 1; step <= Steps; step++)
        {
            var (before, now) = (soles[step - 1], soles[step]);
            var bearing = Enumerable.Range(0, now.Length).MinBy(point => before[point].Y + now[point].Y);
            walked[step] = walked[step - 1] + before[bearing].Z - now[bearing].Z;
        }

        return [.. walked.Select((way, step) => way - walked[^1] * step / Steps)];
    }
}
