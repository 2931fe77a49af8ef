using System.Numerics;
using System.Runtime.CompilerServices;

namespace Osmer.Content.Body;

/// <summary>A flattened tube along a curve: ribs, shafts with an oval section, muscle bellies.
/// Rows: x y z, half the width, half the thickness, and if need be a twist in degrees.
/// The width lies along the guide direction or, for what wraps a limb, around an upright axis.</summary>
public sealed class Band : Shape
{
    private readonly record struct Piece(Vector3 From, Vector3 Run, Vector3 Wide, float Width, float WidthGrowth, float Thick, float ThickGrowth, float Along, float Share)
    {
        public Vector4 Ball => new(From + Run / 2, Run.Length() / 2 + MathF.Max(MathF.Max(Width, Width + WidthGrowth), MathF.Max(Thick, Thick + ThickGrowth)));
    }

    private readonly struct Bundle(Piece[] pieces, float power, float girth) : IBundle
    {
        /// <summary>A band more square than this is no belly but a strap, with its fibres side by side.</summary>
        private const float Slab = 5;

        private const float Tiny = 1e-6f;

        private readonly Points from = Lanes.Of(pieces, piece => piece.From), run = Lanes.Of(pieces, piece => piece.Run), wide = Lanes.Of(pieces, piece => piece.Wide);
        private readonly Vector<float> perLength = Lanes.Of(pieces, piece => 1 / MathF.Max(piece.Run.Length(), Tiny));
        private readonly Vector<float> width = Lanes.Of(pieces, piece => piece.Width), perWidth = Lanes.Of(pieces, piece => 1 / piece.Width);
        private readonly Vector<float> widthGrowth = Lanes.Of(pieces, piece => piece.WidthGrowth);
        private readonly Vector<float> thick = Lanes.Of(pieces, piece => piece.Thick), perThick = Lanes.Of(pieces, piece => 1 / piece.Thick);
        private readonly Vector<float> thickGrowth = Lanes.Of(pieces, piece => piece.ThickGrowth);
        private readonly Vector<float> start = Lanes.Of(pieces, piece => piece.Along), share = Lanes.Of(pieces, piece => piece.Share);

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Vector<float> Measure(in Points point, out Vector<float> along, out Vector<float> across, out Vector<float> around)
        {
            var offset = point - from;
            var foot = offset.Dot(run) * perLength;
            var t = ((foot + Ahead(offset, foot)) * perLength).Within(0, 1);
            offset -= run * t;
            (along, across) = (start + share * t, offset.Dot(wide));
            Vector<float> widthHere = width + widthGrowth * t, thickHere = thick + thickGrowth * t;
            var rest = Vector.SquareRoot((offset.LengthSquared() - across * across).AtLeast(0));
            Vector<float> perWidthHere = Vector<float>.One / widthHere, perThickHere = Vector<float>.One / thickHere, sideways = Vector.Abs(across) * perWidthHere;
            around = power > Slab ? across : across * perWidthHere / (sideways + rest * perThickHere).AtLeast(Tiny) * girth;
            return Vector.MaxNative(FromOval(Vector.Abs(across), rest, perWidthHere, perThickHere), -Vector.MinNative(widthHere, thickHere));
        }

        private static Vector<float> Raised(Vector<float> values, float exponent) => Vector.Exp(Vector.Log(values) * exponent);

        /// <summary>The oval's implicit value over its slope, as in Ball; the ends are rounded by the thickness.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private Vector<float> FromOval(Vector<float> across, Vector<float> rest, Vector<float> perAcross, Vector<float> perRest)
        {
            Vector<float> x = (across * perAcross).AtLeast(Tiny), y = (rest * perRest).AtLeast(Tiny);
            var (steepX, steepY) = power == 2 ? (x, y) : (Raised(x, power - 1), Raised(y, power - 1));
            var sum = steepX * x + steepY * y;
            var value = power == 2 ? Vector.SquareRoot(sum) : Raised(sum, 1 / power);
            Vector<float> slopeX = steepX * perAcross, slopeY = steepY * perRest;
            return (value - Vector<float>.One) * sum / (value * Vector.SquareRoot(slopeX * slopeX + slopeY * slopeY));
        }

        /// <summary>Where the band widens, the nearest oval lies a little ahead of the plain foot; this keeps its ends round without a ridge.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private Vector<float> Ahead(in Points offset, Vector<float> foot)
        {
            Vector<float> u = offset.Dot(wide), aside = (offset.LengthSquared() - foot * foot).AtLeast(Tiny);
            Vector<float> x = u * u * perWidth * perWidth, y = (aside - u * u).AtLeast(0) * perThick * perThick;
            var perBoth = Vector<float>.One / (x + y).AtLeast(Tiny);
            var growth = (x * widthGrowth * perWidth + y * thickGrowth * perThick) * perBoth;
            var slope = (growth * Vector.SquareRoot(aside * perBoth) * perLength).Within(-0.9f, 0.9f);
            return slope * Vector.SquareRoot(aside / (Vector<float>.One - slope * slope));
        }
    }

    /// <summary>More than for other shapes, for the distance from a flat oval is far from exact.</summary>
    private const float Closing = 3;

    private readonly Piece[] pieces;
    private readonly float power, girth;
    private readonly Vector2 tendons;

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
        (this.power, tendons) = (power, new Vector2(startTendon, endTendon));
        girth = pieces.Average(piece => MathF.Sqrt(piece.Width * piece.Thick));
        Bounds = fine.Aggregate(Bounds.Empty, (box, row) => box.With(new Bounds(Curve.Point(row), Curve.Point(row)).Grown(MathF.Max(row[3], row[4]))));
    }

    public override Bounds Bounds { get; }

    public override IEnumerable<Vector3> Ends => [pieces[0].From, pieces[^1].From + pieces[^1].Run];

    public override IReadOnlyList<IReadOnlyList<float[]>>? Strips => [[.. pieces.Select(piece => Row(piece, 0)), Row(pieces[^1], 1)]];

    private static float[] Row(Piece piece, float end)
    {
        var place = piece.From + piece.Run * end;
        return [place.X, place.Y, place.Z, piece.Width + piece.WidthGrowth * end, piece.Thick + piece.ThickGrowth * end, piece.Wide.X, piece.Wide.Y, piece.Wide.Z];
    }

    private Pieces<Bundle> Whole => field ??= Bundled(pieces);

    public override Shape Core(float thickness) => Bundled(Array.ConvertAll(pieces, piece =>
    {
        // A flat band keeps much of its width, a round belly only a cord.
        var width = MathF.Min(piece.Width, MathF.Max(thickness * 1.3f, piece.Width * MathF.Min(thickness / piece.Thick, 0.8f)));
        return new Piece(piece.From, piece.Run, piece.Wide, width, 0, MathF.Min(piece.Thick, thickness * 1.15f), 0, piece.Along, piece.Share);
    }));

    public override float Distance(Vector3 point) => Whole.Distance(point);

    public override Shape Near(Vector3 centre, float radius) => Whole.Near(centre, radius);

    public override Fibre? FibreAt(Vector3 point) => Whole.FibreAt(point);

    private Pieces<Bundle> Bundled(Piece[] all) =>
        new([.. all.Chunk(Lanes.Count).Select(some => (new Bundle(some, power, girth), Lanes.Around(some, piece => piece.Ball)))], Bounds, tendons, Closing);
}
