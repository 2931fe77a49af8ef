using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A round tube along a curve, its radius changing on the way. Rows: x y z radius.</summary>
public sealed class Tube : Shape
{
    private readonly record struct Piece(Vector3 From, Vector3 Run, float Radius, float Growth, float Along, float Share)
    {
        /// <summary>A ball around the piece; most pieces are ruled out by it.</summary>
        public readonly Vector3 Middle = From + Run / 2;
        public readonly float Reach = Run.Length() / 2 + MathF.Max(Radius, Radius + Growth);
    }

    private readonly List<float[]> fine;
    private readonly Piece[] pieces;
    private readonly float startTendon, endTendon;

    public Tube(IReadOnlyList<float[]> rows, float startTendon = 0, float endTendon = 0)
    {
        fine = Curve.Through(rows);
        var shares = Curve.Shares(fine);
        pieces = new Piece[Math.Max(1, fine.Count - 1)];
        for (var i = 0; i < pieces.Length; i++)
        {
            float[] a = fine[i], b = fine[Math.Min(i + 1, fine.Count - 1)];
            var radius = MathF.Max(a[3], 0.1f);
            pieces[i] = new Piece(Curve.Point(a), Curve.Point(b) - Curve.Point(a), radius, MathF.Max(b[3], 0.1f) - radius, shares[i], shares[Math.Min(i + 1, fine.Count - 1)] - shares[i]);
        }
        (this.startTendon, this.endTendon) = (startTendon, endTendon);
        Bounds = fine.Aggregate(Bounds.Empty, (box, row) => box.With(new Bounds(Curve.Point(row), Curve.Point(row)).Grown(row[3])));
    }

    private Tube(Tube whole, Piece[] pieces)
    {
        (fine, this.pieces, startTendon, endTendon, Bounds) = (whole.fine, pieces, whole.startTendon, whole.endTendon, whole.Bounds);
    }

    public override Bounds Bounds { get; }

    public override IEnumerable<Vector3> Ends => [Curve.Point(fine[0]), Curve.Point(fine[^1])];

    public override IReadOnlyList<IReadOnlyList<float[]>>? Courses => fine.Count > 1 ? [fine] : null;

    public override Shape Core(float thickness) =>
        new Tube(this, Array.ConvertAll(pieces, piece => new Piece(piece.From, piece.Run, MathF.Min(piece.Radius, thickness * 1.2f), 0, piece.Along, piece.Share)));

    public override float Distance(Vector3 point)
    {
        var least = float.MaxValue;
        foreach (ref readonly var piece in pieces.AsSpan())
        {
            if (least + piece.Reach is var reach && reach > 0 && Vector3.DistanceSquared(point, piece.Middle) < reach * reach)
                least = MathF.Min(least, DistanceTo(piece, point, out _));
        }
        return least;
    }

    public override Shape Near(Vector3 centre, float radius)
    {
        var reach = Distance(centre) + radius * 2.2f;
        var near = Pieces.Pick(pieces, (in Piece piece) => Vector3.DistanceSquared(centre, piece.Middle) < (reach + piece.Reach) * (reach + piece.Reach) && DistanceTo(piece, centre, out _) <= reach);
        return near == pieces ? this : new Tube(this, near);
    }

    public override Fibre? FibreAt(Vector3 point)
    {
        float least = float.MaxValue, along = 0;
        Vector3 side = default;
        foreach (var piece in pieces)
        {
            if (DistanceTo(piece, point, out var t) is var distance && distance < least)
                (least, along, side) = (distance, piece.Along + piece.Share * t, point - piece.From - piece.Run * t);
        }
        return Fibre.At(along, side.X + side.Z, startTendon, endTendon);
    }

    /// <summary>Distance to a ball that grows while it runs along the piece; it touches a point a little ahead of the plain foot.</summary>
    private static float DistanceTo(in Piece piece, Vector3 point, out float t)
    {
        var offset = point - piece.From;
        var length = MathF.Max(piece.Run.Length(), 1e-4f);
        var foot = Vector3.Dot(offset, piece.Run) / length;
        var aside = MathF.Sqrt(MathF.Max(offset.LengthSquared() - foot * foot, 0));
        var slope = Math.Clamp(piece.Growth / length, -0.9f, 0.9f);
        t = Math.Clamp((foot + aside * slope / MathF.Sqrt(1 - slope * slope)) / length, 0, 1);
        return (offset - piece.Run * t).Length() - piece.Radius - piece.Growth * t;
    }
}
