/*
 * Show turns every picture into a stamp, a value holding all that decides its look, and compares
 * the stamps one by one with those of the call before. From the differences comes one rectangle,
 * and Draw repaints just that part, straight into the pixels of the backdrop layer. A new screen
 * size, a moved page or another number of pictures repaints the whole layer.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Osmer.Courseware;

/// <summary>Draws a page into the backdrop, below live models, pens and menus; only what has changed is drawn again.</summary>
public sealed class PageCanvas(World world) : IDisposable
{
    private readonly OverlayLayer layer = new(world, OverlayLayer.BackdropOrder);
    private SKSurface? surface;
    private SKRectI drawnPage;
    /// <summary>
    /// The two lists change roles in Show: until the swap this one holds what is on the screen,
    /// afterwards what Draw has to paint.
    /// </summary>
    private List<Stamp> drawn = [];
    private List<Stamp> wanted = [];

    /// <summary>Shows these pictures, the lowest first; with none at all there is only the ground.</summary>
    public void Show(IReadOnlyList<PagePicture> pictures)
    {
        wanted.Clear();
        foreach (var picture in pictures) wanted.Add(Stamp.Of(picture));
        var page = pictures.Count > 0 ? SKRectI.Round(FromTop(PPTGlobal.PageWindow)) : SKRectI.Empty;
        // FitScreen stays first, since it also creates the surface that Draw needs. Equal counts
        // are what lets Changed walk both lists by one index.
        var isNew = FitScreen() || page != drawnPage || wanted.Count != drawn.Count;
        var part = isNew ? SKRectI.Create(layer.Width, layer.Height) : SKRectI.Ceiling(SKRect.Intersect(Changed(), page), outwards: true);
        (drawn, wanted, drawnPage) = (wanted, drawn, page);
        if (!part.IsEmpty) Draw(part);
    }

    public void Dispose()
    {
        surface?.Dispose();
        layer.Dispose();
    }

    /// <summary>
    /// Turns a rectangle measured from the bottom left into one measured from the top: on a height
    /// of 1080, an upper edge at 1000 becomes y 80.
    /// </summary>
    private static SKRect FromTop(Rect onScreen) => SKRect.Create(onScreen.X, PPTGlobal.SLIDE_Height - onScreen.Top, onScreen.Width, onScreen.Height);

    private bool FitScreen()
    {
        if (surface is not null && (layer.Width, layer.Height) == (world.Screen.Width, world.Screen.Height)) return false;
        surface?.Dispose();
        layer.Resize(world.Screen.Width, world.Screen.Height);
        var info = new SKImageInfo(layer.Width, layer.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        // The surface draws into the layer's own array, so it is made anew after each Resize.
        surface = SKSurface.Create(info, Marshal.UnsafeAddrOfPinnedArrayElement(layer.Pixels, 0), layer.RowBytes);
        return true;
    }

    private SKRect Changed()
    {
        var part = SKRect.Empty;
        for (var i = 0; i < drawn.Count; i++)
        {
            if (drawn[i] == wanted[i]) continue;
            // Old and new bounds both count, so that a moved picture also vanishes from its former
            // place. Empty ones are skipped, as a union would stretch the part to the corner 0,0.
            foreach (var bounds in (ReadOnlySpan<SKRect>)[drawn[i].Bounds, wanted[i].Bounds])
                if (!bounds.IsEmpty) part = part.IsEmpty ? bounds : SKRect.Union(part, bounds);
        }
        return part;
    }

    private void Draw(SKRectI part)
    {
        var canvas = surface!.Canvas;
        canvas.Save();
        canvas.ClipRect(part);
        if (!drawnPage.Contains(part)) canvas.Clear(SKColors.Black);
        canvas.ClipRect(drawnPage);
        // Decks without a background are written for paper.
        canvas.Clear(SKColors.White);
        // Unchanged stamps are painted too, because the clear above has wiped them within the
        // clip.
        foreach (var stamp in drawn) stamp.Draw(canvas);
        canvas.Restore();
        layer.MarkChanged(part.Left, part.Top, part.Width, part.Height);
    }

    /// <summary>All that decides how a picture looks on the screen.</summary>
    private readonly record struct Stamp(SKImage? Image, SKRect Box, float Alpha, float Scale, float Rotation)
    {
        /// <summary>
        /// One pixel more on each side leaves room for smoothed edges.
        /// </summary>
        public SKRect Bounds => Image is null ? SKRect.Empty : SKRect.Inflate(Matrix.MapRect(Box), 1, 1);

        private SKMatrix Matrix => SKMatrix.CreateScale(Scale, Scale, Box.MidX, Box.MidY).PostConcat(SKMatrix.CreateRotationDegrees(Rotation, Box.MidX, Box.MidY));

        public static Stamp Of(PagePicture picture)
        {
            // A hidden picture keeps its index as an empty stamp, so showing it later repaints
            // only its bounds.
            if (picture is not { IsShown: true, Alpha: > 0, Image: { } image, Place: var place }) return default;
            var box = FromTop(PPTGlobal.GetPPTShapeWindowinScreen(place.X + picture.Shift.X, place.Y + picture.Shift.Y, place.Width, place.Height));
            // On whole pixels a picture of the right size is only copied.
            box = SKRect.Create(MathF.Round(box.Left), MathF.Round(box.Top), MathF.Round(box.Width), MathF.Round(box.Height));
            return new Stamp(image, box, picture.Alpha, picture.Scale, picture.Rotation);
        }

        public void Draw(SKCanvas canvas)
        {
            if (Image is null) return;
            using var paint = new SKPaint { ColorF = new SKColorF(1, 1, 1, Alpha), IsAntialias = Rotation != 0 };
            var isCopy = Scale == 1 && Rotation == 0 && Box.Width == Image.Width;
            canvas.SetMatrix(Matrix);
            canvas.DrawImage(Image, Box, isCopy ? SKSamplingOptions.Default : new SKSamplingOptions(SKFilterMode.Linear), paint);
        }
    }
}
