/*
 * Draws a picture into the object's box: Draw finds the rectangle that the picture takes, clips
 * the canvas to what may show, and then paints. The setters keep a value and ask for a redraw, and
 * Picture asks for a new layout when the size differs. A picture set through Picture is only
 * shown, while one set through OwnPicture is also disposed of here.
 */
using System.Numerics;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>Shows a picture; icons take the colour that the theme gives them.</summary>
public class UiImage : UiObject
{
    private UiPicture? picture;
    private Photo? own;
    private UiColour? colour;
    private PictureFit fit;
    private FillKind fillKind;
    private float fillAmount = 1f;
    private Corners corners;

    public UiPicture? Picture
    {
        get => picture;
        set
        {
            if (ReferenceEquals(picture, value)) return;
            // Having no picture counts as another size than having one. Swapping one 64 by 64
            // picture for another only repaints.
            var resized = picture?.Width != value?.Width || picture?.Height != value?.Height;
            picture = value;
            Redraw();
            if (resized) InvalidateLayout();
        }
    }

    /// <summary>A picture that nobody else shows: it goes with this object, or when the next one comes.</summary>
    public Photo? OwnPicture
    {
        get => own;
        set
        {
            if (own == value) return;
            var before = own;
            // The new picture is in place before the old one is disposed of, so a disposed photo
            // is never left showing.
            Picture = own = value;
            before?.Dispose();
        }
    }

    /// <summary>The colour of an icon, or the tint of a photograph.</summary>
    public UiColour? Colour
    {
        get => colour;
        set
        {
            if (colour == value) return;
            colour = value;
            Redraw();
        }
    }

    public PictureFit Fit
    {
        get => fit;
        set => SetSized(ref fit, value);
    }

    public FillKind FillKind
    {
        get => fillKind;
        set => SetSized(ref fillKind, value);
    }

    /// <summary>How much of the picture shows, from 0 to 1.</summary>
    public float FillAmount
    {
        get => fillAmount;
        set => Set(ref fillAmount, Math.Clamp(value, 0f, 1f), Changes.Look);
    }

    public Corners Corners
    {
        get => corners;
        set => Set(ref corners, value, Changes.Look);
    }

    internal override UiColour? MainColour
    {
        get => colour;
        set => Colour = value;
    }

    public override void Dispose()
    {
        base.Dispose();
        // The setter disposes of an own photo; without one it returns at once and leaves a shared
        // picture alone.
        OwnPicture = null;
    }

    protected override void OnCopied(UiObject source)
    {
        base.OnCopied(source);
        // The photo stays with the source. The fields are cleared directly, because the setter
        // would dispose of what the source still shows.
        if (own is not null) (own, picture) = (null, null);
    }

    protected override Vector2 MeasureContent(float roomAcross, float roomDown)
    {
        if (picture is null) return Vector2.Zero;
        var size = picture.IsIcon ? new Vector2(44f) : new Vector2(picture.Width, picture.Height);
        // A width or height that is given keeps the picture's shape.
        if (!float.IsNaN(Across.FixedLength)) return size * (Across.FixedLength / size.X);
        // Reached only without a given width, so the width wins where both are given.
        if (!float.IsNaN(Down.FixedLength)) return size * (Down.FixedLength / size.Y);
        // Only the width is limited: 200 by 100 in a room of 150 becomes 150 by 75.
        return size.X > roomAcross ? size * (roomAcross / size.X) : size;
    }

    protected override bool IsGround => fit == PictureFit.Cover;

    protected override void Draw(Painter painter)
    {
        if (picture is null || ArrangedSize.X <= 0f || ArrangedSize.Y <= 0f) return;
        var canvas = painter.Canvas;
        var box = Box;
        var place = PlaceIn(box);
        var isPartial = fillKind != FillKind.None && fillAmount < 1f;
        // One flag governs both Save and Restore, so that no clip stays behind for what is drawn
        // next.
        var mustClip = isPartial || !corners.IsSquare || fit == PictureFit.Cover;
        if (mustClip) canvas.Save();
        if (!corners.IsSquare)
        {
            using var round = new SKRoundRect(box, corners.TopLeft);
            canvas.ClipRoundRect(round, SKClipOperation.Intersect, true);
        }
        else if (fit == PictureFit.Cover)
        {
            // Needed for square corners only, since the rounded clip already holds a covering
            // picture within the box.
            canvas.ClipRect(box);
        }

        if (isPartial) ClipFill(canvas, box);
        picture.Draw(canvas, place, painter.Colour(colour ?? (picture.IsIcon ? painter.Theme.Role("icon") : UiColour.Own(Engine.Colour.White))));
        if (mustClip) canvas.Restore();
    }

    /// <summary>
    /// For a 200 by 100 picture in a 100 by 100 box the two scales are 0.5 and 1. Cover takes 1 and
    /// lets 50 hang over at each side; otherwise 0.5 leaves 25 free above and below.
    /// </summary>
    private SKRect PlaceIn(SKRect box)
    {
        if (fit == PictureFit.Stretch) return box;
        var across = box.Width / picture!.Width;
        var down = box.Height / picture.Height;
        var scale = fit == PictureFit.Cover ? Math.Max(across, down) : Math.Min(across, down);
        var (width, height) = (picture.Width * scale, picture.Height * scale);
        return SKRect.Create(box.MidX - width / 2f, box.MidY - height / 2f, width, height);
    }

    private void ClipFill(SKCanvas canvas, SKRect box)
    {
        if (fillKind == FillKind.Across)
        {
            canvas.ClipRect(SKRect.Create(0f, 0f, box.Width * fillAmount, box.Height));
        }
        else if (fillKind == FillKind.Down)
        {
            // Fills from the bottom up: at 0.25 of a height of 100 the clip starts at 75.
            canvas.ClipRect(SKRect.Create(0f, box.Height * (1f - fillAmount), box.Width, box.Height * fillAmount));
        }
        else
        {
            using var slice = new SKPathBuilder();
            var around = box;
            // The oval becomes three times as large as the box, so that its arc passes outside the
            // corners and only the slice's straight sides cut the picture.
            around.Inflate(box.Width, box.Height);
            slice.MoveTo(box.MidX, box.MidY);
            slice.ArcTo(around, -90f, fillAmount * 359.99f, false);
            // Starts at the top and runs clockwise; the factor keeps the sweep short of a full
            // turn.
            slice.Close();
            using var path = slice.Detach();
            canvas.ClipPath(path, SKClipOperation.Intersect, true);
        }
    }
}
