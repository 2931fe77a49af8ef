using OpenCvSharp;

namespace Osmer.Engine;

/// <summary>Takes the pictures of a camera and keeps track of a card in them. It is for one thread at a time, and belongs beside the frame.</summary>
/// <param name="cards">Pictures come while they are still being learned.</param>
public sealed class CardWatcher(ICameraSource camera, Task<IReadOnlyList<Card>> cards) : IDisposable
{
    /// <summary>One is shown while the other is written to.</summary>
    private readonly Picture?[] pictures = new Picture?[2];

    private readonly Task<CardFinder> finder = cards.ContinueWith(learned => new CardFinder(learned.Result), TaskScheduler.Default);
    private Task<(Card Card, Homography Place)?>? search;
    private CardFollower? follower;
    private Lens? lens;
    private int turn;

    /// <summary>Waits for the camera's next picture; the one before the last is written over.</summary>
    /// <exception cref="IOException">The camera gives no more pictures.</exception>
    public Sighting Next()
    {
        turn = 1 - turn;
        var picture = pictures[turn] = camera.Read(pictures[turn]);
        using var grey = Grey(picture);
        lens ??= new Lens(grey.Size());
        if ((follower?.Follow(grey) ?? Search(grey)) is not { } place) return new Sighting(picture, (float)lens.Focal, null, null);
        search = null;
        lens.Learn(place);
        return new Sighting(picture, (float)lens.Focal, follower!.Card.Name, CardPose.Of(place, grey.Size(), lens.Focal));
    }

    public void Dispose()
    {
        follower?.Dispose();
        camera.Dispose();
#pragma warning disable RS0030 // The watcher works beside the frame.
        if (cards.IsCompleted) search?.GetAwaiter().GetResult();
#pragma warning restore RS0030
    }

    private static unsafe Mat Grey(Picture picture)
    {
        fixed (byte* pixels = picture.Pixels)
        {
            using var colours = Mat.FromPixelData(picture.Height, picture.Width, MatType.CV_8UC4, (nint)pixels);
            return colours.CvtColor(ColorConversionCodes.RGBA2GRAY);
        }
    }

    /// <summary>A search takes as long as several pictures. A live camera goes on meanwhile, and the follower makes up for the way since; a film waits.</summary>
    private Homography? Search(Mat grey)
    {
        search ??= FindAsync(grey.Clone());
        if (camera.IsLive && !search.IsCompleted) return null;
#pragma warning disable RS0030 // The watcher works beside the frame.
        var result = search.GetAwaiter().GetResult();
#pragma warning restore RS0030
        search = null;
        if (result is not var (card, place)) return null;
        follower?.Dispose();
        follower = new CardFollower(card, place);
        return follower.Follow(grey);
    }

    private Task<(Card Card, Homography Place)?> FindAsync(Mat own) => finder.ContinueWith(ready =>
    {
        using (own) return ready.Result.Find(own);
    }, TaskScheduler.Default);
}
