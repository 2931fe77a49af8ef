/*
 * Drives the cranial nerve panel with clicks, taps and host commands and compares the parts then
 * in view. Each test runs on its own NerveBench, which opens a view over two table rows, so
 * nothing carries over between cases. Click answers with the names of the shown parts in one
 * string, and Shown tells whether a control is on screen.
 */
using Osmer.Ui;

namespace Osmer.Viewer.Tests.Special;

public sealed class CranialNerveTests : IDisposable
{
    /// <summary>
    /// The second row has empty lists, so opening Ⅱ can add only Root2. Arm and Nerve are not among
    /// the extra parts because the bench brings them itself.
    /// </summary>
    private readonly NerveBench bench = new("CranialNerve", """
        create table CranialNerve (cn_name text, en_name text, description text, nerveroot text, lujing text, fenbu text, xianwei_models text, xianwei_btns text);
        insert into CranialNerve values ('一', '', '', 'Root1', 'Path,Arm', 'Nerve', 'Fibre', '5'), ('二', '', '', 'Root2', '', '', '', '0');
        """, "Root1", "Root2", "Path", "Fibre");

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// For "Ⅰ LuJing FenBu", LuJing adds Path and Arm to the view, then FenBu puts Nerve in the
    /// place of Arm while Path stays. A second click on an open item or nerve closes it.
    /// </summary>
    [Theory]
    [InlineData("Ⅰ Ⅱ", "Root1 Root2*")]
    [InlineData("Ⅰ Ⅱ Ⅱ", "Root1")]
    [InlineData("Ⅰ LuJing", "Arm Path*")]
    [InlineData("Ⅰ LuJing FenBu", "Nerve Path*")]
    [InlineData("Ⅰ FenBu LuJing", "Arm Path*")]
    [InlineData("Ⅰ FenBu ChengFen", "Fibre")]
    [InlineData("Ⅰ ChengFen Description", "Root1*")]
    [InlineData("Ⅰ FenBu FenBu", "Root1*")]
    [InlineData("Ⅰ FenBu Ⅱ", "Root1 Root2*")]
    public void The_parts_follow_the_nerve_and_the_item_that_was_opened_last(string clicks, string shown) => Assert.Equal(shown, bench.Click(clicks));

    [Theory]
    [InlineData("Ⅰ FenBu", "Nerve Path*")]
    [InlineData("Ⅰ Ⅱ", "Root1 Root2*")]
    public void The_nerve_that_is_looked_at_comes_back_with_its_items(string clicks, string shown)
    {
        bench.Click(clicks);
        // The tuple is evaluated from left to right, so the view is reopened before the click.
        // Where Ⅱ was open, one click closes it and a second opens it again.
        Assert.Equal((shown, "Root1 Root2*"), (bench.OpenAgain(), bench.Click(clicks == "Ⅰ Ⅱ" ? "Ⅱ Ⅱ" : "Ⅱ")));
    }

    [Theory]
    [InlineData("Nerve", "Nerve* Root1", "神经")]
    [InlineData("-", "Root1", null)]
    public void A_tap_keeps_the_distribution_only_when_it_hits_it(string tapped, string shown, string? name)
    {
        bench.Click("Ⅰ FenBu");
        bench.Views.Tap(tapped);
        Assert.Equal((shown, name, null), (bench.Views.Shown, (bench.Shown("AcuName") as UiText)?.Text, bench.Shown("FenBu")));
        Assert.Equal("Root1 Root2*", bench.Click("Ⅱ"));
    }

    [Fact]
    public void The_panel_makes_way_for_the_way_back_from_what_the_host_shows_alone()
    {
        bench.Views.Command("modelList", "Arm");
        Assert.Equal(("Arm", null), (bench.Views.Shown, bench.Shown("Ⅰ")));
        bench.Views.Command("back");
        Assert.NotNull(bench.Shown("Ⅰ"));
    }

    [Fact]
    public void The_legend_has_the_nerves_own_fibres()
    {
        bench.Click("Ⅰ ChengFen");
        // Filtering four names makes the test fail too when yellow or red1 is on screen.
        Assert.Equal(["red", "blue"], ((string[])["red", "yellow", "blue", "red1"]).Where(entry => bench.Shown(entry) is not null));
    }
}
