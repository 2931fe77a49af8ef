using System.Numerics;
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>One picture of a section, which comes from the content server; only the one that was asked for last is shown.</summary>
/// <param name="image">Where it is shown.</param>
internal sealed class SectionImage(UiImage image)
{
    private const int FailureText = 3400;
    private const float ToastSeconds = 3;

    private const string ThroughBrain = "BL1";

    /// <summary>A picture that comes sooner needs no cover.</summary>
    private const double Patience = 0.3;

    private Routine? loading;
    private bool isCovered;

    /// <summary>What the key does while one waits for the picture.</summary>
    public Action? Escape { get; set; }

    public bool IsLoading => loading is { IsDone: false };

    /// <summary>The part of the screen that the picture fills.</summary>
    public Rect? OnScreen
    {
        get
        {
            if (image.Picture is not { } picture) return null;
            var (start, end) = (UIManager.Ui.ToScreen(image.ToRoot(default)), UIManager.Ui.ToScreen(image.ToRoot(image.Size)));
            var (room, middle) = (Vector2.Abs(end - start), (start + end) / 2);
            var size = new Vector2(picture.Width, picture.Height) * MathF.Min(room.X / picture.Width, room.Y / picture.Height);
            return new Rect(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);
        }
    }

    public static string UrlOf(string name) => $"{ViewerContext.Current.Servers.Resources}/poumian/v5/{Uri.EscapeDataString(name)}.png";

    /// <summary>Has a picture come that somebody may want to see next, for a server may draw it only then.</summary>
    public static void Prepare(string name) => ImageCache.Current.Load(UrlOf(name), refresh: false);

    /// <summary>A server that draws sections needs seconds before its first one, and more before the first through the brain. So that is none which somebody waits for.</summary>
    public static void WakeServer() => _ = (ImageCache.At(UrlOf(ThroughBrain)) with { Patience = WebLink.UsualTime }).Load();

    public void Load(string name)
    {
        Clear();
        loading = Tick.StartTasklingInvoke(Fetch(UrlOf(name)));
    }

    public void Clear()
    {
        loading?.Stop();
        Cover(false);
        var old = image.Picture as Photo;
        image.Picture = null;
        old?.Dispose();
    }

    private IEnumerator<Step?> Fetch(string url)
    {
        var clock = ViewerContext.Current.World.Clock;
        var (download, coverTime) = (ImageCache.Current.Load(url, refresh: false), clock.RealTime + Patience);
        yield return Step.Until(() => download.IsCompleted || clock.RealTime > coverTime);
        Cover(!download.IsCompleted);
        yield return Step.Until(() => download.IsCompleted);
        Cover(false);
        if (download is { IsCompletedSuccessfully: true, Result.Picture: { } picture }) image.Picture = Photo.FromPicture(picture);
        else ToastManager.Instance.CreatToast(MultiLanguageSystem.Instance.GetTxtContent(FailureText), ToastSeconds);
    }

    private void Cover(bool isOn)
    {
        if (isCovered != isOn) UIFunction.instance?.SetLoading(isOn, Escape);
        isCovered = isOn;
    }
}
