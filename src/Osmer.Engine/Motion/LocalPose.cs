/*
 * Turns a pose into the matrix from its own space to its parent's, which Rig.Apply multiplies by
 * the parent's.
 */
using System.Numerics;

namespace Osmer.Engine;

/// <summary>Place, turn and size of something below its parent.</summary>
public record struct LocalPose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public readonly Matrix4x4 Matrix
    {
        get
        {
            var matrix = Matrix4x4.CreateFromQuaternion(Rotation);
            // Scaling the rows makes size act before the turn.
            matrix.X *= Scale.X;
            matrix.Y *= Scale.Y;
            matrix.Z *= Scale.Z;
            matrix.Translation = Position;
            return matrix;
        }
    }
}
