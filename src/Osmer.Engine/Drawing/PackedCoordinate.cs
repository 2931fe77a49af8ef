/*
 * Holds a texture coordinate as two 16-bit floats, four bytes in all; values beyond 0 to 1 keep
 * their whole part, but precision falls as they grow.
 */
using System.Numerics;

namespace Osmer.Engine;

/// <summary>A place in a texture.</summary>
public readonly struct PackedCoordinate : IPacked<PackedCoordinate, Vector2>
{
    private readonly Half u, v;

    private PackedCoordinate(Half u, Half v) => (this.u, this.v) = (u, v);

    public static PackedCoordinate Pack(Vector2 coordinate) => new((Half)coordinate.X, (Half)coordinate.Y);

    public Vector2 Unpack() => new((float)u, (float)v);
}
