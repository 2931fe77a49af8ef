using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A curved plate through a grid of points, each with its half thickness: shoulder blade, iliac wing, fan-shaped muscles.
/// Fibres run along each row, from its first point to its last.</summary>
public sealed class Sheet : Shape
{
    private readonly record struct Corner(Vector3 Point, float Thick, float Along, float Across);

    /// <summary>A triangle of the middle surface. What its distance needs again and again is worked out once.</summary>
    private readonly struct Piece
    {
        public readonly Corner A;
        public readonly Vector3 B, C;
        public readonly float Bb, Bc, Cc, Area, Side, ThickB, ThickC, AlongB, AlongC, AcrossB, AcrossC;

        /// <summary>A ball around the piece and its thickness; most pieces are ruled out by it.</summary>
        public readonly Vector3 Middle;
        public readonly float Reach;

        public Piece Thinned(float most) => new(
            A with { Thick = MathF.Min(A.Thick, most) },
            A with { Point = A.Point + B, Thick = MathF.Min(A.Thick + ThickB, most) },
            A with { Point = A.Point + C, Thick = MathF.Min(A.Thick + ThickC, most) });

        public Piece(Corner a, Corner b, Corner c)
        {
            (A, B, C) = (a, b.Point - a.Point, c.Point - a.Point);
            (Bb, Bc, Cc) = (MathF.Max(B.LengthSquared(), 1e-9f), Vector3.Dot(B, C), MathF.Max(C.LengthSquared(), 1e-9f));
            (Area, Side) = (MathF.Max(Bb * Cc - Bc * Bc, 1e-9f), MathF.Max((C - B).LengthSquared(), 1e-9f));
            (ThickB, ThickC) = (b.Thick - a.Thick, c.Thick - a.Thick);
            (AlongB, AlongC, AcrossB, AcrossC) = (b.Along - a.Along, c.Along - a.Along, b.Across - a.Across, c.Across - a.Across);
            Middle = (a.Point + b.Point + c.Point) / 3;
            Reach = MathF.Max(a.Thick, MathF.Max(b.Thick, c.Thick))
                + MathF.Max(Vector3.Distance(a.Point, Middle), MathF.Max(Vector3.Distance(b.Point, Middle), Vector3.Distance(c.Point, Middle)));
        }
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
        Ends = [.. rows.SelectMany(row => new[] { Curve.Point(row[0]), Curve.Point(row[^1]) })];
        var columns = rows[0].Count;
        var fineRows = PiecesFor(Enumerable.Range(0, columns).Max(c => Length(rows.Select(row => row[c]).ToList())));
        var fineColumns = PiecesFor(rows.Max(Length));
        var grid = new Corner[fineRows + 1, fineColumns + 1];
        var width = rows.Zip(rows.Skip(1), (a, b) => Vector3.Distance(Curve.Point(a[columns / 2]), Curve.Point(b[columns / 2]))).Sum();
        for (var j = 0; j <= fineColumns; j++)
        {
            var line = rows.Select(row => On(row, (float)j / fineColumns)).ToList();
            for (var i = 0; i <= fineRows; i++)
            {
                var p = On(line, (float)i / fineRows);
                grid[i, j] = new Corner(Curve.Point(p), MathF.Max(p[3], 0.2f), (float)j / fineColumns, width * i / fineRows);
            }
        }

        var list = new List<Piece>();
        for (var i = 0; i < fineRows; i++)
        {
            for (var j = 0; j < fineColumns; j++)
            {
                list.Add(new Piece(grid[i, j], grid[i + 1, j], grid[i, j + 1]));
                list.Add(new Piece(grid[i + 1, j + 1], grid[i, j + 1], grid[i + 1, j]));
            }
        }
        pieces = [.. list];
        runs = Runs(pieces);
        Bounds = grid.Cast<Corner>().Aggregate(Bounds.Empty, (box, corner) => box.With(new Bounds(corner.Point, corner.Point).Grown(corner.Thick)));
    }

    private Sheet(Sheet whole, Piece[] pieces)
    {
        (this.pieces, startTendon, endTendon, Bounds, Ends) = (pieces, whole.startTendon, whole.endTendon, whole.Bounds, whole.Ends);
        runs = Runs(pieces);
    }

    public override Bounds Bounds { get; }

    public override IEnumerable<Vector3> Ends { get; }

    public override Shape Core(float thickness) => new Sheet(this, Array.ConvertAll(pieces, piece => piece.Thinned(thickness)));

