using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Osmer.Engine;

/// <summary>A vertex as the graphics card keeps it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct GpuVertex
{
    public const int Size = 28;

    public Vector3 Position;
    public uint Normal;
    public Half U, V;
    public uint Colour;
    public uint Part;

    /// <summary>Three signed numbers of ten bits.</summary>
    public static uint PackNormal(Vector3 normal)
    {
        var packed = Vector128.ConvertToInt32(Vector128.Round(Vector3.Clamp(normal, -Vector3.One, Vector3.One).AsVector128() * 511f)).AsUInt32() & Vector128.Create(1023u);
        return packed[0] | (packed[1] << 10) | (packed[2] << 20);
    }
}
