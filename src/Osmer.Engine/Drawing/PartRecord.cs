using System.Numerics;
using System.Runtime.InteropServices;

namespace Osmer.Engine;

/// <summary>What the shaders know of a drawing, in texels of four numbers.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct PartRecord
{
    public const int Texels = 6;

    public Vector4 RowX, RowY, RowZ;
    public Vector4 Colour;
    public float Share, Glow, Surface, Anchor;
    public Vector4 Outline;

    /// <summary>Moves vertices to the space of the anchor.</summary>
    public readonly Matrix4x4 Matrix => new(RowX.X, RowY.X, RowZ.X, 0, RowX.Y, RowY.Y, RowZ.Y, 0, RowX.Z, RowY.Z, RowZ.Z, 0, RowX.W, RowY.W, RowZ.W, 1);

    /// <summary>Takes the matrix that moves vertices to the space of the anchor.</summary>
    public void SetMatrix(in Matrix4x4 m)
    {
        RowX = new Vector4(m.M11, m.M21, m.M31, m.M41);
        RowY = new Vector4(m.M12, m.M22, m.M32, m.M42);
        RowZ = new Vector4(m.M13, m.M23, m.M33, m.M43);
    }
}
