/*
 * Renders pages of the gallery without a window and compares them, shrunk, with stored pictures. A
 * page is set up in a fresh World, run for some frames and saved to the temporary folder; Compare
 * then loads it and its stored counterpart by the same file name. Complaints in the log fail the
 * test before any picture is compared.
 */
using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui.Tests;

/// <summary>
/// Compares the gallery with small pictures of it. After a wanted change, run the tests with OSMER_PICTURES=write and look at the new ones.
/// </summary>
public sealed class GalleryTests
{
    /// <summary>
    /// Mean difference per colour byte, on a scale from 0 to 255. Being a mean, it lets small
    /// changes on a large page pass.
    /// </summary>
    private const double Tolerance = 2.5;
    private const int Width = 256;

    [Theory]
    [InlineData("Controls", 1365, 1024, UiLook.White, "ch")]
    [InlineData("Controls", 720, 1280, UiLook.Black, "ch")]
    [InlineData("Anatomy", 1365, 1024, UiLook.White, "ch")]
    [InlineData("Anatomy", 1365, 1024, UiLook.Black, "en")]
    [InlineData("Anatomy", 720, 1280, UiLook.Grey, "en")]
    [InlineData("Dialog", 1365, 1024, UiLook.Grey, "ch")]
    [InlineData("Lists", 1600, 900, UiLook.Black, "ch")]
    [InlineData("Cover", 1600, 900, UiLook.Black, "ch")]
    public void A_page_looks_as_before(string page, int width, int height, UiLook look, string language)
    {
        var complaints = new List<string>();
        var thread = Environment.CurrentManagedThreadId;
        // The log is everybody's: other tests write into it meanwhile.
        void Note(LogLevel level, string text)
        {
            if (Environment.CurrentManagedThreadId == thread) complaints.Add(text);
        }

        var world = new World();
        world.Screen.Resize(width, height);
        var ui = new UiSystem(world, UiFolder.Find()) { DesignSize = width > height ? UiSystem.LandscapeSize : UiSystem.PortraitSize };
        ui.Theme.Look = look;
        ui.Packages.Branch = language;
        // The name is also that of the stored picture. The height isn't in it, so two cases must
        // not differ in height alone.
        var shown = Path.Combine(Path.GetTempPath(), $"{page}-{look}-{language}-{width}.png");
        EngineLog.Written += Note;
        try
        {
            new UiGallery(ui, world).Show(page);
            // A third of a second, which gives the page time to settle before the picture.
            for (var i = 0; i < 20; i++)
            {
                world.Clock.Advance(1 / 60.0);
                world.Frame();
            }

            ui.SavePicture(shown, Colour.White);
        }
        finally
        {
            // The log outlives the test; without this, it would go on calling Note after a failure
            // too.
            EngineLog.Written -= Note;
        }

        Assert.Empty(complaints);
        Compare(shown);
    }

    private static void Compare(string shown)
    {
        using var now = Shrink(shown);
        var known = Path.Combine(UiFolder.Find(), "../../tests/Osmer.Ui.Tests/Pictures", Path.GetFileName(shown));
        // In this mode the comparison below reads back what was just written, so it passes and
        // proves nothing about the page.
        if (Environment.GetEnvironmentVariable("OSMER_PICTURES") == "write")
        {
            Directory.CreateDirectory(Path.GetDirectoryName(known)!);
            using var data = now.Encode(SKEncodedImageFormat.Png, 100);
            File.WriteAllBytes(known, data.ToArray());
        }

        using var before = SKBitmap.Decode(known);
        // Needed before the bytes are compared, because Zip stops silently at the end of the
        // shorter one.
        Assert.Equal((before.Width, before.Height), (now.Width, now.Height));
        var difference = before.Bytes.Zip(now.Bytes, (a, b) => Math.Abs(a - b)).Average();
        Assert.True(difference < Tolerance, $"{shown} differs from {known} by {difference:F2}");
    }

    private static SKBitmap Shrink(string file)
    {
        using var large = SKBitmap.Decode(file);
        // Keeps the proportions in whole pixels: 1365 by 1024 becomes 256 by 192. Mipmaps average
        // the pixels in between, so thin lines don't come and go.
        return large.Resize(new SKImageInfo(Width, large.Height * Width / large.Width), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }
}
