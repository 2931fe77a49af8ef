using System.Numerics;
using System.Runtime.Intrinsics;

namespace Osmer.Engine;

/// <summary>The direction in which a surface faces: three signed numbers of ten bits.</summary>
public readonly struct PackedNormal : IPacked<PackedNormal, Vector3>
{
    private const float Most = 511f;

    private readonly uint numbers;

    private PackedNormal(uint numbers) => this.numbers = numbers;

    public static PackedNormal Pack(Vector3 normal) => Join(Vector3.Clamp(normal, -Vector3.One, Vector3.One) * Most);

    /// <summary>Packs a direction of any length.</summary>
    public static PackedNormal Towards(Vector3 direction) => Join(direction * (Most / MathF.Sqrt(Vector3.Dot(direction, direction))));

    /// <remarks>Each number moves to the top of its place, so that its sign comes along on the way down.</remarks>
    public Vector3 Unpack() =>
        (Vector128.ConvertToSingle((Vector128.Create((int)numbers) * Vector128.Create(1 << 22, 1 << 12, 1 << 2, 0)) >> 22) * (1 / Most)).AsVector3();

    private static PackedNormal Join(Vector3 steps)
    {
        var packed = Vector128.ConvertToInt32Native(Vector128.Round(steps.AsVector128())).AsUInt32() & Vector128.Create(1023u);
        return new(Vector128.Sum(packed * Vector128.Create(1u, 1 << 10, 1 << 20, 0)));
    }
}
