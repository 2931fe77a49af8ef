using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A curved plate through a grid of points, each with its half thickness: shoulder blade, iliac wing, fan-shaped muscles.
/// Fibres run along each row, from its first point to its last.</summary>
public sealed class Sheet : Shape
{
    private readonly record struct Corner(Vector3 Point, float Thick, float Along, float Across);

    private readonly record struct Piece(Corner A, Corner B, Corner C)
    {
        /// <summary>A ball around the piece and its thickness; most pieces are ruled out by it.</summary>
        public readonly Vector3 Middle = (A.Point + B.Point + C.Point) / 3;
        public readonly float Reach = MathF.Max(A.Thick, MathF.Max(B.Thick, C.Thick)) + MathF.Sqrt(MathF.Max(
            Vector3.DistanceSquared(A.Point, (A.Point + B.Point + C.Point) / 3), MathF.Max(
            Vector3.DistanceSquared(B.Point, (A.Point + B.Point + C.Point) / 3), Vector3.DistanceSquared(C.Point, (A.Point + B.Point + C.Point) / 3))));
    }

    /// <summary>A ball around a run of pieces, tried before the pieces themselves.</summary>
    private readonly record struct Run(Vector3 Middle, float Reach);

    private const int RunLength = 12;

    private readonly Piece[] pieces;
    private readonly Run[] runs;
    private readonly float startTendon, endTendon;

    public Sheet(IReadOnlyList<IReadOnlyList<float[]>> rows, float startTendon = 0, float endTendon = 0)
    {
        (this.startTendon, this.endTendon) = (startTendon, endTendon);
        int columns = rows[0].Count;
        int fineRows = PiecesFor(Enumerable.Range(0, columns).Max(c => Length(rows.Select(row => row[c]).ToList())));
        int fineColumns = PiecesFor(rows.Max(Length));
        var grid = new Corner[fineRows + 1, fineColumns + 1];
        float width = rows.Zip(rows.Skip(1), (a, b) => Vector3.Distance(Curve.Point(a[columns / 2]), Curve.Point(b[columns / 2]))).Sum();
        for (int j = 0; j <= fineColumns; j++)
        {
            List<float[]> line = rows.Select(row => On(row, (float)j / fineColumns)).ToList();
            for (int i = 0; i <= fineRows; i++)
            {
                float[] p = On(line, (float)i / fineRows);
                grid[i, j] = new Corner(Curve.Point(p), MathF.Max(p[3], 0.2f), (float)j / fineColumns, width * i / fineRows);
            }
        }

        var list = new List<Piece>();
        for (int i = 0; i < fineRows; i++)
            for (int j = 0; j < fineColumns; j++)
            {
                list.Add(new Piece(grid[i, j], grid[i + 1, j], grid[i, j + 1]));
                list.Add(new Piece(grid[i + 1, j + 1], grid[i, j + 1], grid[i + 1, j]));
            }
        pieces = [.. list];
        runs = Runs(pieces);
        Bounds = grid.Cast<Corner>().Aggregate(Bounds.Empty, (box, corner) => box.With(new Bounds(corner.Point, corner.Point).Grown(corner.Thick)));
    }

    private Sheet(Sheet whole, Piece[] pieces)
    {
        (this.pieces, startTendon, endTendon, Bounds) = (pieces, whole.startTendon, whole.endTendon, whole.Bounds);
        runs = Runs(pieces);
    }

    public override Bounds Bounds { get; }

    public override float Distance(Vector3 point)
    {
        float least = float.MaxValue;
        for (int r = 0; r < runs.Length; r++)
        {
            if (Vector3.DistanceSquared(point, runs[r].Middle) >= Square(least + runs[r].Reach))
                continue;
            foreach (ref readonly Piece piece in pieces.AsSpan(r * RunLength, Math.Min(RunLength, pieces.Length - r * RunLength)))
                if (Vector3.DistanceSquared(point, piece.Middle) < Square(least + piece.Reach))
                    least = MathF.Min(least, DistanceTo(piece, point, out _, out _));
        }
        return least;
    }

