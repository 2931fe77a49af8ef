using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>The square of the body that a section shows.</summary>
/// <param name="Centre">Its middle.</param>
/// <param name="Right">Where its right edge lies.</param>
/// <param name="Up">Where its upper edge lies.</param>
/// <param name="Width">Its edge in millimetres.</param>
internal sealed record CutPlane(Vector3 Centre, Vector3 Right, Vector3 Up, float Width)
{
    private const float Widest = 330, Upright = 160, UprightOfDigits = 80;

    /// <summary>Where the hands hang: so far from the body's middle, and between these heights.</summary>
    private const float HandsFrom = 160, HandsAbove = 690, HandsBelow = 880;

    /// <summary>Fingers hang below this height, and toes begin before this place.</summary>
    private const float FingersBelow = 780, ToesFrom = 150, ToesBelow = 60;

    public bool IsHand { get; private init; }

    /// <summary>What lies at the upper, right, lower and left edge, as a direction from the body's middle or, of a limb, from its own.</summary>
    public Vector3[] Edges => [Up, Right, -Up, -Right];

    /// <summary>The cut is of an arm or a leg, whose sides are an inner and an outer one.</summary>
    public bool IsLimb { get; private init; }

    /// <summary>The body's left is at positive places.</summary>
    public bool IsOnLeft => Centre.X > 0;

    public bool IsLevel => MathF.Abs(Vector3.Cross(Right, Up).Y) > 0.7f;

    /// <summary>
    /// The plane in which a needle lies from end to end: that of its slant, or for one that goes straight in the one across the body. A level cut is seen
    /// from below, as scans are, with the front up; an upright one from the front, or from the body's left. A hand that is pricked from its back has that up.
    /// </summary>
    public static CutPlane Through(Spot spot, NeedleWay needle, Shape skin)
    {
        const float LeastSlant = 0.2f;
        var along = needle.Direction;
        var normal = Vector3.Cross(spot.Outward, along);
        if (normal.Length() < LeastSlant) normal = MathF.Abs(spot.Outward.Y) < 0.6f ? Vector3.UnitY : Vector3.UnitZ;
        normal = Vector3.Normalize(normal - along * Vector3.Dot(normal, along));
        var (x, y, z) = (MathF.Abs(normal.X), MathF.Abs(normal.Y), MathF.Abs(normal.Z));
        var isLevel = y >= MathF.Max(x, z);
        // It points to who looks.
        if (isLevel ? normal.Y > 0 : z > x ? normal.Z < 0 : normal.X < 0) normal = -normal;
        var top = isLevel ? Vector3.UnitZ : Vector3.UnitY;
        var up = Vector3.Normalize(top - normal * Vector3.Dot(top, normal));
        var isDigit = spot.Point is { Y: < ToesBelow, Z: > ToesFrom } || (MathF.Abs(spot.Point.X) > HandsFrom && spot.Point.Y is > HandsAbove and < FingersBelow);
        var plane = new CutPlane(needle.Entry, Vector3.Cross(up, normal), up, isDigit ? UprightOfDigits : Upright)
        {
            IsLimb = spot.Ground is Skin.Arm or Skin.Leg,
            IsHand = isLevel && MathF.Abs(spot.Point.X) > HandsFrom && spot.Point.Y is > HandsAbove and < HandsBelow,
        };
        if (plane.IsHand && spot.Outward.Z < 0) plane = plane with { Up = -plane.Up, Right = -plane.Right };
        return isLevel ? plane.Around(skin) : plane with { Centre = needle.Entry - plane.Within(spot.Outward) * plane.Width / 4 };
    }

    /// <summary>Where a place of the body is seen, as a share of the edge from the upper left corner.</summary>
    public Vector2 Project(Vector3 point) => new Vector2(Vector3.Dot(point - Centre, Right), -Vector3.Dot(point - Centre, Up)) / Width + new Vector2(0.5f);

    /// <summary>The place of the body that is seen there.</summary>
    public Vector3 At(Vector2 place) => Centre + (Right * (place.X - 0.5f) - Up * (place.Y - 0.5f)) * Width;

    public bool Crosses(Bounds box)
    {
        var normal = Vector3.Cross(Right, Up);
        return MathF.Abs(Vector3.Dot(box.Centre - Centre, normal)) < Vector3.Dot(box.Size, Vector3.Abs(normal)) / 2;
    }

    private Vector3 Within(Vector3 way) => Right * Vector3.Dot(way, Right) + Up * Vector3.Dot(way, Up);

    /// <summary>
    /// Around all of the cut, or where that is too wide around the side of the point.
    /// A slanting cut through the head may meet a hand far away, which doesn't count.
    /// </summary>
    private CutPlane Around(Shape skin)
    {
        const float Step = 12, Margin = 22, FarAway = 80;
        var (low, high) = (Vector2.Zero, Vector2.Zero);
        var corners = skin.Bounds.Corners().Select(corner => new Vector2(Vector3.Dot(corner - Centre, Right), Vector3.Dot(corner - Centre, Up))).ToList();
        Vector2 first = corners.Aggregate(Vector2.Min), last = corners.Aggregate(Vector2.Max);
        // From the needle to both sides, as far as there is skin.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            for (var x = 0f; x > first.X && x < last.X && MathF.Abs(x) < (side < 0 ? -low.X : high.X) + FarAway; x += side * Step)
            {
                for (var y = first.Y; y < last.Y;)
                {
                    var distance = skin.Distance(Centre + Right * x + Up * y);
                    if (distance < 0) (low, high) = (Vector2.Min(low, new(x, y)), Vector2.Max(high, new(x, y)));
                    y += Math.Clamp(distance, Step, 4 * Step);
                }
            }
        }

        (low, high) = (low - new Vector2(Margin), high + new Vector2(Margin));
        var (size, middle) = (high - low, (low + high) / 2);
        var width = MathF.Min(Widest, MathF.Max(size.X, size.Y));
        var slack = MathF.Max(0, size.X - width) / 2;
        return this with { Centre = Centre + Right * Math.Clamp(0, middle.X - slack, middle.X + slack) + Up * middle.Y, Width = width };
    }
}
