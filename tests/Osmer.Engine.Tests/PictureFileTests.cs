/*
 * Checks that pictures are decoded within limits, the right way up and in the right colours. Test
 * pictures are made so that a fault shows in a pixel or in the size: different values for each
 * point, a red corner on white, or clear pixels among white ones. The photograph gets its
 * orientation from an Exif block that is put into the JPEG by hand.
 */
using SkiaSharp;

namespace Osmer.Engine.Tests;

public class PictureFileTests
{
    /// <summary>The beginning of a PNG of a few kilobytes with 60000 x 30000 points.</summary>
    private const string HugePng = "89504e470d0a1a0a0000000d494844520000ea60000075300100000000bda746cd0003568f4944415478daecc1";

    [Fact]
    public void A_small_file_with_too_many_points_is_refused_unread()
    {
        // These bytes hold little more than the header, so the size in the message must come from
        // there, before any points are decoded.
        var file = Convert.FromHexString(HugePng);
        Assert.Contains("60000 x 30000", Assert.Throws<InvalidDataException>(() => Picture.Decode(file)).Message);
        using var data = SKData.CreateCopy(file);
        // A small wanted size doesn't excuse the huge one.
        Assert.Throws<InvalidDataException>(() => PictureFile.Decode(data, new SKSizeI(100, 50)));
    }

    [Fact]
    public void What_is_copied_for_Windows_shows_the_same_colours_the_same_way_up()
    {
        // Each fourth byte is an opaque alpha, and the others run from 10 to 230 without
        // repeating, so swapped channels, rows or columns would be noticed.
        var copied = new Picture(3, 2, [.. Enumerable.Range(1, 24).Select(value => (byte)(value % 4 == 0 ? 255 : value * 10))]);
        Assert.Equal(copied.Pixels, Picture.Decode(BitmapFile.Of(copied)).Pixels);
    }

    /// <summary>All ways in which a camera may be held; red is the corner that belongs at the top left.</summary>
    [Theory]
    [InlineData(1, false, 0, 0)]
    [InlineData(2, false, 1, 0)]
    [InlineData(3, false, 1, 1)]
    [InlineData(4, false, 0, 1)]
    [InlineData(5, true, 0, 0)]
    [InlineData(6, true, 0, 1)]
    [InlineData(7, true, 1, 1)]
    [InlineData(8, true, 1, 0)]
    public void A_photograph_is_read_upright_and_no_finer_than_it_is_shown(byte origin, bool isTurned, int across, int down)
    {
        using var stored = new SKBitmap(1600, 800);
        stored.Erase(SKColors.White);
        stored.Erase(SKColors.Red, SKRectI.Create(across * 1200, down * 600, 400, 200));
        using var jpeg = stored.Encode(SKEncodedImageFormat.Jpeg, 90);
        // The length 34 counts its own two bytes and the 32 that follow; origin is the value of
        // the block's single entry.
        byte[] exif = [0xFF, 0xE1, 0, 34, .. "Exif\0\0II*\0"u8, 8, 0, 0, 0, 1, 0, 0x12, 1, 3, 0, 1, 0, 0, 0, origin, 0, 0, 0, 0, 0, 0, 0];
        // The block goes right behind the two bytes that open a JPEG.
        using var file = SKData.CreateCopy([.. jpeg.ToArray()[..2], .. exif, .. jpeg.ToArray()[2..]]);

        using var image = PictureFile.Decode(file, isTurned ? new SKSizeI(100, 200) : new SKSizeI(200, 100));

        // The stored 1600 x 800 comes out at a quarter, still twice the wanted size; turned
        // pictures swap their sides.
        Assert.Equal(isTurned ? (200, 400) : (400, 200), (image.Width, image.Height));
        using var seen = SKBitmap.FromImage(image);
        // White has a green of 255 and red has 0, and the corner now covers 100 x 50 points or,
        // turned, 50 x 100.
        Assert.True(seen.GetPixel(10, 10).Green < 50, "the red corner belongs at the top left");
    }

    [Fact]
    public void A_smaller_picture_takes_nothing_of_the_colour_of_clear_pixels()
    {
        var picture = new Picture(9, 9);
        // Whitens every second pixel of the first eight rows; as a row has nine, this gives a
        // chessboard. The rest stays clear black.
        for (var i = 0; i < 9 * 4; i++) picture.Pixels.AsSpan(i * 8, 4).Fill(255);

        var smaller = picture.StretchedTo(4, 4);

        Assert.Contains(smaller.Pixels.Chunk(4), pixel => pixel[3] is > 0 and < 255);
        // Plain averaging with clear black would turn white to grey, so a red above 250 shows that
        // colours are weighted by their alpha.
        Assert.All(smaller.Pixels.Chunk(4), pixel => Assert.True(pixel[3] == 0 || pixel[0] > 250, $"{pixel[0]} {pixel[3]}"));
    }
}
