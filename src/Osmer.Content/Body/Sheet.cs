using System.Numerics;
using System.Runtime.CompilerServices;

namespace Osmer.Content.Body;

/// <summary>A curved plate through a grid of points, each with its half thickness: shoulder blade, iliac wing, fan-shaped muscles.
/// Fibres run along each row, from its first point to its last.</summary>
public sealed class Sheet : Shape
{
    private readonly record struct Corner(Vector3 Point, float Thick, float Along, float Across)
    {
        public Vector3 Values => new(Thick, Along, Across);
    }

    /// <summary>A triangle of the middle surface.</summary>
    private sealed record Piece(Corner A, Corner B, Corner C)
    {
        public Vector3 ToB => B.Point - A.Point;

        public Vector3 ToC => C.Point - A.Point;

        public Vector4 Ball
        {
            get
            {
                var middle = (A.Point + B.Point + C.Point) / 3;
                return new Vector4(middle, MathF.Max(A.Thick, MathF.Max(B.Thick, C.Thick))
                    + MathF.Max(Vector3.Distance(A.Point, middle), MathF.Max(Vector3.Distance(B.Point, middle), Vector3.Distance(C.Point, middle))));
            }
        }
    }

    private readonly struct Bundle : IBundle
    {
        private const float Tiny = 1e-9f;

        /// <summary>So near to the sheet's edge, in millimetres, a place counts as on it.</summary>
        private const float Edge = 0.01f;

        private readonly Points a, b, c;
        private readonly Vector<float> bb, bc, cc, perBb, perCc, perArea, perSide;
        private readonly float width, rim;

        /// <summary>Thickness, along and across: at the first corner, and how they change towards the others.</summary>
        private readonly Points atA, towardsB, towardsC;

        /// <param name="width">From the first row of the sheet to its last.</param>
        /// <param name="rim">The way around its edge, from the face to the middle of the edge.</param>
        public Bundle(Piece[] pieces, float width, float rim)
        {
            (this.width, this.rim) = (width, rim);
            (a, b, c) = (Lanes.Of(pieces, piece => piece.A.Point), Lanes.Of(pieces, piece => piece.ToB), Lanes.Of(pieces, piece => piece.ToC));
            (bb, bc, cc) = (b.LengthSquared().AtLeast(Tiny), b.Dot(c), c.LengthSquared().AtLeast(Tiny));
            var one = Vector<float>.One;
            (perBb, perCc, perArea, perSide) = (one / bb, one / cc, one / (bb * cc - bc * bc).AtLeast(Tiny), one / (c - b).LengthSquared().AtLeast(Tiny));
            atA = Lanes.Of(pieces, piece => piece.A.Values);
            (towardsB, towardsC) = (Lanes.Of(pieces, piece => piece.B.Values) - atA, Lanes.Of(pieces, piece => piece.C.Values) - atA);
        }

        /// <summary>Distance to the nearest point of a triangle, less the thickness there; v and w are its shares of the sides b and c.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Vector<float> Measure(in Points point, out Vector<float> along, out Vector<float> across, out Vector<float> around)
        {
            var offset = point - a;
            Vector<float> onB = offset.Dot(b), onC = offset.Dot(c), v = (cc * onB - bc * onC) * perArea, w = (bb * onC - bc * onB) * perArea;
            var beside = Vector.LessThan(Vector.MinNative(v, w), Vector<float>.Zero) | Vector.GreaterThan(v + w, Vector<float>.One);
            var (edgeV, edgeW) = OnEdge(offset, onB, onC);
            (v, w) = (Vector.ConditionalSelect(beside, edgeV, v), Vector.ConditionalSelect(beside, edgeW, w));
            (along, across) = (atA.Y + towardsB.Y * v + towardsC.Y * w, atA.Z + towardsB.Z * v + towardsC.Z * w);
            offset -= b * v + c * w;
            var away = offset.Length();
            around = across + OverEdge(offset, across, away);
            return away - atA.X - towardsB.X * v - towardsC.X * w;
        }

        /// <summary>How far a place lies around the sheet's first or last row, so that the fibres go on over the round edge as close as elsewhere.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private Vector<float> OverEdge(in Points offset, Vector<float> across, Vector<float> away)
        {
            Vector<float> riseB = towardsB.Z, riseC = towardsC.Z, onB = (cc * riseB - bc * riseC) * perArea, onC = (bb * riseC - bc * riseB) * perArea;
            var beside = (offset.Dot(b) * onB + offset.Dot(c) * onC) / Vector.SquareRoot((onB * riseB + onC * riseC).AtLeast(Tiny));
            var beforeFirst = Vector.ConditionalSelect(Vector.LessThan(across, new Vector<float>(Edge)), Vector.Min(beside, Vector<float>.Zero), Vector<float>.Zero);
            beside = Vector.ConditionalSelect(Vector.GreaterThan(across, new Vector<float>(width - Edge)), Vector.Max(beside, Vector<float>.Zero), beforeFirst);
            var above = Vector.SquareRoot((away * away - beside * beside).AtLeast(0));
            return beside / (Vector.Abs(beside) + above).AtLeast(Tiny) * rim;
        }

        /// <summary>For a point beside a triangle the nearest place lies on one of its three edges.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private (Vector<float> V, Vector<float> W) OnEdge(in Points offset, Vector<float> onB, Vector<float> onC)
        {
            Vector<float> alongB = (onB * perBb).Within(0, 1), alongC = (onC * perCc).Within(0, 1);
            Vector<float> alongSide = ((onC - onB + bb - bc) * perSide).Within(0, 1), back = Vector<float>.One - alongSide;
            Vector<float> fromB = (offset - b * alongB).LengthSquared(), fromC = (offset - c * alongC).LengthSquared();
            var fromSide = (offset - b * back - c * alongSide).LengthSquared();
            Vector<int> isB = Vector.LessThanOrEqual(fromB, Vector.MinNative(fromC, fromSide)), isC = Vector.LessThanOrEqual(fromC, fromSide);
            return (Vector.ConditionalSelect(isB, alongB, Vector.ConditionalSelect(isC, Vector<float>.Zero, back)),
                Vector.ConditionalSelect(isB, Vector<float>.Zero, Vector.ConditionalSelect(isC, alongC, alongSide)));
        }
    }

