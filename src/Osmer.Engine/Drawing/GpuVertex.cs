using System.Numerics;
using System.Runtime.InteropServices;

namespace Osmer.Engine;

/// <summary>A vertex as the graphics card keeps it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct GpuVertex
{
    public const int Size = 28;

    public Vector3 Position;
    public PackedNormal Normal;
    public PackedCoordinate Coordinate;
    public uint Colour;
    public uint Part;
}
