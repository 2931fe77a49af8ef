using System.Numerics;
using Osmer.Ui;
using SkiaSharp;

namespace Osmer.Painting;

/// <summary>A clear plate that hangs among the parts, with the record by which a mark knows it.</summary>
public sealed class PaintBoard : IDisposable
{
    /// <summary>In pixels.</summary>
    public const int LongestSide = 2048;

    public const int ThumbnailWidth = 420;
    public const int ThumbnailHeight = 240;

    /// <summary>So many pixels are thinner than any line.</summary>
    private const int Step = 3;

    /// <summary>In pixels, as near as places must lie to tell where a drawing ends.</summary>
    private const float Fineness = 8;

    private readonly Entity models;
    private readonly Camera eye;

    /// <param name="record">Names it.</param>
    /// <param name="pose">Places it.</param>
    /// <param name="pixels">Of the window or the picture that it is made for.</param>
    /// <param name="models">What holds the parts.</param>
    /// <param name="eye">Whose view it fills.</param>
    public PaintBoard(MarkerDrawEntity record, BoardPose pose, Vector2 pixels, Entity models, Camera eye)
    {
        (Record, Pose, this.models, this.eye) = (record, pose, models, eye);
        Plate = HangPlate(pixels);
    }

    public MarkerDrawEntity Record { get; }

    public BoardPose Pose { get; private set; }

    public Plate Plate { get; private set; }

    public bool IsClear { get; set; } = true;

    /// <summary>Grows with each figure that is finished or taken back.</summary>
    public int Edition { get; set; }

    /// <summary>The edition that a mark holds.</summary>
    public int SavedEdition { get; set; }

    /// <summary>The file in which a lesson has kept the board, the edition that it holds, and the place that the lesson tells.</summary>
    public (string Folder, string File, int Edition, string? Place)? Kept { get; set; }

    /// <summary>Body and board; none until its first edit is finished.</summary>
    public Picture? Thumbnail
    {
        get;
        set
        {
            field = value;
            Icon = value is null ? null : Photo.FromPicture(value);
        }
    }

    /// <summary>The thumbnail as the list shows it.</summary>
    public Photo? Icon { get; private set; }

    /// <summary>Places among the parts, all over what is drawn.</summary>
    public IEnumerable<Vector3> Places => DrawnPixels(Plate.Read()).DistinctBy(pixel => Vector2.Round(pixel / Fineness)).Select(PlaceOf);

    /// <summary>Covers the whole board with a stored picture.</summary>
    public void Fill(Picture picture)
    {
        using var photo = Photo.FromPicture(picture);
        DrawInMiddle(photo.Image, Plate.Size.X);
        IsClear = false;
    }

    /// <summary>Goes along with what its drawing lies on, where the body has another shape than when it was drawn.</summary>
    public void Follow(BodyChange change)
    {
        if (change.IsNone || IsClear) return;
        var way = change.At(PlaceOf(MiddleOf(Plate.Read())));
        Pose = Pose with { BoardPosition = Pose.BoardPosition + way };
        Plate.Transform.LocalPosition += way;
        Record.drawPostion = Pose.PMSave();
    }

    /// <summary>Grows to both sides until it fills a window that is wider than the one it was made in; the drawing keeps its place.</summary>
    public void WidenTo(Vector2 window)
    {
        var narrow = Plate;
        if (window.X * narrow.Size.Y / window.Y <= narrow.Size.X + 1) return;
        Plate = HangPlate(window * Math.Max(1, narrow.Size.Y / window.Y));
        using var drawn = narrow.Snapshot();
        DrawInMiddle(drawn, narrow.Size.X * Plate.Size.Y / narrow.Size.Y);
        narrow.Entity.DestroyNow();
    }

    public void Dispose() => Plate.Entity.DestroyNow();

    /// <summary>The middle of all that is drawn, in pixels from the top left.</summary>
    private static Vector2 MiddleOf(Picture picture)
    {
        var (sum, count) = (Vector2.Zero, 0);
        foreach (var pixel in DrawnPixels(picture)) (sum, count) = (sum + pixel, count + 1);
        return count > 0 ? sum / count : new Vector2(picture.Width, picture.Height) / 2;
    }

    private static IEnumerable<Vector2> DrawnPixels(Picture picture)
    {
        for (var y = 0; y < picture.Height; y += Step)
        {
            for (var x = 0; x < picture.Width; x += Step)
            {
                if (picture.Pixels[(y * picture.Width + x) * 4 + 3] != 0) yield return new Vector2(x, y);
            }
        }
    }

    /// <summary>Where a pixel, counted from the top left, lies among the parts.</summary>
    private Vector3 PlaceOf(Vector2 pixel) =>
        models.Transform.ToLocal(Plate.Transform.ToWorld(new Vector3(pixel.X / Plate.Size.X - 0.5f, 0.5f - pixel.Y / Plate.Size.Y, 0)));

    private Plate HangPlate(Vector2 pixels)
    {
        var size = Vector2.Max(Vector2.One, Vector2.Round(pixels * Math.Min(1, LongestSide / Math.Max(pixels.X, pixels.Y))));
        var plate = new Entity(models.World, "PaintBoard" + Record.drawSort, models).AddComponent(new Plate((int)size.X, (int)size.Y));
        Pose.Hang(plate, eye);
        return plate;
    }

    private void DrawInMiddle(SKImage image, float width) => Plate.Draw(canvas =>
        canvas.DrawImage(image, SKRect.Create((Plate.Size.X - width) / 2, 0, width, Plate.Size.Y), new SKSamplingOptions(SKFilterMode.Linear)));
}
