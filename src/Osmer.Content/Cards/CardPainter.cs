/*
 * Draws one card onto a bitmap and returns it as JPEG bytes. The layout is fixed in pixels,
 * derived from millimetres: a band of tiles, the picture, the Chinese name, then the English name
 * with the number at its right, and a second band at the bottom. Names shrink to fit their line,
 * and a hash of the number picks the look of each tile, so the same number gives the same tiles.
 */
using System.Security.Cryptography;
using System.Text;
using Osmer.Content.Decks;
using SkiaSharp;

namespace Osmer.Content.Cards;

/// <summary>Draws a card for printing: the picture of a view and its names, between two bands of tiles.</summary>
/// <remarks>Many views look alike. The tiles follow from the card's number, so they tell the cards apart and give the camera a hold up to the corners.</remarks>
internal static class CardPainter
{
    private const int Millimetre = 6, Width = Engine.Card.Width * Millimetre, Height = Engine.Card.Height * Millimetre;
    private const int TilesInBand = 10, Quality = 88;
    private const float Margin = 8 * Millimetre, Room = Width - 2 * Margin, Tile = Room / TilesInBand;
    private const float FigureSide = 130 * Millimetre, FigureTop = Margin + Tile + 3 * Millimetre, NamesTop = FigureTop + FigureSide + Millimetre;

    private static readonly SKColor Ink = new(0xFF10201D), Accent = new(0xFF0A7862), Pale = new(0xFFD5EBE5), Muted = new(0xFF565D61);

    /// <returns>A JPEG file.</returns>
    public static byte[] Draw(string number, string chinese, string english, string pictureFile)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        var canvas = surface.Canvas;
        canvas.Clear(SKColors.White);
        using var encoded = Engine.PictureFile.Read(pictureFile);
        // Both a file that can't be read as a picture and data that Skia can't decode end in null,
        // and so in this error.
        using var figure = (encoded is null ? null : SKImage.FromEncodedData(encoded)) ?? throw new ContentException($"{pictureFile} is no picture.");
        canvas.DrawImage(figure, SKRect.Create((Width - FigureSide) / 2, FigureTop, FigureSide, FigureSide), new SKSamplingOptions(SKCubicResampler.CatmullRom));
        var name = OneLine(chinese, 11 * Millimetre, Room, bold: true);
        name.Draw(canvas, Margin, NamesTop, Ink);
        var code = new Paragraph(number, 3.5f * Millimetre, Room);
        var secondTop = NamesTop + 16 * Millimetre;
        // The number stands at the right of the same line, so the name gives up its width and a
        // gap as wide as the margin.
        OneLine(english, 7 * Millimetre, Room - code.Width - Margin, bold: false).Draw(canvas, Margin, secondTop, Muted);
        code.Draw(canvas, Width - Margin - code.Width, secondTop + 4 * Millimetre, Muted);
        // The hash has 32 bytes and each tile takes one, so the two bands together can't have more
        // than 32 tiles.
        var choices = SHA256.HashData(Encoding.UTF8.GetBytes(number));
        for (var i = 0; i < 2 * TilesInBand; i++)
            DrawTile(canvas, Margin + (i % TilesInBand + 0.5f) * Tile, i < TilesInBand ? Margin + Tile / 2 : Height - Margin - Tile / 2, choices[i]);
        using var pixels = surface.PeekPixels();
        using var file = pixels.Encode(SKEncodedImageFormat.Jpeg, Quality)!;
        return file.ToArray();
    }

    private static Paragraph OneLine(string text, float size, float room, bool bold)
    {
        var line = new Paragraph(text, size, float.MaxValue, serif: true, bold);
        // Width grows with size, so a line of 1.5 times the room is set at two thirds of the size.
        return line.Width <= room ? line : new Paragraph(text, size * room / line.Width, float.MaxValue, serif: true, bold);
    }

    /// <param name="choice">Two bits each for the turn and the shape, and one each for the dark colour and for which of the two is the ground.</param>
    private static void DrawTile(SKCanvas canvas, float x, float y, byte choice)
    {
        // For example, 38 is 32 + 4 + 2: a half turn, shape 1, Ink as the dark colour, and Pale as
        // the ground.
        var dark = (choice & 16) == 0 ? Ink : Accent;
        var (ground, shape) = (choice & 32) == 0 ? (dark, Pale) : (Pale, dark);
        using var paint = new SKPaint { Color = shape, IsAntialias = true };
        // Undoes the moves and the clip below on return, so that the next tile starts from the
        // plain canvas.
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        canvas.RotateDegrees(90 * (choice & 3));
        canvas.Scale(Tile / 2);
        // The tile now reaches from -1 to 1 both ways. The clip must come before the ground, which
        // fills all it may, and it trims the shapes that reach beyond the tile.
        canvas.ClipRect(new SKRect(-1, -1, 1, 1));
        canvas.DrawColor(ground);
        switch ((choice >> 2) & 3)
        {
            case 0:
                canvas.DrawCircle(-1, -1, 2, paint);
                break;
            case 1:
                canvas.DrawRect(-1, -1, 1, 1, paint);
                canvas.DrawCircle(0.5f, 0.5f, 0.3f, paint);
                break;
            case 2:
                // Turned by 45 degrees, the edge of the rectangle runs along the diagonal and
                // fills half the tile.
                canvas.RotateDegrees(45);
                canvas.DrawRect(0, -2, 2, 4, paint);
                break;
            default:
                canvas.RotateDegrees(45);
                // One corner lies at the centre, which leaves a triangle from there to one side.
                canvas.DrawRect(0, 0, 2, 2, paint);
                break;
        }
    }
}
