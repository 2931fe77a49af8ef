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

    /// <param name="record">Names it.</param>
    /// <param name="pose">Places it.</param>
    /// <param name="pixels">Of the window or the picture that it is made for.</param>
    /// <param name="models">What holds the parts.</param>
    /// <param name="eye">Whose view it fills.</param>
    public PaintBoard(MarkerDrawEntity record, BoardPose pose, Vector2 pixels, Entity models, Camera eye)
    {
        (Record, Pose) = (record, pose);
        var size = Vector2.Max(Vector2.One, Vector2.Round(pixels * Math.Min(1, LongestSide / Math.Max(pixels.X, pixels.Y))));
        Plate = new Entity(models.World, "PaintBoard" + record.drawSort, models).AddComponent(new Plate((int)size.X, (int)size.Y));
        pose.Hang(Plate, eye);
    }

    public MarkerDrawEntity Record { get; }

    public BoardPose Pose { get; }

    public Plate Plate { get; }

    public bool IsClear { get; set; } = true;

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

    /// <summary>Covers the whole board with a stored picture.</summary>
    public void Fill(Picture picture)
    {
        using var photo = Photo.FromPicture(picture);
        Plate.Draw(canvas => canvas.DrawImage(photo.Image, SKRect.Create(Plate.Size.X, Plate.Size.Y), new SKSamplingOptions(SKFilterMode.Linear)));
        IsClear = false;
    }

    public void Dispose() => Plate.Entity.DestroyNow();
}
