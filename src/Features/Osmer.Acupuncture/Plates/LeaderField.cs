using System.Numerics;

namespace Osmer.Acupuncture;

/// <summary>The leaders and balls of a picture, of which a further leader must keep clear.</summary>
internal sealed class LeaderField
{
    /// <summary>So near a leader seems to end at a ball, or to go on from it.</summary>
    private const float Clearance = 9;

    private readonly List<Leader> leaders = [];
    private readonly List<Vector2> balls = [];

    public void Clear(SphereSight sight)
    {
        leaders.Clear();
        balls.Clear();
        foreach (var spheres in sight.Points)
        {
            foreach (var seen in spheres)
                if (seen.IsSeen) balls.Add(seen.Place);
        }

        balls.Sort((a, b) => a.Y.CompareTo(b.Y));
    }

    public void Add(in Leader leader) => leaders.Add(leader);

    public bool IsCrossed(in Leader leader)
    {
        foreach (var other in leaders)
            if (leader.Crosses(other)) return true;
        return false;
    }

    /// <summary>How many balls a leader runs over on its way.</summary>
    public int BallsOn(in Leader leader)
    {
        var (top, bottom) = (MathF.Min(leader.Start.Y, leader.End.Y) - Clearance, MathF.Max(leader.Start.Y, leader.End.Y) + Clearance);
        var count = 0;
        for (var i = FirstFrom(top); i < balls.Count && balls[i].Y < bottom; i++)
            if (balls[i] != leader.End && leader.Passes(balls[i], Clearance)) count++;
        return count;
    }

    private int FirstFrom(float height)
    {
        var (from, to) = (0, balls.Count);
        while (from < to)
        {
            var middle = (from + to) / 2;
            if (balls[middle].Y < height) from = middle + 1;
            else to = middle;
        }
        return from;
    }
}
