/*
 * Renders the room camera's pictures from a simple pinhole model, so that card recognition can be
 * tested against a known focal length, distance and tilt. The constructor draws the card files and
 * then hands the instance to RoomCamera as its source. Each Read paints a grey desk and, while
 * Lying names a card, loads that file and warps it to where See projects its corners.
 */
using System.Runtime.InteropServices;
using OpenCvSharp;
using Osmer.AugmentedReality;

namespace Osmer.Viewer.Tests.AugmentedReality;

/// <summary>Plays the camera: it looks at the middle of a card on a plain desk, from the card's foot and 40 degrees off the upright.</summary>
internal sealed class DeskCamera : ICameraSource
{
    public const int Width = 640, Height = 480;
    /// <summary>
    /// Tilt is in degrees; Distance has the unit of Card.Width and Card.Height, and Focal is in
    /// pixels.
    /// </summary>
    public const float Focal = 600, Distance = 400, Tilt = 40;

    /// <summary>Prints these cards into the viewer's folder, and becomes its camera.</summary>
    public DeskCamera(params string[] cards)
    {
        Directory.CreateDirectory(CardShelf.Folder);
        // The index seeds the pattern, so a card at the same place in the list looks the same in
        // each run, while the cards of one call differ.
        foreach (var (index, name) in cards.Index()) Print(name, new Random(index));
        Lying = cards[0];
        RoomCamera.Current.Source = () => this;
    }

    /// <summary>The card on the desk, if any.</summary>
    public string? Lying { get; set; }

    public bool IsBroken { get; set; }

    public bool IsLive => false;

    private string Folder { get; } = CardShelf.Folder;

    public Picture Read(Picture? into)
    {
        if (IsBroken) throw new IOException("The plug was pulled.");
        using var frame = new Mat(Height, Width, MatType.CV_8UC3, Scalar.All(120));
        if (Lying is { } name)
        {
            using var card = Cv2.ImRead(Path.Combine(Folder, name + ".jpg"));
            Point2f[] corners = [new(0, 0), new(card.Width, 0), new(card.Width, card.Height), new(0, card.Height)];
            using var place = Cv2.GetPerspectiveTransform(corners, corners.Select(corner => See(corner.X / 2 - Card.Width / 2f, corner.Y / 2 - Card.Height / 2f)));
            // The transparent border leaves the grey desk as it is wherever the card does not
            // reach.
            Cv2.WarpPerspective(card, frame, place, frame.Size(), InterpolationFlags.Linear, BorderTypes.Transparent);
        }

        using var colours = frame.CvtColor(ColorConversionCodes.BGR2RGBA);
        var picture = new Picture(Width, Height);
        Marshal.Copy(colours.Data, picture.Pixels, 0, picture.Pixels.Length);
        return picture;
    }

    public void Dispose()
    {
    }

    /// <summary>
    /// Takes an offset from the card's middle. 100 towards the foot comes nearer the lens: the
    /// scale is 600 / (400 - 64.3), about 1.79, which puts the point near y = 377.
    /// </summary>
    private static Point2f See(float across, float down)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Tilt));
        var scale = Focal / (Distance - down * sin);
        return new Point2f(Width / 2f + across * scale, Height / 2f + down * cos * scale);
    }

    private void Print(string name, Random random)
    {
        // Drawn at two pixels per unit of card size, which is why Read halves the corners.
        using var card = new Mat(Card.Height * 2, Card.Width * 2, MatType.CV_8UC3, Scalar.White);
        for (var i = 0; i < 120; i++)
            card.Rectangle(new OpenCvSharp.Rect(random.Next(card.Width), random.Next(card.Height), random.Next(10, 40), random.Next(10, 40)), Scalar.All(random.Next(220)), -1);
        card.ImWrite(Path.Combine(Folder, name + ".jpg"));
    }
}
