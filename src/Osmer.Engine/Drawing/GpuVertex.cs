using System.Numerics;
using System.Runtime.InteropServices;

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
    public static uint PackNormal(Vector3 normal) =>
        Pack(normal.X) | (Pack(normal.Y) << 10) | (Pack(normal.Z) << 20);

    private static uint Pack(float value) => (uint)(int)MathF.Round(Math.Clamp(value, -1f, 1f) * 511f) & 1023;
}