    private const float Closing = 2.1f;

    private readonly Corner[,] grid;
    private readonly Vector2 tendons;

    public Sheet(IReadOnlyList<IReadOnlyList<float[]>> rows, float startTendon = 0, float endTendon = 0)
    {
        tendons = new Vector2(startTendon, endTendon);
        Ends = [.. rows.SelectMany(row => new[] { Curve.Point(row[0]), Curve.Point(row[^1]) })];
        var columns = rows[0].Count;
        var fineRows = PiecesFor(Enumerable.Range(0, columns).Max(c => Length(rows.Select(row => row[c]).ToList())));
        var fineColumns = PiecesFor(rows.Max(Length));
        grid = new Corner[fineRows + 1, fineColumns + 1];
        for (var j = 0; j <= fineColumns; j++)
        {
            var line = rows.Select(row => On(row, (float)j / fineColumns)).ToList();
            for (var i = 0; i <= fineRows; i++)
            {
                var p = On(line, (float)i / fineRows);
                grid[i, j] = new Corner(Curve.Point(p), MathF.Max(p[3], 0.2f), (float)j / fineColumns, 0);
            }
        }

        // Across counts along the middle of the rows.
        for (int i = 1, middle = fineColumns / 2; i <= fineRows; i++)
        {
            var across = grid[i - 1, middle].Across + Vector3.Distance(grid[i - 1, middle].Point, grid[i, middle].Point);
            for (var j = 0; j <= fineColumns; j++) grid[i, j] = grid[i, j] with { Across = across };
        }

        Bounds = grid.Cast<Corner>().Aggregate(Bounds.Empty, (box, corner) => box.With(new Bounds(corner.Point, corner.Point).Grown(corner.Thick)));
    }

    public override Bounds Bounds { get; }

    public override IEnumerable<Vector3> Ends { get; }

    private Pieces<Bundle> Whole => field ??= Bundled(float.MaxValue);

    public override Shape Core(float thickness) => Bundled(thickness);

    public override float Distance(Vector3 point) => Whole.Distance(point);

    public override Shape Near(Vector3 centre, float radius) => Whole.Near(centre, radius);

    public override Fibre? FibreAt(Vector3 point) => Whole.FibreAt(point);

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

    /// <summary>Strips of two rows make bundles that are about as long as wide.</summary>
    private Pieces<Bundle> Bundled(float thickest)
    {
        var last = grid.GetLength(0) - 1;
        var (width, rim) = (grid[last, 0].Across, MathF.PI / 2 * Enumerable.Range(0, grid.GetLength(1)).Average(j => (grid[0, j].Thick + grid[last, j].Thick) / 2));
        var bundles = Enumerable.Range(0, last).Chunk(2).SelectMany(rows => Strip(rows).Chunk(Lanes.Count));
        return new([.. bundles.Select(some => (new Bundle(some, width, rim), Lanes.Around(some, piece => piece.Ball)))], Bounds, tendons, Closing);

        IEnumerable<Piece> Strip(int[] rows) =>
            from j in Enumerable.Range(0, grid.GetLength(1) - 1)
            from i in rows
            from piece in (Piece[])[new(At(i, j), At(i + 1, j), At(i, j + 1)), new(At(i + 1, j + 1), At(i, j + 1), At(i + 1, j))]
            select piece;

        Corner At(int i, int j) => grid[i, j] with { Thick = MathF.Min(grid[i, j].Thick, thickest) };
    }
}
