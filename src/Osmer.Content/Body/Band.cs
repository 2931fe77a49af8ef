using System.Numerics;
using System.Runtime.CompilerServices;

namespace Osmer.Content.Body;

/// <summary>A flattened tube along a curve: ribs, shafts with an oval section, muscle bellies.
/// Rows: x y z, half the width, half the thickness, and if need be a twist in degrees.
/// The width lies along the guide direction or, for what wraps a limb, around an upright axis.</summary>
public sealed class Band : Shape
{
    /// <summary>A cut across the band: its middle, the direction of the band and of its width there, half the width and half the thickness.</summary>
    private readonly record struct Cut(Vector3 Middle, Vector3 Ahead, Vector3 Wide, float Width, float Thick, float Along)
    {
        /// <summary>By how much the band grows there, a millimetre.</summary>
        public Vector2 Growth { get; init; }

        public float[] Row => [Middle.X, Middle.Y, Middle.Z, Width, Thick, Wide.X, Wide.Y, Wide.Z];
    }

    private readonly record struct Piece(Cut From, Cut To)
    {
        public Vector3 Run => To.Middle - From.Middle;

        /// <summary>How the width turns. Which of its two ends is called the first doesn't matter.</summary>
        public Vector3 Turn => (Vector3.Dot(From.Wide, To.Wide) < 0 ? -To.Wide : To.Wide) - From.Wide;

        public Vector4 Ball => new(From.Middle + Run / 2, Run.Length() / 2 + MathF.Max(MathF.Max(From.Width, To.Width), MathF.Max(From.Thick, To.Thick)));
    }

