using System.Numerics;

namespace Osmer.Content.Motion;

/// <summary>A movement over time, described by what the joints have reached at some moments; between them it starts and ends gently.</summary>
public class Clip(Skeleton skeleton)
{
    /// <summary>Between these moments a player goes straight; each is a whole frame of the tables.</summary>
    public const int KeysPerSecond = 12;

    public List<(float Time, Dictionary<string, float> Degrees)> Moments { get; } = [];

    public float Length => Moments[^1].Time;

    /// <summary>The only side that moves; none for both.</summary>
    public char? Side { get; init; }

    /// <summary>A joint that stays where it is at rest, such as the ankle on the ground; the body moves instead.</summary>
    public int? Stands { get; init; }

    protected Skeleton Skeleton => skeleton;

    public static float[] KeysBetween(float start, float end) =>
        [.. Enumerable.Range(0, (int)MathF.Round((end - start) * KeysPerSecond) + 1).Select(key => start + (float)key / KeysPerSecond)];

    /// <summary>The clips of a file by their names.</summary>
    public static Dictionary<string, Clip> ReadAll(string file, Skeleton skeleton)
    {
        var clips = new Dictionary<string, Clip>();
        Clip? last = null;
        WordLines.Read(file, words =>
        {
            if (words is ["clip", var walk, "walks"]) clips[walk] = last = new Gait(skeleton);
            else if (words is ["clip", var held, "stands", var foot, "keeps", var kept, "at", var place, "by", var first, var second])
                clips[held] = last = new HeldClip(skeleton, skeleton[kept], WordLines.Vector(place), skeleton.Movement(first), skeleton.Movement(second)) { Stands = skeleton[foot] };
            else if (words is ["clip", var wide, "stands", var firm, "wider", var wider, "turned", var turned, "by", .. { Length: 3 } giving])
                clips[wide] = last = new WideClip(skeleton, WordLines.Number(wider), WordLines.Number(turned), Array.ConvertAll(giving, skeleton.Movement)) { Stands = skeleton[firm] };
            else if (words is ["clip", var name, .. var rest]) clips[name] = last = new Clip(skeleton) { Stands = rest is ["stands", var joint] ? skeleton[joint] : null };
            else if (last is null) throw new FormatException("expected a line that begins with 'clip' first");
            else last.Moments.Add((WordLines.Number(words[0]), skeleton.ReadDegrees(words[1..])));
        });
        return clips;
    }

    public virtual float Degrees(string movement, char? side, float time)
    {
        if (Side is not null && side is not null && side != Side) return 0;
        var (next, share) = Find(time);
        return float.Lerp(Reached(next - 1, movement, side), Reached(next, movement, side), Easing.Soft(share));
    }

    public virtual Pose At(float time) => Standing((movement, side) => Degrees(movement, side, time));

    /// <summary>Whether a word such as "hip" or "hip_L" means this movement of this side.</summary>
    protected static bool Names(string word, string movement, char? side) => word == movement || word == $"{movement}_{side}";

    protected Pose Standing(Func<string, char?, float> degrees)
    {
        var pose = new Pose(skeleton, degrees);
        if (Stands is { } joint && Matrix4x4.Invert(pose[joint], out var back)) pose.Move(back);
        return pose;
    }

    /// <summary>The moment that comes next, and how much of the way to it is done.</summary>
    protected (int Next, float Share) Find(float time)
    {
        var next = Math.Max(1, Moments.FindIndex(moment => moment.Time >= MathF.Min(time, Length)));
        return (next, Math.Clamp((time - Moments[next - 1].Time) / (Moments[next].Time - Moments[next - 1].Time), 0, 1));
    }

    protected float Reached(int moment, string movement, char? side = null) =>
        Moments[moment].Degrees.TryGetValue($"{movement}_{side}", out var own) ? own : Moments[moment].Degrees.GetValueOrDefault(movement);
}
