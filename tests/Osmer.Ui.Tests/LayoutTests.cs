/*
 * Checks the arithmetic of layout: edges, rows and columns, the size and line breaks of text,
 * relations between objects, and the scale of the window. Most tests show a few lines of markup
 * and compare places worked out by hand, in units with y downward. Layout follows a change when a
 * place or size is read, so several tests read results without running a frame. Relations and
 * touches are given frames first.
 */
using System.Numerics;

namespace Osmer.Ui.Tests;

public sealed class LayoutTests : IDisposable
{
    private readonly UiFixture ui = new();

    public void Dispose() => ui.Dispose();

    /// <summary>
    /// The parent is 400 by 200. From the right and bottom edges a child begins at 400 - 10 - 100 =
    /// 290 and 200 - 20 - 50 = 130. Two opposite edges give the size: 400 - 10 - 20 = 370. The
    /// attributes centre and middle are shifts from the middle: 150 + 5 = 155 and 75 - 10 = 65.
    /// </summary>
    [Theory]
    [InlineData("left='10' w='100' top='20' h='50'", 10, 20, 100, 50)]
    [InlineData("right='10' w='100' bottom='20' h='50'", 290, 130, 100, 50)]
    [InlineData("left='10' right='20' top='0' bottom='0'", 10, 0, 370, 200)]
    [InlineData("centre='5' w='100' middle='-10' h='50'", 155, 65, 100, 50)]
    public void A_box_places_its_children_by_their_edges(string place, float x, float y, float width, float height)
    {
        var child = ui.Show($"<box><box name='parent' w='400' h='200'><shape name='it' {place}/></box></box>").Find("parent/it")!;
        Assert.Equal((x, y, width, height), (child.X, child.Y, child.Width, child.Height));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)]
    [InlineData(0.5, 0.5)]
    public void What_is_drawn_larger_still_ends_at_the_edges(float acrossAbout, float downAbout)
    {
        var child = ui.Show("<box><box name='parent' w='400' h='200'><box name='it' left='0' right='0' top='0' bottom='0'/></box></box>").Find("parent/it")!;
        // Enlarging by 1.25 makes the child smaller in its own units, 400 / 1.25 = 320, so that it
        // still covers the parent exactly when drawn. The two corners are compared in root
        // coordinates because the child's own place depends on the pivot.
        child.Enlarge(1.25f, new Vector2(acrossAbout, downAbout));
        var parent = child.Parent!;
        Assert.Equal(320f, child.Width, 1e-3f);
        Assert.Equal(0f, Vector2.Distance(parent.ToRoot(Vector2.Zero), child.ToRoot(Vector2.Zero)), 1e-3f);
        Assert.Equal(0f, Vector2.Distance(parent.ToRoot(parent.Size), child.ToRoot(child.Size)), 1e-3f);
        child.Inset(40, 0);
        // The inset counts in the child's own, enlarged units: 200 / 1.25 - 40 = 120.
        Assert.Equal(120f, child.Height, 1e-3f);
    }

    [Fact]
    public void A_row_shares_what_is_left_and_closes_gaps_of_hidden_children()
    {
        var row = (UiComponent)ui.Show("""
            <box><row name="row" w="500" h="100" gap="10" pad="20 0">
              <shape name="a" w="50"/><shape name="b" grow="1"/><shape name="c" w="80" h="40" self="centre"/>
            </row></box>
            """).Find("row")!;
        var (a, b, c) = (row.GetChild("a")!, row.GetChild("b")!, row.GetChild("c")!);
        // Inside the padding 460 units are left. The fixed shapes take 50 + 80 and the two gaps
        // 20, so b grows to 310 and begins at 20 + 50 + 10 = 80. Having no height of its own, it
        // fills the row's 100, while c is centred at (100 - 40) / 2 = 30.
        Assert.Equal((80f, 310f, 100f), (b.X, b.Width, b.Height));
        Assert.Equal((400f, 30f), (c.X, c.Y));
        a.Visible = false;
        // A hidden child gives back its gap as well as its width: 460 - 80 - 10 = 370.
        Assert.Equal((20f, 370f), (b.X, b.Width));
    }

    [Fact]
    public void What_one_reads_grows_with_the_chosen_size_and_stays_readable_while_labels_keep_theirs()
    {
        var page = ui.Show("<box><column><text name='read' style='reading' text='Femur'/><text name='caption' type='small' reading='true' text='Femur'/><text name='label' style='label' text='Femur'/></column></box>");
        // Sets the reading scale for the whole interface and reads the sizes from texts that
        // already exist, so they must follow the change without being made again.
        float[] Sizes(float scale)
        {
            page.Ui!.ReadingScale = scale;
            return [.. new[] { "read", "caption", "label" }.Select(name => ((UiText)page.Find(name)!).FontSize)];
        }

        Assert.Equal([72f, 52f, 32f], Sizes(2f));
        // The text for reading shrinks from 36 to 27, but 26 * 0.75 = 19.5 would be too small for
        // the caption, so that stays at 26. The label keeps 32 at either scale.
        Assert.Equal([27f, 26f, 32f], Sizes(0.75f));
    }

    [Fact]
    public void A_tool_grows_with_its_words_and_a_long_word_gets_smaller_letters_before_it_is_broken()
    {
        var page = ui.Show("""
            <box><column left="0" top="0">
              <button name="short" style="tool" icon="pen" title="Pen"/><button name="long" style="tool" icon="pen" title="Body only"/>
              <button name="low" style="tool" icon="pen" title="Body only" maxh="100"/>
            </column><text name="word" w="300" type="name" text="Sternocleidomastoid muscle"/></box>
            """);
        // "Pen" fits the normal height of 100, while the two words of "Body only" make the tool
        // grow to 128.
        Assert.Equal((100f, 128f), (page.Find("short")!.Height, MathF.Round(page.Find("long")!.Height)));
        // With maxh="100" the tool can't grow, and the same title no longer fits its frame.
        Assert.Equal((true, false), (Title("long").StaysInFrame, Title("low").StaysInFrame));

        var word = page.Require<UiText>("word");
        // At 300 units smaller letters are enough to keep the long word whole. At 100 they no
        // longer are, and only then is it broken.
        Assert.False(word.BreaksWord);
        word.Width = 100;
        Assert.True(word.BreaksWord);

        UiText Title(string button) => page.Require<UiButton>(button).TitleObject!;
    }

    [Fact]
    public void A_text_knows_its_size_at_once_and_pushes_what_follows()
    {
        var column = (UiComponent)ui.Show("<box><column name='column' w='360'><text name='text' type='body'/><shape name='next' h='10'/></column></box>").Find("column")!;
        var text = (UiText)column.GetChild("text")!;
        text.Text = "肌肉";
        var line = text.Height;
        // Two letters are 72 wide, so one takes 36 and a line of 360 holds ten. The 35 letters and
        // signs of the next text therefore need four lines.
        Assert.Equal(72f, text.TextWidth, 1f);
        text.Text = "股直肌是股四头肌中最靠前的一块，也是其中唯一跨过髋、膝两个关节的肌肉。";
        Assert.Equal(line * 4, text.Height, 1f);
        // The column has no gap, so the shape begins exactly where the text ends, and it does so
        // without a frame in between.
        Assert.Equal(text.Height, column.GetChild("next")!.Y);
    }

    [Fact]
    public void Lines_never_begin_with_a_comma_nor_break_a_word()
    {
        // Five letters of 30 fill the width of 150. Since the comma may not begin a line, the
        // lines are "一二三四", "五，六" and "femoris", and the height is divided by the 39 units of one
        // line.
        var text = new UiText { Type = "label", FontSize = 30f, Width = 150f, Text = "一二三四五，六 femoris" };
        // The fifth letter goes down with its comma.
        Assert.Equal(3, MathF.Round(text.TextHeight / (30f * 1.3f)));
    }

    /// <summary>
    /// Each case gives the words, a line that sets the width, and the widest line expected. In the
    /// first, "六。" alone would be too short an ending, so "五" joins it. In the third the comma
    /// brings "四" along, which makes the last line the widest. "一二三" and "Body only" stay as they
    /// are, because the line before has nothing to spare.
    /// </summary>
    [Theory]
    [InlineData("一二三四五六。", "一二三四五", "一二三四")]
    [InlineData("一二三四五六七。", "一二三四五", "一二三四五")]
    [InlineData("一二三四，五。", "一二三四，", "四，五。")]
    [InlineData("一二三", "一二", "一二")]
    [InlineData("Red: origins. Blue: insertions. Tap one.", "Red: origins. Blue: insertions. Tap ", "Red: origins. Blue: insertions.")]
    [InlineData("Body only", "Body ", "Body")]
    public void The_last_line_has_more_than_a_letter_or_a_short_word_where_the_one_before_can_spare_it(string words, string room, string widest)
    {
        // The two extra units keep rounding from pushing the last letter of the measured line
        // down.
        var text = new UiText { Type = "label", FontSize = 30f, Width = WidthOf(room) + 2f, Text = words };
        Assert.Equal(2, MathF.Round(text.TextHeight / (30f * 1.3f)));
        Assert.Equal(WidthOf(widest), text.TextWidth, 1f);

        // A width of 2000 holds any of these texts in one line, so this measures them unbroken.
        static float WidthOf(string line) => new UiText { Type = "label", FontSize = 30f, Width = 2000f, Text = line }.TextWidth;
    }

    [Fact]
    public void A_setter_of_a_place_frees_the_object_from_its_edges()
    {
        var child = ui.Show("<box><shape name='it' left='0' right='0' h='10'/></box>").GetChild("it")!;
        child.X = 30f;
        // Setting X drops the tie to both edges but keeps the width of 2048 they had given. If the
        // right edge still held, the width would shrink to 2018.
        Assert.Equal((30f, 2048f), (child.X, child.Width));
        child.Width = 70f;
        Assert.Equal((30f, 70f), (child.X, child.Width));
    }

    [Fact]
    public void Relations_follow_the_parent_and_siblings()
    {
        var page = ui.Show("<box><box name='parent' w='300' h='300'><shape name='a' x='0' w='50' h='20'/><shape name='b' x='60' w='30' h='20'/></box></box>");
        var parent = (UiComponent)page.GetChild("parent")!;
        var (a, b) = (parent.GetChild("a")!, parent.GetChild("b")!);
        b.AddRelation(a, RelationKind.Right);
        a.AddRelation(parent, RelationKind.Width);
        parent.Width = 400f;
        ui.Frames();
        // A relation passes on changes and not places. The parent grows by 100, so a becomes 50 +
        // 100 wide; its right edge moves by 100 and takes b from 60 to 160, still 10 units apart.
        Assert.Equal((150f, 160f), (a.Width, b.X));
    }

    [Fact]
    public void A_page_tied_to_the_root_before_it_hangs_there_grows_with_the_window()
    {
        var root = ui.Ui.Pages;
        var page = new UiComponent { Size = root.Size };
        var panel = new UiComponent { Size = root.Size };
        // Both are tied to the root while they have no parent, and the tie must survive being
        // added later, for the panel even one level further down.
        foreach (var component in new[] { page, panel }) component.AddRelation(root, RelationKind.Size);
        page.AddChild(panel);
        root.AddChild(page);
        ui.Frames();
        ui.World.Screen.Resize(2048, 768);
        Assert.Equal((root.Size, root.Size), (page.Size, panel.Size));
        // The root must really have grown, else the comparison above would hold with nothing
        // changed.
        Assert.Equal(4096f, panel.Width);
    }

    /// <summary>The tools are 100 units high in landscape, and 104 upright.</summary>
    [Theory]
    [InlineData(844, 390, 1, 100)]
    [InlineData(2532, 1170, 3, 100)]
    [InlineData(390, 844, 1, 104)]
    [InlineData(360, 780, 1, 104)]
    public void On_a_phone_a_finger_hits_whatever_is_as_large_as_a_tool(int width, int height, float density, float tool)
    {
        const float Finger = 40;
        ui.World.Screen.DisplayScale = density;
        ui.Ui.DesignSize = width > height ? UiSystem.LandscapeSize : UiSystem.PortraitSize;
        ui.World.Screen.Resize(width, height);
        var button = (UiButton)ui.Show($"<box><button name='tool' x='300' y='300' w='{tool}' h='{tool}'/></box>").GetChild("tool")!;
        ui.Frames();
        // In landscape the drawn tool itself must be at least a finger large, 40 times the density
        // in pixels. Upright this isn't asked, and only the touch below has to work.
        if (width > height) Assert.True(tool * ui.Ui.Scale >= Finger * density);

        var clicks = 0;
        button.OnClick.Add(() => clicks++);
        // Just within the size of a finger, wherever the drawn tool ends.
        var place = ui.Ui.ToScreen(button.ToRoot(button.Size / 2)) + new Vector2(0, Finger / 2 - 1) * density;
        ui.World.Input.TouchDown(1, place);
        ui.Frames();
        ui.World.Input.TouchUp(1, place);
        ui.Frames();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void The_smaller_ratio_scales_everything_when_the_window_changes()
    {
        var page = ui.Show("<box/>");
        ui.World.Screen.Resize(2048, 768);
        // The ratios are 2048 / 2048 = 1 and 768 / 1536 = 0.5. The smaller one counts, and the
        // page gets the surplus width: 2048 / 0.5 = 4096.
        Assert.Equal(new Vector2(4096f, 1536f), page.Size);
        ui.Ui.DesignSize = UiSystem.PortraitSize;
        Assert.Equal(0.4f, ui.Ui.Scale);
    }
}
