using OpenCvSharp;

namespace Osmer.Engine;

/// <summary>Follows a card from frame to frame: draws what it should look like, and sees where that has moved to.</summary>
internal sealed class CardFollower : IDisposable
{
    private const int LeastAgreeing = 12;
    private const double LeastLikeness = 0.35;

    private readonly Mat grey;
    private readonly Point2d[] marks;
    private Homography place;

    public CardFollower(Card card, Homography place)
    {
        Card = card;
        grey = card.ReadGrey();
        this.place = place;
        using var soft = new Mat();
        Cv2.GaussianBlur(grey, soft, new Size(0, 0), 3);
        marks = [.. Cv2.GoodFeaturesToTrack(soft, 150, 0.01, 22, null!, 9, false, 0.04).Select(mark => new Point2d(mark.X, mark.Y))];
    }

    public Card Card { get; }

    /// <summary>Where the card lies in the next frame; nothing when it can't be seen any more.</summary>
    public Homography? Follow(Mat frame)
    {
        if (Move(frame, place, reach: 4, tolerance: 3) is not { } near || Move(frame, near, reach: 1, tolerance: 1.5) is not { } exact) return null;
        using var seen = Card.LayFlat(frame, exact);
        return Card.Likeness(seen) < LeastLikeness ? null : place = exact;
    }

    public void Dispose() => grey.Dispose();

    /// <param name="frame">The next frame.</param>
    /// <param name="guess">Where the card may lie.</param>
    /// <param name="reach">How often the pictures are halved to find large steps.</param>
    /// <param name="tolerance">By how many pixels a mark may stray from the others.</param>
    private Homography? Move(Mat frame, Homography guess, int reach, double tolerance)
    {
        using var matrix = guess.ToMat();
        using var expected = new Mat(frame.Size(), MatType.CV_8U, Scalar.All(130));
        Cv2.WarpPerspective(grey, expected, matrix, frame.Size(), InterpolationFlags.Area, BorderTypes.Transparent);
        using var before = Sharp(expected);
        using var now = Sharp(frame);
        Point2f[] from = [.. marks.Select(guess.Apply).Select(point => new Point2f((float)point.X, (float)point.Y))];
        var to = (Point2f[])from.Clone();
        Cv2.CalcOpticalFlowPyrLK(before, now, from, ref to, out var found, out _, new Size(21, 21), reach);
        int[] seen = [.. Enumerable.Range(0, marks.Length).Where(i => found[i] != 0 && IsInside(from[i], frame) && IsInside(to[i], frame))];
        if (seen.Length < LeastAgreeing) return null;
        using var agree = new Mat();
        using var moved = Cv2.FindHomography(
            seen.Select(i => marks[i]), seen.Select(i => new Point2d(to[i].X, to[i].Y)), HomographyMethods.USAC_MAGSAC, tolerance, agree, 1000, 0.999);
        if (moved.Empty() || Cv2.CountNonZero(agree) < LeastAgreeing) return null;
        var better = Homography.From(moved);
        return Card.CanLieAt(better) ? better : null;
    }

    private static bool IsInside(Point2f point, Mat frame) => point.X >= 0 && point.Y >= 0 && point.X < frame.Width && point.Y < frame.Height;

    /// <summary>Only edges and patterns, whatever the light.</summary>
    private static Mat Sharp(Mat grey)
    {
        using var slow = new Mat();
        Cv2.BoxFilter(grey, slow, MatType.CV_8U, new Size(31, 31));
        var sharp = new Mat();
        Cv2.AddWeighted(grey, 1, slow, -1, 128, sharp);
        return sharp;
    }
}
