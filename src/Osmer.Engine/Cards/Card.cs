using OpenCvSharp;

namespace Osmer.Engine;

/// <summary>A printed picture that the camera knows. Learning one takes long enough to be done beside the frame.</summary>
public sealed class Card
{
    /// <summary>The paper, in millimetres.</summary>
    public const int Width = 148, Height = 210;

    /// <summary>Marks keep this far from the edge of a picture.</summary>
    internal const int Rim = 24;

    private const int PixelsPerMillimetre = 4, LearnedHeight = 300, MarkCount = 320;

    private readonly string file;
    private readonly Mat flat;

    /// <exception cref="InvalidDataException">The file is no picture.</exception>
    public Card(string name, string file)
    {
        (Name, this.file) = (name, file);
        using var grey = ReadGrey();
        flat = LayFlat(grey, Homography.Scale(1));
        var scale = (double)LearnedHeight / grey.Height;
        using var small = grey.Resize(new Size(), scale, scale, InterpolationFlags.Area);
        // What lies around a card is unknown: marks at its edge are learned on a middle grey.
        Cv2.CopyMakeBorder(small, small, Rim, Rim, Rim, Rim, BorderTypes.Constant, Scalar.All(130));
        using var eye = ORB.Create(MarkCount, 1.2f, 6, 15, fastThreshold: 8);
        eye.DetectAndCompute(small, null, out var points, Signs);
        Marks = [.. points.Select(point => new Point2d((point.Pt.X - Rim) / scale, (point.Pt.Y - Rim) / scale))];
    }

    public string Name { get; }

    /// <summary>In the pixels of <see cref="ReadGrey"/>, as all places on a card are.</summary>
    internal static Point2d[] Corners { get; } =
        [.. new Point2d[] { new(0, 0), new(Width, 0), new(Width, Height), new(0, Height) }.Select(corner => corner * PixelsPerMillimetre)];

    /// <summary>Points that can be found again.</summary>
    internal Point2d[] Marks { get; }

    /// <summary>What each of the marks looks like, a row for each.</summary>
    internal Mat Signs { get; } = new();

    /// <summary>A sheet of paper shows its front, isn't folded, and has a size that can be made out.</summary>
    internal static bool CanLieAt(Homography place)
    {
        var seen = Corners.Select(place.Apply).ToArray();
        var area = 0.0;
        for (var i = 0; i < 4; i++)
        {
            var (a, b, c) = (seen[i], seen[(i + 1) % 4], seen[(i + 2) % 4]);
            if ((b.X - a.X) * (c.Y - b.Y) - (b.Y - a.Y) * (c.X - b.X) <= 0) return false;
            area += (a.X * b.Y - b.X * a.Y) / 2;
        }

        return area is > 1500 and < 5e6;
    }

    /// <summary>A place of a frame seen from above, without what the light does: slow changes taken out, the rest made equally strong.</summary>
    internal static Mat LayFlat(Mat frame, Homography place)
    {
        using var matrix = place.Inverse().Then(Homography.Scale(1.0 / PixelsPerMillimetre)).ToMat();
        using Mat seen = new(), exact = new(), slow = new(), quick = new();
        Cv2.WarpPerspective(frame, seen, matrix, new Size(Width, Height), InterpolationFlags.Area);
        seen.ConvertTo(exact, MatType.CV_32F);
        Cv2.GaussianBlur(exact, slow, new Size(0, 0), 14);
        Cv2.Subtract(exact, slow, quick);
        Cv2.MeanStdDev(quick, out var mean, out var spread);
        var strength = 1 / Math.Max(spread.Val0, 1);
        var even = new Mat();
        quick.ConvertTo(even, MatType.CV_32F, strength, -mean.Val0 * strength);
        return even;
    }

    /// <summary>How much a place that was laid flat looks like this card: 1 is the very same, 0 is anything.</summary>
    internal double Likeness(Mat seen) => seen.Dot(flat) / (Width * Height);

    /// <summary>Only the card that is followed needs its whole picture, so none keeps it.</summary>
    internal Mat ReadGrey()
    {
        using var whole = Cv2.ImRead(file, ImreadModes.Grayscale);
        if (whole.Empty()) throw new InvalidDataException($"'{file}' is no picture.");
        return whole.Resize(new Size(Width * PixelsPerMillimetre, Height * PixelsPerMillimetre), 0, 0, InterpolationFlags.Area);
    }
}
