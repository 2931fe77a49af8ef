using System.Numerics;

namespace Osmer.Engine;

/// <summary>A piece of a mesh that is drawn or left out as a whole: triangles that follow each other.</summary>
/// <param name="Centre">The middle of its box, in the mesh's own space.</param>
/// <param name="HalfSize">Half the size of that box.</param>
internal readonly record struct Patch(Vector3 Centre, Vector3 HalfSize)
{
    /// <summary>Enough to be worth a look, and few enough to lie close together: in the files neighbours mostly follow each other.</summary>
    public const int Corners = 3 * 128;

    public static Patch[] Of(Vector3[] positions, IndexList indices)
    {
        var patches = new Patch[(indices.Length + Corners - 1) / Corners];
        for (var i = 0; i < patches.Length; i++)
        {
            Vector3 low = new(float.PositiveInfinity), high = new(float.NegativeInfinity);
            var end = Math.Min((i + 1) * Corners, indices.Length);
            for (var corner = i * Corners; corner < end; corner++)
            {
                var position = positions[indices[corner]];
                (low, high) = (Vector3.Min(low, position), Vector3.Max(high, position));
            }

            patches[i] = new Patch((low + high) / 2, (high - low) / 2);
        }

        return patches;
    }
}