    public override float Distance(Vector3 point)
    {
        var least = float.MaxValue;
        for (var r = 0; r < runs.Length; r++)
        {
            if (Vector3.DistanceSquared(point, runs[r].Middle) >= Square(least + runs[r].Reach)) continue;
            foreach (ref readonly var piece in pieces.AsSpan(r * RunLength, Math.Min(RunLength, pieces.Length - r * RunLength)))
            {
                if (Vector3.DistanceSquared(point, piece.Middle) < Square(least + piece.Reach))
                    least = MathF.Min(least, DistanceTo(piece, point, out _, out _));
            }
        }
        return least;
    }

    public override Shape Near(Vector3 centre, float radius)
    {
        var reach = Distance(centre) + radius * 2.1f;
        var near = Pieces.Pick(pieces, (in Piece piece) => Vector3.DistanceSquared(centre, piece.Middle) < Square(reach + piece.Reach) && DistanceTo(piece, centre, out _, out _) <= reach);
        return near == pieces ? this : new Sheet(this, near);
    }

    public override Fibre? FibreAt(Vector3 point)
    {
        float least = float.MaxValue, along = 0, across = 0;
        foreach (ref readonly var piece in pieces.AsSpan())
        {
            if (Vector3.DistanceSquared(point, piece.Middle) < Square(least + piece.Reach) && DistanceTo(piece, point, out var v, out var w) is var distance && distance < least)
            {
                least = distance;
                along = piece.A.Along + piece.AlongB * v + piece.AlongC * w;
                across = piece.A.Across + piece.AcrossB * v + piece.AcrossC * w;
            }
        }
        return Fibre.At(along, across, startTendon, endTendon);
    }

    private static Run[] Runs(Piece[] pieces)
    {
        var runs = new Run[(pieces.Length + RunLength - 1) / RunLength];
        for (var r = 0; r < runs.Length; r++)
        {
            ReadOnlySpan<Piece> run = pieces.AsSpan(r * RunLength, Math.Min(RunLength, pieces.Length - r * RunLength));
            var middle = (run[0].Middle + run[^1].Middle) / 2;
            float reach = 0;
            foreach (ref readonly var piece in run)
                reach = MathF.Max(reach, Vector3.Distance(middle, piece.Middle) + piece.Reach);
            runs[r] = new Run(middle, reach);
        }
        return runs;
    }

    private static float Square(float value) => value > 0 ? value * value : 0;

    private static int PiecesFor(float length) => Math.Clamp((int)(length / 5.5f), 1, 56);

    private static float Length(IReadOnlyList<float[]> row) =>
        row.Zip(row.Skip(1), (a, b) => Vector3.Distance(Curve.Point(a), Curve.Point(b))).Sum();

    private static float[] On(IReadOnlyList<float[]> row, float t)
    {
        if (row.Count == 1) return row[0];
        var place = t * (row.Count - 1);
        var i = Math.Min((int)place, row.Count - 2);
        return Curve.Between(row, i, place - i);
    }

    /// <summary>Distance to the nearest point of a triangle, less the thickness there; v and w are its shares of B and C.</summary>
    private static float DistanceTo(in Piece piece, Vector3 point, out float v, out float w)
    {
        var ap = point - piece.A.Point;
        float toB = Vector3.Dot(ap, piece.B), toC = Vector3.Dot(ap, piece.C);
        v = (piece.Cc * toB - piece.Bc * toC) / piece.Area;
        w = (piece.Bb * toC - piece.Bc * toB) / piece.Area;
        if (v < 0 || w < 0 || v + w > 1) (v, w) = OnEdge(piece, ap, toB, toC);
        return (ap - piece.B * v - piece.C * w).Length() - piece.A.Thick - piece.ThickB * v - piece.ThickC * w;
    }

    /// <summary>For a point beside a triangle the nearest place lies on one of its three edges.</summary>
    private static (float V, float W) OnEdge(in Piece piece, Vector3 ap, float toB, float toC)
    {
        float alongB = Math.Clamp(toB / piece.Bb, 0, 1), alongC = Math.Clamp(toC / piece.Cc, 0, 1);
        var alongSide = Math.Clamp((toC - toB + piece.Bb - piece.Bc) / piece.Side, 0, 1);
        float b = (ap - piece.B * alongB).LengthSquared(), c = (ap - piece.C * alongC).LengthSquared();
        var side = (ap - piece.B * (1 - alongSide) - piece.C * alongSide).LengthSquared();
        return b <= c && b <= side ? (alongB, 0) : c <= side ? (0, alongC) : (1 - alongSide, alongSide);
    }
}
