using System.Numerics;
using System.Runtime.InteropServices;

namespace Osmer.Engine;

/// <summary>A vertex as the graphics card keeps it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct GpuVertex
{
    public const int Size = 28;

    /// <summary>The bits of <see cref="Part"/> that number the record.</summary>
    public const int RecordBits = 20;

    /// <summary>In metres.</summary>
    public const float RadiusStep = 0.00005f;

    public Vector3 Position;
    public PackedNormal Normal;
    public PackedCoordinate Coordinate;
    public uint Colour;

    /// <summary>The number of its record; above it the radius of a cord, in <see cref="RadiusStep"/>.</summary>
    public uint Part;
}
