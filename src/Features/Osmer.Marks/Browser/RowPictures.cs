using System.Numerics;
using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>Gives rows their pictures a few at a time, those in sight first, and remembers the pictures that came last.</summary>
internal sealed class RowPictures
{
    private const int MostKept = 200;
    private const int MostAtOnce = 4;

    /// <summary>Begins an address that is the picture itself, as Base64.</summary>
    internal const string Written = "data:image/png;base64,";

    /// <summary>Begins the name of a picture that belongs to a bookmark of the host.</summary>
    internal const string Kept = "kept:";

    private const int KeptWidth = 512;

    private readonly List<(UiImage Image, string Url, UiObject? Loading)> waiting = [];
    private readonly OrderedDictionary<string, Photo> kept = [];
    private readonly List<Routine> serving = [];

    public static RowPictures Current => ViewerContext.Current.Shared<RowPictures>();

    /// <param name="loading">Stands in for the picture, and stays when none comes.</param>
    public void Show(UiImage image, string url, UiObject? loading = null)
    {
        if (url.Length == 0 || image.Picture is not null) return;
        if (kept.TryGetValue(url, out var photo))
        {
            Put(image, photo, loading);
            return;
        }
        waiting.Add((image, url, loading));
        serving.RemoveAll(routine => routine.IsDone);
        if (serving.Count < MostAtOnce) serving.Add(Tick.StartTasklingInvoke(Serve()));
    }

    private static void Put(UiImage image, Photo photo, UiObject? loading)
    {
        (image.Picture, image.Visible) = (photo, true);
        loading?.Visible = false;
    }

    private static bool IsInSight(UiImage image) =>
        image is { IsShown: true, Ui: { } ui } && image.ToRoot(Vector2.Zero).Y is var top && top < ui.Size.Y && top + image.Height > 0;

    /// <summary>Only the marks of this device name files: an address from the server never does.</summary>
    private static Task<(Picture? Picture, string Error)> Load(string url) =>
        url.StartsWith(Written, StringComparison.Ordinal) ? Task.Run<(Picture?, string)>(() => (Picture.Decode(Convert.FromBase64String(url[Written.Length..])), ""))
        : url.StartsWith(Kept, StringComparison.Ordinal) ? Task.Run<(Picture?, string)>(() => (ReadKept(Path.GetFileName(url[Kept.Length..])), ""))
        : MarkSaveDialogOffLine.isOffLine && url.StartsWith(PublicData.instance!.filePath, StringComparison.Ordinal)
            ? Task.Run<(Picture?, string)>(() => (Picture.Decode(OrdinaryFile.ReadAllBytes(url)), ""))
            : ViewerContext.Current.Servers.FromView(url) is { Length: > 0 } address
                ? ImageCache.Current.Load(address, refresh: false)
                : Task.FromResult<(Picture?, string)>((null, ""));

    /// <summary>They are as large as the screen.</summary>
    private static Picture ReadKept(string name)
    {
        var picture = Picture.Decode(OrdinaryFile.ReadAllBytes($"{PublicData.instance!.filePath}img/{name}"));
        return picture.CutTo(KeptWidth, Math.Max(1, picture.Height * KeptWidth / picture.Width));
    }

    private IEnumerator<Step?> Serve()
    {
        // The rows have their places after the next layout.
        yield return null;
        while (TakeNext() is var (image, url, loading))
        {
            if (!kept.ContainsKey(url))
            {
                var request = Load(url);
                yield return Step.Of(request);
                if (request is not { IsCompletedSuccessfully: true, Result.Picture: { } picture }) continue;
                if (kept.Count == MostKept) kept.RemoveAt(0);
                kept[url] = Photo.FromPicture(picture);
            }
            if (!image.IsDisposed) Put(image, kept[url], loading);
        }
    }

    private (UiImage Image, string Url, UiObject? Loading)? TakeNext()
    {
        waiting.RemoveAll(entry => entry.Image.IsDisposed);
        if (waiting.Count == 0) return null;
        var place = Math.Max(0, waiting.FindIndex(entry => IsInSight(entry.Image)));
        var next = waiting[place];
        waiting.RemoveAt(place);
        return next;
    }
}
