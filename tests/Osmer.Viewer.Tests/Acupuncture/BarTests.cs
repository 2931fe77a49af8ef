/*
 * Tests the bottom bar of the acupuncture view: its title, its items, its text, and how undo,
 * language, layout and the host's commands change them. A test builds an AcuBench, presses buttons
 * by name or sends messages, and compares the one-line summary from Describe. The last tests do
 * without a view: Listen opens the bar that is fed by messages, and Tell sends them. Buttons are
 * looked up through the static UIManager, so a bench has to be built before Click or Shown is
 * called.
 */
using Newtonsoft.Json.Linq;
using Osmer.Acupuncture;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Acupuncture;

public sealed class BarTests
{
    private const string Stomach = "AA0100003N";

    [Theory]
    [InlineData(true, "cn", "足三里 ST36 [190] 199 text", "足三里")]
    [InlineData(false, "en", "Zusanli ST36 190 199", "ST36")]
    public void A_tapped_point_fills_the_bar_and_undo_brings_the_line_back_each_time(bool isLandscape, string language, string shown, string spoken)
    {
        // The update gives the points a section, and with it the item 199. Without it the bar for
        // ST36 has just 190, as in the test of the home command.
        using var bench = new AcuBench(Stomach, isLandscape, "update acu_submodel set poumian_no = code");
        MultiLanguageSystem.Instance.SetLanguage(language);
        bench.Send(SceneMessageCMD.Reset);
        var (bar, line) = (BarOf(bench), Describe(BarOf(bench)));
        // The first Undo comes before any tap and must leave the line as it is; the second takes
        // back the tap on ST35. So ST36 is tapped from the line as well.
        foreach (var point in new[] { "Qiu_ST35", "Qiu_ST36" })
        {
            bench.Undo();
            Assert.Equal(line, Describe(bar));
            bench.Tap(bench.Lines.GetAcuQiu(point)!);
        }
        Assert.Equal(shown, Describe(bar));
        Click("FaYin");
        // The host gets the word in the form that ToSixteen gives, the name in Chinese and the
        // code in English.
        Assert.Contains(Osmer_DirFiles.ToSixteen(spoken)!, bench.Host.Messages[^1].ToString());
        bench.Undo();
        Assert.Equal(line, Describe(bar));
    }

    [Fact]
    public void The_open_bar_follows_the_language_and_keeps_its_open_text()
    {
        using var bench = new AcuBench(Stomach, moreRows: "update acu_submodel set poumian_no = code");
        bench.Tap(bench.Lines.GetAcuQiu("Qiu_ST36")!);
        Assert.Equal("足三里 ST36 [190] 199 text", Describe(BarOf(bench)));
        MultiLanguageSystem.Instance.SetLanguage("en");
        // Only the name has changed; the item is still chosen and the text still open, without a
        // new tap.
        Assert.Equal("Zusanli ST36 [190] 199 text", Describe(BarOf(bench)));
    }

    [Fact]
    public void The_inner_course_is_a_switch_of_its_own_that_undo_takes_back()
    {
        using var bench = new AcuBench("AA0100001N");
        bench.Load("respiratory_1", "QiGuan");
        Click("Item193");
        Click("Item196");
        // Both items are on at once, the skin is faded and QiGuan is seen. The summary starts with
        // a blank because a line has no AcuName.
        Assert.Equal(("PF_FuBu_L~ PF_KWTM_ZheDang~ QiGuan", " 手太阴肺经 190 [193] 195 [196] 197 198 text"), (bench.Parts, Describe(BarOf(bench))));
        bench.Undo();
        // One step back is enough, though Item196 was pressed after Item193: the skin is solid
        // again, QiGuan is gone and the switch is off.
        Assert.Equal(("PF_FuBu_L PF_KWTM_ZheDang", false), (bench.Parts, BarOf(bench).XunxingMenuItem!.isChoosed));
        bench.Send(SceneMessageCMD.ExecuteRedoCmd);
        Assert.True(BarOf(bench).XunxingMenuItem!.isChoosed);
    }

