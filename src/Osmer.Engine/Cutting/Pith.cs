using System.Numerics;

namespace Osmer.Engine;

/// <summary>A figure within a long solid that is cut across, drawn in strokes. Half the face is one unit wide and deep; y points to the body's front.</summary>
/// <param name="Width">Half the breadth of a stroke.</param>
/// <param name="Strokes">Those of one side; the other one mirrors them.</param>
public sealed record Pith(float Width, params IReadOnlyList<(Vector2 From, Vector2 To)> Strokes)
{
    /// <summary>A face longer than this, against its breadth, was cut lengthwise.</summary>
    private const float Longest = 2.5f;

    /// <summary>The strokes within a face, and half their breadth; null where it was cut lengthwise.</summary>
    /// <param name="ring">The face's border.</param>
    /// <param name="front">Where the front is on the face.</param>
    internal (IEnumerable<(Vector2 From, Vector2 To)> Strokes, float Width)? Within(IReadOnlyCollection<Vector2> ring, Vector2 front)
    {
        if (front.Length() < 0.5f) return null;
        front = Vector2.Normalize(front);
        var side = new Vector2(front.Y, -front.X);
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var point in ring)
        {
            var place = new Vector2(Vector2.Dot(point, side), Vector2.Dot(point, front));
            (low, high) = (Vector2.Min(low, place), Vector2.Max(high, place));
        }

        var (middle, half) = ((low + high) / 2, (high - low) / 2);
        if (MathF.Max(half.X, half.Y) > Longest * MathF.Min(half.X, half.Y)) return null;
        return (Strokes.SelectMany(stroke => new[] { (At(stroke.From, 1), At(stroke.To, 1)), (At(stroke.From, -1), At(stroke.To, -1)) }), Width * MathF.Min(half.X, half.Y));

        Vector2 At(Vector2 place, int mirrored)
        {
            var point = middle + half * place * new Vector2(mirrored, 1);
            return side * point.X + front * point.Y;
        }
    }
}
