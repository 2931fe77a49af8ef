using System.Numerics;
using System.Runtime.Intrinsics;

namespace Osmer.Engine;

/// <summary>The direction in which a surface faces: three signed numbers of ten bits.</summary>
public readonly struct PackedNormal : IPacked<PackedNormal, Vector3>
{
    private const float Most = 511f;

    private readonly uint numbers;

    private PackedNormal(uint numbers) => this.numbers = numbers;

    public static PackedNormal Pack(Vector3 normal)
    {
        var packed = Vector128.ConvertToInt32(Vector128.Round(Vector3.Clamp(normal, -Vector3.One, Vector3.One).AsVector128() * Most)).AsUInt32() & Vector128.Create(1023u);
        return new(packed[0] | (packed[1] << 10) | (packed[2] << 20));
    }

    /// <remarks>Each number moves to the top of its place, so that its sign comes along on the way down.</remarks>
    public Vector3 Unpack() =>
        (Vector128.ConvertToSingle(Vector128.Create((int)(numbers << 22), (int)(numbers << 12), (int)(numbers << 2), 0) >> 22) * (1 / Most)).AsVector3();
}
