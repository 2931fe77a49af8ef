/*
 * Measures how far points lie from a round tube whose radius changes along its course. The
 * constructor refines the rows into a finer course and cuts that into straight pieces, each with a
 * radius that grows or shrinks evenly. Bundled packs the pieces into groups of Lanes.Count, so
 * that Measure handles a whole group at once. Distance, Near and FibreAt all go through Whole,
 * while Core builds a thinner set from the same pieces.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Osmer.Content.Body;

/// <summary>A round tube along a curve, its radius changing on the way. Rows: x y z radius.</summary>
public sealed class Tube : Shape
{
    private readonly record struct Piece(Vector3 From, Vector3 Run, float Radius, float Growth, float Along, float Share)
    {
        /// <summary>
        /// Centre and radius of a ball around the whole piece. The wider end counts, as Growth may
        /// be negative: a run of 10 with radii 2 and 3 gives 5 + 3 = 8.
        /// </summary>
        public Vector4 Ball => new(From + Run / 2, Run.Length() / 2 + MathF.Max(Radius, Radius + Growth));

        /// <summary>
        /// Never zero, because a piece made from a single row has no run and the length is divided
        /// by.
        /// </summary>
        public float Length => MathF.Max(Run.Length(), 1e-4f);

        /// <summary>A ball that grows while it runs along the piece touches a point ahead of the plain foot, by this share of the way aside.</summary>
        public float Lead => MathF.Tan(MathF.Asin(Math.Clamp(Growth / Length, -0.9f, 0.9f)));
    }

    /// <summary>
    /// One group of pieces, each field holding one value per piece, so that a single pass measures
    /// a point against all of them.
    /// </summary>
    private readonly struct Bundle(Piece[] pieces) : IBundle
    {
        private readonly Points from = Lanes.Of(pieces, piece => piece.From), run = Lanes.Of(pieces, piece => piece.Run);
        private readonly Vector<float> perLength = Lanes.Of(pieces, piece => 1 / piece.Length), lead = Lanes.Of(pieces, piece => piece.Lead);
        private readonly Vector<float> radius = Lanes.Of(pieces, piece => piece.Radius), growth = Lanes.Of(pieces, piece => piece.Growth);
        private readonly Vector<float> start = Lanes.Of(pieces, piece => piece.Along), share = Lanes.Of(pieces, piece => piece.Share);

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Vector<float> Measure(in Points point, out Vector<float> along, out Vector<float> across, out Vector<float> around)
        {
            var offset = point - from;
            var foot = offset.Dot(run) * perLength;
            var aside = Vector.SquareRoot((offset.LengthSquared() - foot * foot).AtLeast(0));
            // Held within the piece, which rounds off its ends. With a run of 10, radius 2 and
            // growth 6, lead is 0.75: a point 2 along and 4 aside gets t = (2 + 3) / 10 = 0.5,
            // lies 5 from that centre, and 5 - 2 - 3 = 0 puts it on the surface.
            var t = ((foot + aside * lead) * perLength).Within(0, 1);
            var side = offset - run * t;
            (along, across) = (start + share * t, around = side.X + side.Z);
            return side.Length() - radius - growth * t;
        }
    }

    private const float Closing = 2.2f;

    private readonly List<float[]> fine;
    private readonly Piece[] pieces;
    private readonly Vector2 tendons;

    public Tube(IReadOnlyList<float[]> rows, float startTendon = 0, float endTendon = 0)
    {
        fine = Curve.Through(rows);
        var shares = Curve.Shares(fine);
        pieces = new Piece[Math.Max(1, fine.Count - 1)];
        for (var i = 0; i < pieces.Length; i++)
        {
            float[] a = fine[i], b = fine[Math.Min(i + 1, fine.Count - 1)];
            // Both ends are held to at least 0.1, so growth is the difference of the held radii
            // and neighbouring pieces meet with equal ones.
            var radius = MathF.Max(a[3], 0.1f);
            pieces[i] = new Piece(
                Curve.Point(a), Curve.Point(b) - Curve.Point(a), radius, MathF.Max(b[3], 0.1f) - radius, shares[i],
                shares[Math.Min(i + 1, fine.Count - 1)] - shares[i]);
        }
        tendons = new Vector2(startTendon, endTendon);
        Bounds = fine.Aggregate(Bounds.Empty, (box, row) => box.With(new Bounds(Curve.Point(row), Curve.Point(row)).Grown(row[3])));
    }

    public override Bounds Bounds { get; }

    public override IEnumerable<Vector3> Ends => [Curve.Point(fine[0]), Curve.Point(fine[^1])];

    /// <summary>
    /// Null for a single row, which has no way to follow; VesselTree then doesn't take the part for
    /// a vessel.
    /// </summary>
    public override IReadOnlyList<IReadOnlyList<float[]>>? Courses => fine.Count > 1 ? [fine] : null;

    /// <summary>Made when it is first needed: most readers of the description measure only a few shapes.</summary>
    private Pieces<Bundle> Whole => field ??= Bundled(pieces);

    /// <summary>
    /// Each piece keeps one radius throughout, its starting one but at most 1.2 times the
    /// thickness: for a thickness of 1, 3 becomes 1.2 and 0.5 stays.
    /// </summary>
    public override Shape Core(float thickness) =>
        Bundled(Array.ConvertAll(pieces, piece => new Piece(piece.From, piece.Run, MathF.Min(piece.Radius, thickness * 1.2f), 0, piece.Along, piece.Share)));

    public override float Distance(Vector3 point) => Whole.Distance(point);

    public override Shape Near(Vector3 centre, float radius) => Whole.Near(centre, radius);

    public override Fibre? FibreAt(Vector3 point) => Whole.FibreAt(point);

    private Pieces<Bundle> Bundled(Piece[] all) =>
        new([.. all.Chunk(Lanes.Count).Select(some => (new Bundle(some), Lanes.Around(some, piece => piece.Ball)))], Bounds, tendons, Closing);
}