    [Theory]
    [InlineData("Item196", "[196]", "[196]")]
    [InlineData("Item190", " 190 ", " 190 ")]
    [InlineData(null, " 190 ", "[190]")]
    public void The_other_layout_has_the_text_that_somebody_has_opened_or_closed(string? clicked, string upright, string wide)
    {
        object? kept = null;
        // Every pass builds a new bench, as a turned window would get a new layout; what is kept
        // is all that goes from one to the next. The third pass checks the way back.
        foreach (var isLandscape in new[] { true, false, true })
        {
            using var bench = new AcuBench("AA0100001N", isLandscape);
            var function = bench.View.Functions.OfType<AcuBottomMenuFunction>().Single();
            // Kept is set before the bar is read. The press belongs to the first pass, while there
            // is nothing kept yet.
            if (kept is not null) function.Kept = kept;
            else if (isLandscape && clicked is not null) Click(clicked);
            // The blanks around 190 matter: they tell an unchosen item from a chosen one in
            // brackets.
            Assert.Contains(isLandscape ? wide : upright, Describe(BarOf(bench)));
            kept = function.Kept;
        }
    }

    [Theory]
    [InlineData("BackBtn")]
    [InlineData("home")]
    [InlineData("search")]
    public void A_section_whose_picture_never_comes_can_be_left_and_the_body_is_as_before(string way)
    {
        using var bench = new AcuBench(Stomach, moreRows: "update acu_submodel set poumian_no = code");
        var body = bench.View.ModelOperatorHandle!.newEntita.Transform;
        var scale = body.LocalScale;
        bench.Tap(bench.Lines.GetAcuQiu("Qiu_ST36")!);
        // The pose is taken after the tap and before the section opens, for comparison with what
        // is saved while the section is there.
        var pose = bench.View.GetModelPosition();
        Click("Item199");
        bench.Rest();

        // What is kept of the view now, as when the window turns, has the body as it stands behind the section.
        Assert.Equal(Json.Write(pose), Json.Write(ShotManager.instance.SaveShot().touch_Params));
        bench.View.ChangeCamera(pose);
        // While the section is open the body is scaled to 0, and changing the camera must not
        // bring it back.
        Assert.Equal((0, BarPage.Section), (body.LocalScale.X, BarOf(bench).currSence));

        if (way == "home") bench.Scenes.Command("JlClickShouYe");
        else if (way == "search") bench.Send(SceneMessageCMD.SearchACU, "Qiu_ST36");
        else Click(way);
        bench.Rest();
        // Whichever way was taken, the host is told once that the section has been left.
        Assert.Single(bench.Host.Names, "outPouMian");
        Assert.Equal((scale, "ST36"), (body.LocalScale, BarOf(bench).Title.AcuNo));
        // A further tap shows that the body can be reached again and the bar still answers.
        bench.Tap(bench.Lines.GetAcuQiu("Qiu_ST37")!);
        Assert.Equal("ST37", BarOf(bench).Title.AcuNo);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_pen_can_be_reached_over_a_section_and_its_ink_lies_on_the_picture(bool isLandscape)
    {
        using var bench = new AcuBench(Stomach, isLandscape, "update acu_submodel set poumian_no = code");
        bench.Tap(bench.Lines.GetAcuQiu("Qiu_ST36")!);
        Click("Item199");
        bench.Rest();
        var picture = UIManager.Ui.Pages.Children.Single(page => page.Name == "SectionFrame");
        Assert.True(picture is { Visible: true, Width: > 0 });
        // A positive order puts the ink above the section's picture; a modal page, added below,
        // has to push it under the interface again.
        Assert.True(Pens.PenInk.Current.Sheet.Order > 0);
        var page = new UiComponent { IsModal = true };
        UIManager.Ui.Pages.AddChild(page);
        bench.Rest();
        Assert.True(Pens.PenInk.Current.Sheet.Order < 0);
        page.Dispose();

        bench.Scenes.Command("JlClickShouYe");
        bench.Rest();
        // The assertion holds if the picture is hidden and the ink isn't above the interface
        // either.
        Assert.False(picture.Visible || Pens.PenInk.Current.Sheet.Order > 0);
    }

    [Theory]
    [InlineData(Stomach)]
    [InlineData("AA0100000N")]
    public void The_home_command_closes_a_text_before_it_asks_whether_to_leave(string noun)
    {
        using var bench = new AcuBench(noun);
        bench.Tap(bench.Lines.GetAcuQiu("Qiu_ST36")!);
        bench.Scenes.Command("JlClickShouYe");
        bench.Rest();
        // The first command has closed the text, so 190 has lost its brackets, and no question is
        // shown. The second command asks.
        Assert.Equal(("足三里 ST36 190", null), (Describe(BarOf(bench)), Shown("Confire")));
        bench.Scenes.Command("JlClickShouYe");
        bench.Rest();
        Click("Confire");
        Assert.Single(bench.Host.Names, "ClickModelLibBack");
    }

    [Fact]
    public void Parts_hidden_or_faded_through_the_panel_of_the_bar_come_back_step_by_step()
    {
        using var bench = new AcuBench(Stomach);
        bench.Load("GG", "GuGu_L");
        bench.Send(SceneMessageCMD.SetAcu3DRightMenuState, """{"state":true}""");
        bench.Tap(bench.View.CurrentModelData["GuGu_L"].Entity);
        var panel = BarOf(bench).Entity.Get<CanvasKWTMBottom>()!;
        // Hiding takes the tapped part away, fading brings it back lit and faded, fading again
        // makes it solid, and hiding takes it away once more.
        foreach (var (press, parts) in new (Action, string)[] { (panel.HideSelection, ""), (panel.FadeSelection, "GuGu_L*~"), (panel.FadeSelection, "GuGu_L*"), (panel.HideSelection, "") })
        {
            press();
            Assert.Equal(parts, bench.Parts);
        }
        // The same states backwards, ending with the part as the tap left it. The redo that
        // follows repeats the first hiding.
        foreach (var parts in new[] { "GuGu_L*", "GuGu_L*~", "", "GuGu_L*" })
        {
            bench.Undo();
            Assert.Equal(parts, bench.Parts);
        }
        bench.Send(SceneMessageCMD.ExecuteRedoCmd);
        Assert.Equal("", bench.Parts);
    }

    [Fact]
    public void A_structure_of_the_anatomy_has_its_operations_in_the_information_panel()
    {
        using var bench = new AcuBench(Stomach);
        bench.Load("GG", "GuGu_L");
        bench.Send(SceneMessageCMD.SetAcu3DRightMenuState, """{"state":true}""");
        bench.Tap(bench.View.CurrentModelData["GuGu_L"].Entity);
        // A structure has a button to hide it and none to hear it; for a point, below, it is the
        // other way round.
        Assert.Null(Shown("FaYin"));
        Click("hide");
        Assert.Equal("", bench.Parts);
        bench.Tap(bench.Lines.GetAcuQiu("Qiu_ST36")!);
        Assert.Equal((null, true), (Shown("hide"), Shown("FaYin") is not null));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_listening_bar_goes_back_from_the_regions_of_an_entrapment_one_page_at_a_time(bool isLandscape)
    {
        // The row links the entrapment K to the region R. There is no noun, so no view is opened.
        using var bench = new AcuBench(null, isLandscape, "insert into veva_kaya_info (kaya_no, yinxiangbuwei_no) values ('K', 'R')");
        var bar = Listen(bench);
        // This module answers the bar's requests with the messages that take it back a page.
        ViewerContext.Current.Neighbours.Entrapments = new Module();
        Tell("nerve", HexText.Encode("""{"nevel_no":"N","ch_name":"正中神经"}"""));
        Click("Item300");
        Tell("kaya", HexText.Encode("""{"kaya_no":"K","kay_ch_name":"腕管"}"""));
        Click("Item303");

        // Going back leads from the regions to the entrapment, then to the nerve, and the third
        // time out of the bar, when the host hears "back".
        Assert.Equal("backKY", Back());
        Assert.Equal((BarPage.Entrapment, " 腕管 301 303"), (bar.currSence, Describe(bar)));
        Assert.Equal("backSJ outKaYaDian", Back());
        Assert.Equal((BarPage.Nerve, " 正中神经 190 300"), (bar.currSence, Describe(bar)));
        Assert.Equal("back", Back());

        string Back()
        {
            // Cleared first, so that the names returned are those of this one command.
            bench.Host.Messages.Clear();
            bench.Scenes.Command("PhysicalBack");
            return string.Join(' ', bench.Host.Names);
        }
    }

    [Fact]
    public void The_listening_bar_reads_plain_and_coded_values_until_the_host_makes_it_deaf()
    {
        using var bench = new AcuBench(null);
        var bar = Listen(bench);
        Tell("acu", HexText.Encode("""{"name":"足三里","code":"ST36","zhen":"Zhen_ST36"}"""), "AcuMessage");
        // This value is sent plain, while the one before was coded JSON; the bar has to read both.
        Tell("selectLineName", Stomach, "AcuMessage");
        Assert.Equal("足阳明胃经", bar.Title.AcuNo);
        Tell("consoleSelectLineName", "");
        // The bar has gone back from the line to the point that was told first.
        Assert.Equal("足三里 ST36 190", Describe(bar));
        Tell("boneSize", HexText.Encode("\"GDFC_forearm\""));
        bench.Scenes.Command("KWTMKAYABottomState", "false");
        Tell("reset", "");
        // The reset came after the command that shuts the bar's ears, so the measure is still
        // shown.
        Assert.Equal(("肘横纹至腕横纹 12 寸", true), (bar.Title.AcuName, bar.IsBottomInfoPanelShow()));
    }

    private static KWTMBottomBar Listen(AcuBench bench)
    {
        var listening = (ListeningBar)bench.Scenes.Viewer.Context.Neighbours.MeridianBar;
        listening.Show();
        // Show needs some frames before the instance is read.
        bench.Rest();
        return listening.Instance!;
    }

    private static KWTMBottomBar BarOf(AcuBench bench) => bench.View.Functions.OfType<AcuBottomMenuFunction>().Single().bottomPanel!;

    /// <summary>
    /// Gives, for example, "足三里 ST36 [190] 199 text": name, number, items with the chosen ones in
    /// brackets, and "text" if the text is open. An empty name leaves a blank in front.
    /// </summary>
    private static string Describe(KWTMBottomBar bar) =>
        $"{bar.Title.AcuName} {bar.Title.AcuNo} {string.Join(' ', bar.listContent.Select(item => item.isChoosed ? $"[{item.Kind}]" : item.Kind))}{(bar.TextContent.active ? " text" : "")}";

    /// <summary>
    /// Gives null if no such button is shown, and throws if two are, so a test can't press the
    /// wrong one unnoticed.
    /// </summary>
    private static UiButton? Shown(string name) =>
        UIManager.Ui.Pages.Descendants().Concat(UIManager.Ui.Panels.Root.Descendants()).OfType<UiButton>().SingleOrDefault(button => button.Name == name && button.IsShown);

    /// <summary>
    /// Fails the test if the button isn't shown. It presses the button directly, without the
    /// pointer and without running frames.
    /// </summary>
    private static void Click(string name) => Assert.IsType<UiButton>(Shown(name)).Click();

    /// <summary>
    /// The value goes under the message's own name unless another key is given, as with
    /// "AcuMessage".
    /// </summary>
    private static void Tell(string name, string value, string? key = null) =>
        VexaMessageManager.Instance!.SendMessageToRN(new VexaMessage(name, new JObject { [key ?? name] = value }));

    private sealed class Module : IEntrapments
    {
        public void BackKY() => Tell("backKY", "");

        public void BackSJ() => Tell("backSJ", "");
    }
}