    private readonly struct Bundle(Piece[] pieces, float power, float girth) : IBundle
    {
        /// <summary>A band more square than this is no belly but a strap, with its fibres side by side.</summary>
        private const float Slab = 5;

        private const float Tiny = 1e-6f;

        private readonly Points from = Lanes.Of(pieces, piece => piece.From.Middle), run = Lanes.Of(pieces, piece => piece.Run);
        private readonly Points ahead = Lanes.Of(pieces, piece => piece.From.Ahead), aheadThere = Lanes.Of(pieces, piece => piece.To.Ahead);
        private readonly Points wide = Lanes.Of(pieces, piece => piece.From.Wide), turn = Lanes.Of(pieces, piece => piece.Turn);
        private readonly Vector<float> shortened = Lanes.Of(pieces, piece => piece.Turn.LengthSquared() / 2);
        private readonly Vector<float> width = Lanes.Of(pieces, piece => piece.From.Width), widthGrowth = Lanes.Of(pieces, piece => piece.To.Width - piece.From.Width);
        private readonly Vector<float> thick = Lanes.Of(pieces, piece => piece.From.Thick), thickGrowth = Lanes.Of(pieces, piece => piece.To.Thick - piece.From.Thick);
        private readonly Vector<float> widening = Lanes.Of(pieces, piece => piece.From.Growth.X), wideningMore = Lanes.Of(pieces, piece => piece.To.Growth.X - piece.From.Growth.X);
        private readonly Vector<float> thickening = Lanes.Of(pieces, piece => piece.From.Growth.Y), thickeningMore = Lanes.Of(pieces, piece => piece.To.Growth.Y - piece.From.Growth.Y);
        private readonly Vector<float> start = Lanes.Of(pieces, piece => piece.From.Along), share = Lanes.Of(pieces, piece => piece.To.Along - piece.From.Along);

        /// <summary>A point belongs to the cut that passes through it. Neighbouring pieces share a cut, so a wide band has a smooth edge where it bends.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Vector<float> Measure(in Points point, out Vector<float> along, out Vector<float> across, out Vector<float> around)
        {
            var offset = point - from;
            Vector<float> behind = offset.Dot(ahead), before = (run - offset).Dot(aheadThere);
            var t = (behind / (behind + before).AtLeast(Tiny)).Within(0, 1);
            offset -= run * t;
            along = start + share * t;
            across = offset.Dot(wide + turn * t) * (Vector<float>.One + shortened * t * (Vector<float>.One - t));
            Vector<float> widthHere = width + widthGrowth * t, thickHere = thick + thickGrowth * t;
            var rest = Vector.SquareRoot((offset.LengthSquared() - across * across).AtLeast(0));
            Vector<float> perWidthHere = Vector<float>.One / widthHere, perThickHere = Vector<float>.One / thickHere, sideways = Vector.Abs(across) * perWidthHere;
            around = power > Slab ? across : across * perWidthHere / (sideways + rest * perThickHere).AtLeast(Tiny) * girth;
            return Vector.MaxNative(FromOval(Vector.Abs(across), rest, perWidthHere, perThickHere, t), -Vector.MinNative(widthHere, thickHere));
        }

        private static Vector<float> Raised(Vector<float> values, float exponent) => Vector.Exp(Vector.Log(values) * exponent);

        /// <summary>The oval's implicit value over its slope, as in Ball; the ends are rounded by the thickness.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private Vector<float> FromOval(Vector<float> across, Vector<float> rest, Vector<float> perAcross, Vector<float> perRest, Vector<float> t)
        {
            Vector<float> x = (across * perAcross).AtLeast(Tiny), y = (rest * perRest).AtLeast(Tiny);
            var (steepX, steepY) = power == 2 ? (x, y) : (Raised(x, power - 1), Raised(y, power - 1));
            var sum = steepX * x + steepY * y;
            var value = power == 2 ? Vector.SquareRoot(sum) : Raised(sum, 1 / power);
            Vector<float> slopeX = steepX * perAcross, slopeY = steepY * perRest;
            var slopeAhead = slopeX * x * (widening + wideningMore * t) + slopeY * y * (thickening + thickeningMore * t);
            return (value - Vector<float>.One) * sum / Vector.SquareRoot(value * value * (slopeX * slopeX + slopeY * slopeY) + slopeAhead * slopeAhead);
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
        var cuts = new Cut[fine.Count];
        for (var i = 0; i < cuts.Length; i++)
        {
            var row = fine[i];
            float[] last = fine[Math.Max(i - 1, 0)], next = fine[Math.Min(i + 1, fine.Count - 1)];
            var way = Curve.Point(next) - Curve.Point(last);
            var ahead = Vector3.Normalize(way);
            var along = axis is { } centre ? Vector3.Cross(ahead, new Vector3(row[0] - centre.X, 0, row[2] - centre.Y)) : guide;
            var wide = Vector3.Normalize(along - ahead * Vector3.Dot(along, ahead));
            if (row.Length > 5)
                wide = Vector3.Transform(wide, Quaternion.CreateFromAxisAngle(ahead, row[5] * MathF.PI / 180));
            cuts[i] = new Cut(Curve.Point(row), ahead, wide, MathF.Max(row[3], 0.2f), MathF.Max(row[4], 0.2f), shares[i])
            {
                Growth = new Vector2(next[3] - last[3], next[4] - last[4]) / way.Length(),
            };
        }
        pieces = [.. cuts.Zip(cuts.Skip(1), (from, to) => new Piece(from, to))];
        (this.power, tendons) = (power, new Vector2(startTendon, endTendon));
        girth = pieces.Average(piece => MathF.Sqrt(piece.From.Width * piece.From.Thick));
        Bounds = fine.Aggregate(Bounds.Empty, (box, row) => box.With(new Bounds(Curve.Point(row), Curve.Point(row)).Grown(MathF.Max(row[3], row[4]))));
    }

    public override Bounds Bounds { get; }

    public override IEnumerable<Vector3> Ends => [pieces[0].From.Middle, pieces[^1].To.Middle];

    public override IReadOnlyList<IReadOnlyList<float[]>>? Strips => [[.. pieces.Select(piece => piece.From.Row), pieces[^1].To.Row]];

    private Pieces<Bundle> Whole => field ??= Bundled(pieces);

    public override Shape Core(float thickness)
    {
        return Bundled(Array.ConvertAll(pieces, piece => new Piece(Slim(piece.From), Slim(piece.To))));

        // A flat band keeps much of its width, a round belly only a cord.
        Cut Slim(Cut cut) => cut with
        {
            Width = MathF.Min(cut.Width, MathF.Max(thickness * 1.3f, cut.Width * MathF.Min(thickness / cut.Thick, 0.8f))),
            Thick = MathF.Min(cut.Thick, thickness * 1.15f),
        };
    }

    public override float Distance(Vector3 point) => Whole.Distance(point);

    public override Shape Near(Vector3 centre, float radius) => Whole.Near(centre, radius);

    public override Fibre? FibreAt(Vector3 point) => Whole.FibreAt(point);

    private Pieces<Bundle> Bundled(Piece[] all) =>
        new([.. all.Chunk(Lanes.Count).Select(some => (new Bundle(some, power, girth), Lanes.Around(some, piece => piece.Ball)))], Bounds, tendons, Closing);
}
