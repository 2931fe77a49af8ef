/*
 * Recognises a known card in a single frame, with no earlier place to go by. The constructor pools
 * the cards' marks into one table; Find matches the marks that Look gathers from the frame against
 * it and lets them vote by card. For the strongest candidates it estimates a homography from card
 * to frame, which Confirm refines before it compares the pictures themselves. The first confirmed
 * candidate ends the search.
 */
using OpenCvSharp;

namespace Osmer.Engine;

/// <summary>Tells which card lies in a frame, and where.</summary>
internal sealed class CardFinder
{
    private const int MarksOfTile = 160, Tiles = 4, MostCandidates = 6, LeastAgreeing = 10;

    /// <summary>In so many of their 256 bits two marks may differ.</summary>
    private const int FarthestMatch = 64;

    private const double LeastLikeness = 0.5;

    private readonly IReadOnlyList<Card> cards;
    /// <summary>
    /// Row i describes marks[i], so both must grow together and in the same order.
    /// </summary>
    private readonly Mat known = new();
    private readonly List<(Card Card, Point2d Place)> marks = [];

    public CardFinder(IReadOnlyList<Card> cards)
    {
        this.cards = cards;
        foreach (var card in cards.Where(card => card.Marks.Length > 0))
        {
            known.PushBack(card.Signs);
            marks.AddRange(card.Marks.Select(mark => (card, mark)));
        }
    }

    public (Card Card, Homography Place)? Find(Mat frame)
    {
        using var signs = new Mat();
        var points = Look(frame, signs);
        if (signs.Empty() || known.Empty()) return null;
        using var matcher = new BFMatcher(NormTypes.Hamming);
        // Closer matches weigh more: 10 at distance 24 sum to 400 and outrank 20 at distance 54,
        // which sum to 200.
        var candidates = matcher.Match(signs, known).Where(match => match.Distance < FarthestMatch).GroupBy(match => marks[match.TrainIdx].Card)
            .Where(matches => matches.Count() >= LeastAgreeing).OrderByDescending(matches => matches.Sum(match => FarthestMatch - match.Distance));
        foreach (var candidate in candidates.Take(MostCandidates))
        {
            using var agree = new Mat();
            using var matrix = Cv2.FindHomography(
                candidate.Select(match => marks[match.TrainIdx].Place), candidate.Select(match => points[match.QueryIdx]),
                HomographyMethods.USAC_MAGSAC, 4, agree, 2000, 0.999);
            if (!matrix.Empty() && Cv2.CountNonZero(agree) >= LeastAgreeing && Confirm(frame, candidate.Key, Homography.From(matrix)) is { } found) return found;
        }

        return null;
    }

    /// <summary>Looks at the frame tile by tile: in one go, a page of writing would take all marks for itself.</summary>
    private static List<Point2d> Look(Mat frame, Mat signs)
    {
        using var eye = ORB.Create(MarksOfTile, 1.2f, 8, 15, fastThreshold: 8);
        var points = new List<Point2d>();
        for (var tile = 0; tile < Tiles * Tiles; tile++)
        {
            var (left, right) = Span(tile % Tiles, frame.Width);
            var (top, bottom) = Span(tile / Tiles, frame.Height);
            using var part = new Mat(frame, new OpenCvSharp.Range(top, bottom), new OpenCvSharp.Range(left, right));
            using var found = new Mat();
            eye.DetectAndCompute(part, null, out var some, found);
            if (found.Empty()) continue;
            // Row i of signs belongs to points[i]; Find relies on this through QueryIdx.
            signs.PushBack(found);
            points.AddRange(some.Select(point => new Point2d(point.Pt.X + left, point.Pt.Y + top)));
        }

        return points;

        // Neighbouring tiles overlap by twice the rim, since ORB finds nothing close to a
        // picture's edge. In a frame 640 wide, tile 1 spans 136 to 344 rather than 160 to 320.
        static (int, int) Span(int index, int length) => (Math.Max(0, length * index / Tiles - Card.Rim), Math.Min(length, length * (index + 1) / Tiles + Card.Rim));
    }

    /// <summary>Cards can share most of their picture; once the place is exact, the rest of it tells them apart.</summary>
    private (Card, Homography)? Confirm(Mat frame, Card card, Homography rough)
    {
        if (!Card.CanLieAt(rough)) return null;
        using var follower = new CardFollower(card, rough);
        if (follower.Follow(frame) is not { } place) return null;
        using var seen = Card.LayFlat(frame, place);
        // This may be another card than the one whose marks matched, even one without marks; the
        // place holds for it too, as all cards share one size.
        var likest = cards.MaxBy(other => other.Likeness(seen))!;
        return likest.Likeness(seen) >= LeastLikeness ? (likest, place) : null;
    }
}
