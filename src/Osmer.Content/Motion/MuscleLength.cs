using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Tells how long a muscle is in a pose: along its own line, in a wide sheet along its bands of fibres,
/// and in one with tendons at many vertebrae from the lowest to the highest.</summary>
public sealed class MuscleLength
{
    private const int Bands = 8, Pieces = 12;

    /// <summary>This share of the vertices makes the lowest end of a muscle with many tendons, and as many the highest.</summary>
    private const float End = 0.02f;

    private readonly RiggedPart muscle;
    private readonly Strand[] strands;
    private readonly Pose rest;

    /// <summary>For each band across the sheet its vertices, in pieces from origin to insertion.</summary>
    private readonly int[][][] bands;

    /// <param name="muscle">The muscle.</param>
    /// <param name="rest">The pose in which it is described.</param>
    public MuscleLength(RiggedPart muscle, Pose rest)
    {
        (this.muscle, this.rest) = (muscle, rest);
        // Behind its own line may stand that of the muscle whose tendon it ends in.
        strands = muscle.Strands is [var own, ..] && own.Name == muscle.Built.Name ? [own] : muscle.Strands;
        bands = HasLine || !HasFibres ? [] : muscle.Built.Mesh.Textures.Any(fibre => fibre.Y >= Part.TailsFrom) ? [Ends(muscle.Built.Mesh.Positions)] : Divide(muscle.Built.Mesh.Textures);
    }

    public bool HasLine => strands.Length > 0;

    /// <summary>Of a ring without fibres nobody can tell how long it is.</summary>
    public bool IsKnown => HasLine || HasFibres;

    private bool HasFibres => muscle.Built.Mesh.Textures.Any(fibre => fibre.Y is >= 0 and <= 1);

    /// <summary>How long the flesh on its line is, measured by its length at rest.</summary>
    public float BellyIn(Pose pose) => strands.Average(strand => strand.Belly(pose));

    /// <summary>In millimetres.</summary>
    public float In(Pose pose)
    {
        if (HasLine) return strands.Average(strand => strand.LengthIn(pose));
        var places = PosedPart.In(pose, rest, muscle).Positions;
        if (bands.Length == 0) return 0;
        return bands.Average(band =>
        {
            var line = Array.ConvertAll(band, piece => piece.Aggregate(Vector3.Zero, (sum, vertex) => sum + places[vertex]) / piece.Length);
            return line.Zip(line.Skip(1), Vector3.Distance).Sum();
        });
    }

    private static int[][] Ends(Vector3[] places)
    {
        int[] upward = [.. Enumerable.Range(0, places.Length).OrderBy(i => places[i].Y)];
        var count = (int)(places.Length * End) + 1;
        return [upward[..count], upward[^count..]];
    }

    private static int[][][] Divide(Vector2[] fibres)
    {
        var (first, last) = (fibres.Min(fibre => fibre.X), fibres.Max(fibre => fibre.X));
        return
        [
            .. Enumerable.Range(0, fibres.Length)
                .GroupBy(i => Math.Min(Bands - 1, (int)((fibres[i].X - first) / (last - first) * Bands)))
                .Select(band => band.GroupBy(i => Math.Min(Pieces - 1, (int)(fibres[i].Y * Pieces))).OrderBy(piece => piece.Key).Select(piece => piece.ToArray()).ToArray()),
        ];
    }
}
