using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A flattened tube along a curve: ribs, shafts with an oval section, muscle bellies.
/// Rows: x y z, half the width, half the thickness, and if need be a twist in degrees.
/// The width lies along the guide direction or, for what wraps a limb, around an upright axis.</summary>
public sealed class Band : Shape
{
    private readonly record struct Piece(Vector3 From, Vector3 Run, Vector3 Wide, float Width, float WidthGrowth, float Thick, float ThickGrowth, float Along, float Share)
    {
        /// <summary>A ball around the piece; most pieces are ruled out by it.</summary>
        public readonly Vector3 Middle = From + Run / 2;
        public readonly float Reach = Run.Length() / 2 + MathF.Max(MathF.Max(Width, Width + WidthGrowth), MathF.Max(Thick, Thick + ThickGrowth));
    }

    private readonly Piece[] pieces;
    private readonly float power, startTendon, endTendon;

    public Band(IReadOnlyList<float[]> rows, Vector3 guide, Vector2? axis, float power, float startTendon = 0, float endTendon = 0)
    {
        var fine = Curve.Through(rows);
        var shares = Curve.Shares(fine);
        pieces = new Piece[fine.Count - 1];
        for (var i = 0; i < pieces.Length; i++)
        {
            float[] a = fine[i], b = fine[i + 1];
            var run = Curve.Point(b) - Curve.Point(a);
            var ahead = Vector3.Normalize(Curve.Point(fine[Math.Min(i + 2, fine.Count - 1)]) - Curve.Point(fine[Math.Max(i - 1, 0)]));
            var along = axis is { } centre ? Vector3.Cross(ahead, new Vector3(a[0] - centre.X, 0, a[2] - centre.Y)) : guide;
            var wide = Vector3.Normalize(along - ahead * Vector3.Dot(along, ahead));
            if (a.Length > 5)
                wide = Vector3.Transform(wide, Quaternion.CreateFromAxisAngle(ahead, a[5] * MathF.PI / 180));
            float width = MathF.Max(a[3], 0.2f), thick = MathF.Max(a[4], 0.2f);
            pieces[i] = new Piece(Curve.Point(a), run, wide, width, MathF.Max(b[3], 0.2f) - width, thick, MathF.Max(b[4], 0.2f) - thick, shares[i], shares[i + 1] - shares[i]);
        }
        (this.power, this.startTendon, this.endTendon) = (power, startTendon, endTendon);
        Bounds = fine.Aggregate(Bounds.Empty, (box, row) => box.With(new Bounds(Curve.Point(row), Curve.Point(row)).Grown(MathF.Max(row[3], row[4]))));
    }

    private Band(Band whole, Piece[] pieces)
    {
        (this.pieces, power, startTendon, endTendon, Bounds) = (pieces, whole.power, whole.startTendon, whole.endTendon, whole.Bounds);
    }

    public override Bounds Bounds { get; }

    public override IEnumerable<Vector3> Ends => [pieces[0].From, pieces[^1].From + pieces[^1].Run];

    public override Shape Core(float thickness) => new Band(this, Array.ConvertAll(pieces, piece =>
    {
        // A flat band keeps much of its width, a round belly only a cord.
        var width = MathF.Min(piece.Width, MathF.Max(thickness * 1.3f, piece.Width * MathF.Min(thickness / piece.Thick, 0.8f)));
        return new Piece(piece.From, piece.Run, piece.Wide, width, 0, MathF.Min(piece.Thick, thickness * 1.15f), 0, piece.Along, piece.Share);
    }));

    public override float Distance(Vector3 point)
    {
        var least = float.MaxValue;
        foreach (ref readonly var piece in pieces.AsSpan())
        {
            if (least + piece.Reach is var reach && reach > 0 && Vector3.DistanceSquared(point, piece.Middle) < reach * reach)
                least = MathF.Min(least, DistanceTo(piece, point, out _, out _));
        }
        return least;
    }

    public override Shape Near(Vector3 centre, float radius)
    {
        var reach = Distance(centre) + radius * 3f;
        var near = Pieces.Pick(pieces, (in Piece piece) => DistanceTo(piece, centre, out _, out _) <= reach);
        return near == pieces ? this : new Band(this, near);
    }

    public override Fibre? FibreAt(Vector3 point)
    {
        float least = float.MaxValue, along = 0, across = 0;
        foreach (var piece in pieces)
        {
            if (DistanceTo(piece, point, out var t, out var u) is var distance && distance < least)
                (least, along, across) = (distance, piece.Along + piece.Share * t, u);
        }
        return Fibre.At(along, across, startTendon, endTendon);
    }

    private float DistanceTo(in Piece piece, Vector3 point, out float t, out float u)
    {
        var offset = point - piece.From;
        float length = piece.Run.Length(), foot = Vector3.Dot(offset, piece.Run) / length;
        t = Math.Clamp((foot + Ahead(piece, offset, foot, length)) / length, 0, 1);
        offset -= piece.Run * t;
        float width = piece.Width + piece.WidthGrowth * t, thick = piece.Thick + piece.ThickGrowth * t;
        u = Vector3.Dot(offset, piece.Wide);
        var rest = MathF.Sqrt(MathF.Max(offset.LengthSquared() - u * u, 0));

        // The oval's implicit value over its slope, as in Ball; the ends are rounded by the thickness.
        float x = MathF.Abs(u) / width, y = rest / thick, value, slope;
        if (power == 2)
        {
            value = MathF.Sqrt(x * x + y * y);
            slope = MathF.Sqrt(x * x / (width * width) + y * y / (thick * thick)) / MathF.Max(value, 1e-6f);
        }
        else
        {
            float steepX = MathF.Pow(x, power - 1), steepY = MathF.Pow(y, power - 1);
            value = MathF.Pow(steepX * x + steepY * y, 1 / power);
            slope = MathF.Sqrt(steepX * steepX / (width * width) + steepY * steepY / (thick * thick)) * MathF.Pow(MathF.Max(value, 1e-6f), 1 - power);
        }
        return MathF.Max((value - 1) / MathF.Max(slope, 1e-6f), -MathF.Min(width, thick));
    }

    /// <summary>Where the band widens, the nearest oval lies a little ahead of the plain foot; this keeps its ends round without a ridge.</summary>
    private static float Ahead(in Piece piece, Vector3 offset, float foot, float length)
    {
        float u = Vector3.Dot(offset, piece.Wide), aside = MathF.Max(offset.LengthSquared() - foot * foot, 1e-6f);
        float x = u * u / (piece.Width * piece.Width), y = MathF.Max(aside - u * u, 0) / (piece.Thick * piece.Thick);
        var growth = (x * piece.WidthGrowth / piece.Width + y * piece.ThickGrowth / piece.Thick) / MathF.Max(x + y, 1e-6f);
        var radius = MathF.Sqrt(aside / MathF.Max(x + y, 1e-6f));
        var slope = Math.Clamp(growth * radius / length, -0.9f, 0.9f);
        return MathF.Sqrt(aside) * slope / MathF.Sqrt(1 - slope * slope);
    }
}
