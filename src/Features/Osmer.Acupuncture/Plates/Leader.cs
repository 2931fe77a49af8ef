/*
 * Tests the straight part of a leader against another leader and against a ball.
 */
using System.Numerics;

namespace Osmer.Acupuncture;

/// <summary>The line from beside a plate to its point.</summary>
internal readonly record struct Leader(Vector2 Start, Vector2 End)
{
    /// <summary>
    /// They cross if each has its ends on different sides of the other.
    /// </summary>
    public bool Crosses(in Leader other) =>
        IsLeft(Start, End, other.Start) != IsLeft(Start, End, other.End) && IsLeft(other.Start, other.End, Start) != IsLeft(other.Start, other.End, End);

    public bool Passes(Vector2 ball, float distance)
    {
        var way = End - Start;
        // Held between the two ends; the divisor of at least 1 keeps a leader without length from
        // giving NaN.
        var share = Math.Clamp(Vector2.Dot(ball - Start, way) / MathF.Max(way.LengthSquared(), 1), 0, 1);
        return Vector2.DistanceSquared(Start + way * share, ball) < distance * distance;
    }

    private static bool IsLeft(Vector2 from, Vector2 to, Vector2 point) => (to.X - from.X) * (point.Y - from.Y) > (to.Y - from.Y) * (point.X - from.X);
}