    public override Shape Near(Vector3 centre, float radius)
    {
        float reach = Distance(centre) + radius * 2.1f;
        Piece[] near = Pieces.Pick(pieces, (in Piece piece) => Vector3.DistanceSquared(centre, piece.Middle) < Square(reach + piece.Reach) && DistanceTo(piece, centre, out _, out _) <= reach);
        return near == pieces ? this : new Sheet(this, near);
    }

    public override Fibre? FibreAt(Vector3 point)
    {
        float least = float.MaxValue, along = 0, across = 0;
        foreach (ref readonly Piece piece in pieces.AsSpan())
            if (Vector3.DistanceSquared(point, piece.Middle) < Square(least + piece.Reach) && DistanceTo(piece, point, out float v, out float w) is var distance && distance < least)
            {
                least = distance;
                along = piece.A.Along + (piece.B.Along - piece.A.Along) * v + (piece.C.Along - piece.A.Along) * w;
                across = piece.A.Across + (piece.B.Across - piece.A.Across) * v + (piece.C.Across - piece.A.Across) * w;
            }
        return Fibre.At(along, across, startTendon, endTendon);
    }

    private static Run[] Runs(Piece[] pieces)
    {
        var runs = new Run[(pieces.Length + RunLength - 1) / RunLength];
        for (int r = 0; r < runs.Length; r++)
        {
            ReadOnlySpan<Piece> run = pieces.AsSpan(r * RunLength, Math.Min(RunLength, pieces.Length - r * RunLength));
            Vector3 middle = (run[0].Middle + run[^1].Middle) / 2;
            float reach = 0;
            foreach (ref readonly Piece piece in run)
                reach = MathF.Max(reach, Vector3.Distance(middle, piece.Middle) + piece.Reach);
            runs[r] = new Run(middle, reach);
        }
        return runs;
    }

    private static float Square(float value) => value > 0 ? value * value : 0;

    private static int PiecesFor(float length) => Math.Clamp((int)(length / 4), 1, 64);

    private static float Length(IReadOnlyList<float[]> row) =>
        row.Zip(row.Skip(1), (a, b) => Vector3.Distance(Curve.Point(a), Curve.Point(b))).Sum();

    private static float[] On(IReadOnlyList<float[]> row, float t)
    {
        if (row.Count == 1)
            return row[0];
        float place = t * (row.Count - 1);
        int i = Math.Min((int)place, row.Count - 2);
        return Curve.Between(row, i, place - i);
    }

    /// <summary>Distance to the nearest point of a triangle, less the thickness there; v and w are its shares of B and C.</summary>
    private static float DistanceTo(in Piece piece, Vector3 point, out float v, out float w)
    {
        Vector3 ab = piece.B.Point - piece.A.Point, ac = piece.C.Point - piece.A.Point, ap = point - piece.A.Point;
        float abab = ab.LengthSquared(), abac = Vector3.Dot(ab, ac), acac = ac.LengthSquared();
        float apab = Vector3.Dot(ap, ab), apac = Vector3.Dot(ap, ac);
        float area = MathF.Max(abab * acac - abac * abac, 1e-9f);
        v = (acac * apab - abac * apac) / area;
        w = (abab * apac - abac * apab) / area;
        if (v < 0 || w < 0 || v + w > 1)
        {
            // Outside: the nearest point lies on one of the three edges.
            float alongB = Math.Clamp(apab / MathF.Max(abab, 1e-9f), 0, 1);
            float alongC = Math.Clamp(apac / MathF.Max(acac, 1e-9f), 0, 1);
            Vector3 bc = ac - ab;
            float alongBc = Math.Clamp(Vector3.Dot(ap - ab, bc) / MathF.Max(bc.LengthSquared(), 1e-9f), 0, 1);
            float toB = (ap - ab * alongB).LengthSquared(), toC = (ap - ac * alongC).LengthSquared(), toBc = (ap - ab - bc * alongBc).LengthSquared();
            (v, w) = toB <= toC && toB <= toBc ? (alongB, 0f) : toC <= toBc ? (0f, alongC) : (1 - alongBc, alongBc);
        }
        float thick = piece.A.Thick + (piece.B.Thick - piece.A.Thick) * v + (piece.C.Thick - piece.A.Thick) * w;
        return (ap - ab * v - ac * w).Length() - thick;
    }
}
