using OpenCvSharp;

namespace Osmer.Engine;

/// <summary>Follows a card from frame to frame: draws what it should look like, and sees where that has moved to.</summary>
internal sealed class CardFollower : IDisposable
{
    private const int LeastAgreeing = 12;
    private const double LeastLikeness = 0.35;

    /// <summary>So many pixels around a mark are compared.</summary>
    private const int Window = 21;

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
        if (Move(frame, place, scale: 0.5, reach: 3, tolerance: 3) is not { } near || Move(frame, near, scale: 1, reach: 1, tolerance: 1.5) is not { } exact) return null;
        using var seen = Card.LayFlat(frame, exact);
        return Card.Likeness(seen) < LeastLikeness ? null : place = exact;
    }

    public void Dispose() => grey.Dispose();

    /// <param name="frame">The next frame.</param>
    /// <param name="guess">Where the card may lie.</param>
    /// <param name="scale">How large the frame is looked at.</param>
    /// <param name="reach">How often the pictures are halved to find large steps.</param>
    /// <param name="tolerance">By how many pixels of the frame a mark may stray from the others.</param>
    private Homography? Move(Mat frame, Homography guess, double scale, int reach, double tolerance)
    {
        var part = PartAround(guess, (int)((Window << reach) / scale), frame.Size());
        if (part.Width < Window || part.Height < Window) return null;
        // The middle of a pixel stays the middle.
        var toSeen = Homography.Scale(scale, (scale - 1) / 2 - scale * part.X, (scale - 1) / 2 - scale * part.Y);
        using var seenFrame = new Mat();
        using var cut = new Mat(frame, part);
        Cv2.Resize(cut, seenFrame, default, scale, scale, InterpolationFlags.Area);
        var placed = guess.Then(toSeen);
        using var matrix = placed.ToMat();
        using var expected = new Mat(seenFrame.Size(), MatType.CV_8U, Scalar.All(130));
        Cv2.WarpPerspective(grey, expected, matrix, seenFrame.Size(), InterpolationFlags.Area, BorderTypes.Transparent);
        using var before = Sharp(expected);
        using var now = Sharp(seenFrame);
        Point2f[] from = [.. marks.Select(placed.Apply).Select(point => new Point2f((float)point.X, (float)point.Y))];
        var to = (Point2f[])from.Clone();
        Cv2.CalcOpticalFlowPyrLK(before, now, from, ref to, out var found, out _, new Size(Window, Window), reach);
        int[] seen = [.. Enumerable.Range(0, marks.Length).Where(i => found[i] != 0 && IsInside(from[i], seenFrame) && IsInside(to[i], seenFrame))];
        if (seen.Length < LeastAgreeing) return null;
        var toFrame = toSeen.Inverse();
        using var agree = new Mat();
        using var moved = Cv2.FindHomography(
            seen.Select(i => marks[i]), seen.Select(i => toFrame.Apply(new Point2d(to[i].X, to[i].Y))), HomographyMethods.USAC_MAGSAC, tolerance, agree, 1000, 0.999);
        if (moved.Empty() || Cv2.CountNonZero(agree) < LeastAgreeing) return null;
        var better = Homography.From(moved);
        return Card.CanLieAt(better) ? better : null;
    }

    /// <summary>The part of the frame in which the card lies, with room for its way; all else costs time and tells nothing.</summary>
    private OpenCvSharp.Rect PartAround(Homography guess, int room, Size frame)
    {
        Point2d[] corners = [.. new Point2d[] { new(0, 0), new(grey.Width, 0), new(grey.Width, grey.Height), new(0, grey.Height) }.Select(guess.Apply)];
        var (left, top) = (Limit(corners.Min(corner => corner.X) - room, frame.Width), Limit(corners.Min(corner => corner.Y) - room, frame.Height));
        var (right, bottom) = (Limit(corners.Max(corner => corner.X) + room, frame.Width), Limit(corners.Max(corner => corner.Y) + room, frame.Height));
        return new OpenCvSharp.Rect(left, top, right - left, bottom - top);

        static int Limit(double value, int most) => (int)Math.Clamp(value, 0, most);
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
