using System.Numerics;

namespace Osmer.Engine;

/// <summary>How a camera's picture is enlarged about its middle and then moved. Lengths are shares of the picture's height.</summary>
public readonly record struct Framing(float Size, Vector2 Way)
{
    /// <summary>The picture as the camera takes it.</summary>
    public static readonly Framing None = new(1f, Vector2.Zero);

    /// <summary>Where a point of the plain picture, counted from its middle, comes to lie.</summary>
    public Vector2 Apply(Vector2 point) => point * Size + Way;

    public Rect Apply(Rect rect) => new(rect.X * Size + Way.X, rect.Y * Size + Way.Y, rect.Width * Size, rect.Height * Size);

    /// <summary>The point of the plain picture that is seen at a point.</summary>
    public Vector2 TakeBack(Vector2 point) => (point - Way) / Size;

    public Rect TakeBack(Rect rect) => new((rect.X - Way.X) / Size, (rect.Y - Way.Y) / Size, rect.Width / Size, rect.Height / Size);

    /// <summary>A part of the way to another framing, growing evenly. At its end stands that framing itself, not one that is rounded otherwise.</summary>
    public Framing Towards(in Framing other, float share) => share == 1 ? other : new(Size * MathF.Pow(other.Size / Size, share), Vector2.Lerp(Way, other.Way, share));
}
