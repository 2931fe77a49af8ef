using Osmer.Ui;
using SkiaSharp;

namespace Osmer.Courseware;

/// <summary>What a list shows of a deck: its name and its first page.</summary>
/// <param name="FirstPage">None for a deck that is damaged or empty.</param>
public sealed record DeckCover(string Title, int PageCount, Photo? FirstPage)
{
    public bool IsDamaged { get; private init; }

    /// <summary>Windows has added ".txt" to the control file, and hides it.</summary>
    public bool HasHiddenEnding { get; private init; }

    /// <summary>Reads files and draws, so it belongs on another thread.</summary>
    /// <param name="side">The picture's longer side in pixels.</param>
    public static DeckCover Of(Deck deck, int side)
    {
        var doc = SlideDoc.Read(deck.Folder);
        var title = deck.TitleOf(doc);
        return doc is { slides.Count: > 0 }
            ? new DeckCover(title, doc.slides.Count, Draw(deck, doc, side / Math.Max(doc.width, doc.height)))
            : new DeckCover(title, 0, null) { IsDamaged = doc is null, HasHiddenEnding = doc is null && File.Exists(Path.Combine(deck.Folder, SlideDoc.FileName + ".txt")) };
    }

    private static Photo Draw(Deck deck, SlideDoc doc, float scale)
    {
        var (slide, files) = (doc.slides[0], new PageFiles(deck.Folder, "", 1));
        var page = SKRect.Create(Math.Max(1, (int)(doc.width * scale)), Math.Max(1, (int)(doc.height * scale)));
        var pictures = new Dictionary<(string?, SKSizeI), SKImage?>();
        using var surface = SKSurface.Create(new SKImageInfo((int)page.Width, (int)page.Height));
        surface.Canvas.Clear(SKColors.White);
        foreach (var ground in slide.bgs.Where(ground => ground.appearTime == 0)) Put(ground, page);
        foreach (var image in slide.ies.Where(image => !slide.anis.Exists(step => step.shapeId == image.shapeId && step.action == PPTAction.exit)))
            Put(image, SKRect.Create(image.x * scale, image.y * scale, image.w * scale, image.h * scale));
        foreach (var picture in pictures.Values) picture?.Dispose();
        return new Photo(surface.Snapshot());

        void Put(ElementBaseClass element, SKRect place)
        {
            var size = new SKSizeI(Math.Clamp((int)place.Width, 1, (int)page.Width), Math.Clamp((int)place.Height, 1, (int)page.Height));
            if (!pictures.TryGetValue((element.fileName, size), out var image)) pictures[(element.fileName, size)] = image = Read(element, size);
            if (image is not null) surface.Canvas.DrawImage(image, place, new SKSamplingOptions(SKFilterMode.Linear));
        }

        SKImage? Read(ElementBaseClass element, SKSizeI size)
        {
            try { return ScaledPicture.Read(files.PathOf(element.fileName), size); }
            // The player tells of it.
            catch (InvalidDataException) { return null; }
        }
    }
}
