/*
 * Checks how markup files become objects: finding them by name or address, classes registered for
 * them, errors with file and line, controllers, and variants for layout and language. The tests
 * write small files through the fixture and call Packages.Create, whose names may end in H for
 * landscape or V for portrait while the file has neither. Registered classes, DesignSize and
 * Branch are set before Create, since it uses them while it builds the objects. A change of Branch
 * also reaches objects that are already shown.
 */
using Osmer.Engine;

namespace Osmer.Ui.Tests;

public sealed class PackageTests : IDisposable
{
    private readonly UiFixture ui = new();

    public void Dispose() => ui.Dispose();

    [Fact]
    public void A_registered_class_is_made_for_its_address_and_finds_its_children()
    {
        ui.Write("Menu/package.xml", "<package id='jelx89x3'><item id='ptn24w' name='字 体'/></package>");
        ui.Write("Menu/字 体.xml", "<column><text name='chinese name' text='小'/></column>");
        ui.Write("Menu/Panel.xml", "<box><row><part name='chooser' src='字 体'/></row></box>");
        // The address joins the package's id and the item's id. The part in Panel.xml names the
        // same item by its file name, and must lead to this class too.
        ui.Ui.Packages.Register<Chooser>("ui://jelx89x3ptn24w");
        var panel = ui.Ui.Packages.Create("Menu", "PanelH");
        // The chooser is inside a row without a name, and the panel finds it all the same. The
        // text within the chooser belongs to that part alone, so the same search on the panel
        // gives null.
        Assert.Equal("小", panel.GetChild<Chooser>("chooser")!.Found);
        Assert.Null(panel.GetChild("chinese name"));
    }

    [Theory]
    [InlineData("<column>\n<text colour='pink'/>\n</column>", "Bad.xml(2)", "pink")]
    [InlineData("<column>\n\n<txt/></column>", "Bad.xml(3)", "txt")]
    [InlineData("<column gap='wide'/>", "Bad.xml(1)", "wide")]
    [InlineData("<column>\n<text on='Mode:1'/></column>", "Bad.xml(2)", "Mode")]
    [InlineData("<column>", "Bad.xml(1)", "column")]
    public void A_mistake_is_told_with_file_and_line(string xml, string place, string word)
    {
        ui.Write("Test/Bad.xml", xml);
        var error = Assert.Throws<UiFormatException>(() => ui.Ui.Packages.Create("Test", "Bad"));
        Assert.Contains(place, error.Message);
        Assert.Contains(word, error.Message);
    }

    [Fact]
    public void A_mistake_in_the_styles_ends_the_start_with_file_and_line()
    {
        ui.Write("styles.xml", "<styles>\n<style name='panel'/\n</styles>");
        // Broken styles throw DesignException where a broken page throws UiFormatException, so
        // code that catches only the second won't hide them.
        Assert.Contains("styles.xml(2)", Assert.Throws<DesignException>(ui.Ui.Packages.ReadStyles).Message);
    }

    [Fact]
    public void A_controller_switches_looks_and_tells_only_real_changes()
    {
        var page = ui.Show("""
            <box><controller name="Mode" pages="empty,full"/>
              <shape name="only" on="Mode:full" w="10" h="10"/>
              <text name="text" text="a" x="5"><look page="Mode:1" text="b" x="50"/></text>
              <button name="tab" style="tab" page="Mode:full"/>
            </box>
            """);
        var (only, text, tab, mode) = (page.GetChild("only")!, page.GetChild<UiText>("text")!, page.GetChild<UiButton>("tab")!, page.GetController("Mode")!);
        var changes = 0;
        mode.OnChanged.Add(() => changes++);
        Assert.Equal((false, "a", 5f, false), (only.Visible, text.Text, text.X, tab.Selected));
        mode.SelectedIndex = 1;
        // The page "full" is index 1, which is already chosen, so this must not count as a change.
        mode.SelectedPage = "full";
        Assert.Equal((true, "b", 50f, true, 1), (only.Visible, text.Text, text.X, tab.Selected, changes));
        mode.SelectedIndex = 0;
        tab.Click();
        // Going back to 0 was the second change. The click on the tab is the third, because a
        // button tied to a page also switches the controller.
        Assert.Equal(("full", 3), (mode.SelectedPage, changes));
    }

    [Fact]
    public void Variants_follow_layout_and_language()
    {
        ui.Write("Test/Both.xml", "<box><text name='a' text='隐藏' text.en='Hide' w='10' w.portrait='20'/><text name='b' when='portrait'/></box>");
        var landscape = ui.Ui.Packages.Create("Test", "BothH");
        // Without a language the plain text counts, and the child meant for portrait isn't made at
        // all, rather than made and hidden.
        Assert.Equal(("隐藏", 10f, 1), (landscape.GetChild<UiText>("a")!.Text, landscape.GetChild("a")!.Width, landscape.ChildCount));
        ui.Ui.DesignSize = UiSystem.PortraitSize;
        ui.Ui.Packages.Branch = "en";
        var portrait = ui.Ui.Packages.Create("Test", "BothV");
        Assert.Equal(("Hide", 20f, 2), (portrait.GetChild<UiText>("a")!.Text, portrait.GetChild("a")!.Width, portrait.ChildCount));
    }

    [Fact]
    public void A_file_that_has_changed_is_read_again()
    {
        ui.Write("Test/Hot.xml", "<box><text name='a' text='old'/></box>");
        ui.Ui.Packages.Create("Test", "Hot");
        // The new file is exactly as long as the old one, so its length alone can't show that it
        // has changed.
        ui.Write("Test/Hot.xml", "<box><text name='a' text='new'/></box>");
        Assert.Equal("new", ui.Ui.Packages.Create("Test", "Hot").GetChild<UiText>("a")!.Text);
    }

    private sealed class Chooser : UiComponent
    {
        public string Found { get; private set; } = "";

        /// <summary>
        /// Runs once the children from the file are there. Called any earlier, GetChild would find
        /// nothing and the test would fail on the null.
        /// </summary>
        public override void ConstructFromResource() => Found = GetChild<UiText>("chinese name")!.Text;
    }

    [Fact]
    public void What_is_on_the_screen_changes_with_the_language()
    {
        var page = ui.Show("""
            <column><text name="title" text="隐藏" text.en="Hide" w="10" w.en="15" w.portrait="20"/>
              <list name="list"><item><button style="tab" title="小" title.en="S"/></item></list>
            </column>
            """);
        var (title, list) = (page.GetChild<UiText>("title")!, page.GetChild<UiList>("list")!);
        list.ItemCount = 2;
        // Takes one of the two rows away before the language changes. If it is used again for a
        // count of 3, it must show the new language like the others.
        list.ItemCount = 1;
        ui.Ui.DesignSize = UiSystem.PortraitSize;
        ui.Ui.Packages.Branch = "en";
        list.ItemCount = 3;
        Assert.Equal("Hide S S S", string.Join(' ', list.Children.Cast<UiButton>().Select(button => button.Title).Prepend(title.Text)));
        // What was made for landscape stays so.
        Assert.Equal(15f, title.Width);
        // Going back must restore the plain texts, so an object has to keep them after a variant
        // has replaced them.
        ui.Ui.Packages.Branch = "ch";
        Assert.Equal(("隐藏", "小"), (title.Text, ((UiButton)list.GetChildAt(0)).Title));
    }
}
