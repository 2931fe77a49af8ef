using System.Numerics;

namespace Osmer.Engine;

/// <summary>A piece of a mesh that is drawn or left out as a whole: triangles that follow each other.</summary>
/// <param name="Centre">The middle of its box, in the mesh's own space.</param>
/// <param name="HalfSize">Half the size of that box.</param>
internal readonly record struct Patch(Vector3 Centre, Vector3 HalfSize)
{
    /// <summary>Enough to be worth a look, and few enough to lie close together, as those of a file in <see cref="DrawingOrder"/> do.</summary>
    public const int Corners = 3 * 64;

    public static int CountOf(IndexList indices) => (indices.Length + Corners - 1) / Corners;

    public static Patch[] Of(Vector3[] positions, IndexList indices)
    {
        var patches = new Patch[CountOf(indices)];
        for (var i = 0; i < patches.Length; i++)
        {
            // In plain numbers: code compiled ahead would call the methods of vectors one by one.
            var (left, low, near) = (float.PositiveInfinity, float.PositiveInfinity, float.PositiveInfinity);
            var (right, high, far) = (float.NegativeInfinity, float.NegativeInfinity, float.NegativeInfinity);
            var end = Math.Min((i + 1) * Corners, indices.Length);
            for (var corner = i * Corners; corner < end; corner++)
            {
                ref readonly var position = ref positions[indices[corner]];
                if (position.X < left) left = position.X;
                if (position.X > right) right = position.X;
                if (position.Y < low) low = position.Y;
                if (position.Y > high) high = position.Y;
                if (position.Z < near) near = position.Z;
                if (position.Z > far) far = position.Z;
            }

            Vector3 least = new(left, low, near), most = new(right, high, far);
            patches[i] = new Patch((least + most) / 2, (most - least) / 2);
        }

        return patches;
    }
}
