/*
 * Checks how texts are drawn and how they follow the language. One test renders a page to a
 * picture and measures the ink of its leftmost character; the other switches the package branch
 * and looks at which text functions run again.
 */
using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui.Tests;

public sealed class WordsTests : IDisposable
{
    private readonly UiFixture bench = new();

    public void Dispose() => bench.Dispose();

    /// <summary>Of three and nought the three is the taller, and its place is at the left.</summary>
    [Fact]
    public void Numbers_are_read_from_the_left_also_where_words_begin_at_the_right()
    {
        // Without a font that has them all are boxes.
        if (SKFontManager.Default.MatchCharacter('٣') is null) return;
        // The digits stand to the left of the letter, so the leftmost ink is the three in one
        // string and the nought in the other.
        Assert.True(InkAtLeft("ا٣٠") > 2 * InkAtLeft("ا٠٣"));
    }

    private int InkAtLeft(string text)
    {
        var page = bench.Show($"""<box><text style="name" left="100" top="100" text="{text}"/></box>""");
        var file = Path.GetTempFileName();
        bench.Ui.SavePicture(file, Colour.White);
        // The page goes before the next measurement, or both texts would be in one picture.
        page.Dispose();
        using var picture = SKBitmap.Decode(file);
        File.Delete(file);
        var inked = Enumerable.Range(0, picture.Width).Select(x => Enumerable.Range(0, picture.Height).Count(y => picture.GetPixel(x, y) != SKColors.White)).ToList();
        // Starts at the first column with ink and sums up to the next blank one: counts of 0, 3,
        // 5, 0, 4 give 8. A blank picture gives 0.
        return inked.Skip(inked.FindIndex(count => count > 0)).TakeWhile(count => count > 0).Sum();
    }

    [Fact]
    public void What_was_said_last_follows_the_language_and_a_failure_costs_the_others_nothing()
    {
        var page = bench.Show("""<column><text name="broken"/><text name="name"/></column>""");
        var (broken, name) = (page.Require<UiText>("broken"), page.Require<UiText>("name"));
        var isBroken = false;
        broken.Say(() => broken.Text = isBroken ? throw new InvalidOperationException() : "");
        name.Say(() => name.Text = "old");
        // A later Say replaces the earlier one, so "old" must not return.
        name.Say(() => name.Text = bench.Ui.Packages.Branch == "en" ? "Femur" : "股骨");
        Assert.Equal("股骨", name.Text);
        // From here the first text throws when it is said again; the second must still change.
        isBroken = true;
        bench.Ui.Packages.Branch = "en";
        Assert.Equal("Femur", name.Text);
    }
}
