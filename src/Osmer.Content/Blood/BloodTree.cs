using System.Numerics;
using Osmer.Content.Areas;
using Osmer.Content.Body;

namespace Osmer.Content.Blood;

/// <summary>Joins centre lines into a tree, to learn how far along the vessels each place is from where they begin.</summary>
public static class BloodTree
{
    /// <summary>Millimetres from one pulse to the next.</summary>
    public const float PulseLength = 48;

    /// <summary>Blood fills this share of a vessel's radius, but is never too thin to be seen.</summary>
    private const float Filling = 0.62f, Thinnest = 0.45f;

    /// <summary>The blood in the vessels. The first texture coordinate counts pulses, and grows the way that it runs.</summary>
    /// <param name="pulse">Millimetres from one pulse to the next; negative where the blood runs towards the roots.</param>
    public static Mesh Fill(IEnumerable<BloodVessel> vessels, float pulse, Vector3 colour) =>
        Mesh.Joined(vessels.Select(vessel =>
        {
            var mesh = AidBuilder.Tubes([[.. vessel.Rows.Select(float[] (row) => [row[0], row[1], row[2], MathF.Max(row[3] * Filling, Thinnest)])]], colour);
            mesh.Textures = Array.ConvertAll(mesh.Positions, point => new Vector2(vessel.Ways[Nearest(vessel.Rows, point)] / pulse, 0.5f));
            return mesh;
        }));

    /// <summary>The courses as a tree that begins at the places next to the roots.</summary>
    public static List<BloodVessel> Follow(IEnumerable<IReadOnlyList<float[]>> courses, IEnumerable<Vector3> roots) => [.. new BloodWays([.. courses], roots).Vessels];

    private static int Nearest(IReadOnlyList<float[]> rows, Vector3 point)
    {
        var (nearest, least) = (0, float.MaxValue);
        for (var i = 0; i < rows.Count; i++)
        {
            if (Vector3.DistanceSquared(Curve.Point(rows[i]), point) is var distance && distance < least) (nearest, least) = (i, distance);
        }

        return nearest;
    }
}
