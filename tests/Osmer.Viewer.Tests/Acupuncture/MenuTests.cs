/*
 * Drives the acupuncture menus as a user would, by clicking buttons found by name, and compares
 * what the body shows with the list of lines, the list of points and the title bar. Each test
 * opens its own AcuBench and reads the menus from the shared UIManager.Ui, so the helpers need a
 * bench to be open first. Click lets the bench rest after the press, so that the states read next
 * are settled ones. Some steps are sent as scene messages instead, to prove that the menus follow
 * changes made elsewhere.
 */
using Osmer.Acupuncture;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Acupuncture;

public sealed class MenuTests
{
    private const string Lung = "AA0100001N", Stomach = "AA0100003N";

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Lines_list_and_bar_agree_at_each_step_of_undo_and_redo(bool isLandscape)
    {
        using var bench = new AcuBench("JM001", isLandscape);
        // The texts in steps are both the record of the forward clicks and the expectation for
        // undo and redo.
        List<string> steps = [State()];
        foreach (var line in new[] { Lung, Stomach, Stomach })
        {
            Click(bench, line);
            steps.Add(State());
        }
        Assert.Equal(["||", "thick1|肺经*|手太阴肺经", "thin1 thick3|肺经 胃经*|足阳明胃经", "thin1|肺经|"], steps);
        // Values from zero up undo, negative ones redo, and the absolute value is the index of the
        // expected state: 2, 1, 0 walk back to the start, then -1, -2, -3 walk forward to the last
        // click.
        foreach (var step in new[] { 2, 1, 0, -1, -2, -3 })
        {
            Click(bench, step >= 0 ? "Previous" : "Next step");
            Assert.Equal(steps[Math.Abs(step)], State());
        }
        Click(bench, "reset");
        Assert.Equal((steps[0], false), (State(), IsShown("Previous")));

        // Joins three readings with bars, so "||" means no line, no row and no title. The prefix
        // "thi" lets both thin and thick lines through but no points.
        string State() => string.Join('|',
            string.Join(' ', bench.Seen.Split(' ').Where(name => name.StartsWith("thi", StringComparison.Ordinal))),
            string.Join(' ', Shown<UiButton>().Where(row => row.Icon == "part-shown").Select(row => row.Title + (row.Selected ? "*" : ""))),
            BarTitle);
    }

    [Fact]
    public void The_list_of_points_selects_and_follows_what_is_selected_elsewhere()
    {
        using var bench = new AcuBench(Stomach);
        Click(bench, "Qiu_ST36");
        Assert.Equal(("Qiu_ST36", "足三里"), (Chosen(), BarTitle));
        bench.Send(SceneMessageCMD.SearchACU, "Qiu_ST37");
        Assert.Equal("Qiu_ST37", Chosen());
        Click(bench, Stomach);
        Assert.Equal((Stomach, "足阳明胃经", true), (Chosen(), BarTitle, IsShown("hide")));
        Click(bench, Stomach);
        Assert.Equal(("", "", false), (Chosen(), BarTitle, IsShown("hide")));
        // Two undos pass over the hiding and then the selecting of the line, which brings back the
        // point found by the search.
        bench.Undo();
        bench.Undo();
        Assert.Equal(("Qiu_ST37", "上巨虚"), (Chosen(), BarTitle));

        static string Chosen() => string.Join(' ', Shown<UiButton>().Where(row => row.Selected && (row.Name == Stomach || row.Name.StartsWith("Qiu_", StringComparison.Ordinal))).Select(row => row.Name));
    }

    [Fact]
    public void The_search_panel_holds_the_tools_until_it_is_cancelled_or_has_shown_its_point()
    {
        using var bench = new AcuBench("JM001");
        var tools = Shown<UiComponent>().Single(panel => panel.Name == "ACU_L_H");
        Click(bench, "chooseAcu");
        Click(bench, "Qiu_LU7");
        Assert.False(tools.Enabled);
        Click(bench, "cancelBtn");
        Assert.Equal(("", true), (bench.Seen, tools.Enabled));

        // The point clicked before the cancel is still the choice here, so confirming at once
        // shows it.
        Click(bench, "chooseAcu");
        Click(bench, "confirm");
        Assert.Equal("thin1 Qiu_LU7", bench.Seen);

        Click(bench, "chooseAcu");
        Click(bench, "jl" + Stomach);
        Click(bench, "Qiu_ST36");
        Click(bench, "confirm");
        Assert.Equal((ACUStatus.Show, "足三里", true), (bench.Lines.StatusOf(2), BarTitle, tools.Enabled));
    }

    [Fact]
    public void After_a_section_the_tools_offer_only_the_steps_that_there_are()
    {
        using var bench = new AcuBench(Stomach);
        Click(bench, "Qiu_ST36");
        bench.Send(SceneMessageCMD.ShowPouMian);
        Assert.Equal((false, false, false), (IsShown("Previous"), IsShown("Qiu_ST36"), Shown<UiButton>().Single(button => button.Name == "reset").Enabled));
        bench.Send(SceneMessageCMD.ClosePouMian);
        // Closing the section leaves the earlier pick to undo but adds nothing to redo.
        Assert.Equal((true, false, true), (IsShown("Previous"), IsShown("Next step"), IsShown("Qiu_ST36")));
    }

    [Fact]
    public void The_anatomy_switch_is_a_step_of_undo()
    {
        using var bench = new AcuBench(Stomach);
        bench.Load("GG", "GuGu_L");
        Click(bench, "anatomyRm");
        Assert.Equal(("GuGu_L", false, false), (bench.Parts, IsShown("Qiu_ST36"), IsShown("hide")));
        bench.Undo();
        Assert.Equal(("PF_FuBu_L PF_KWTM_ZheDang", true, true, "足阳明胃经"), (bench.Parts, IsShown("Qiu_ST36"), IsShown("hide"), BarTitle));
    }

    private static string BarTitle => Shown<UiText>().SingleOrDefault(text => text.Name == "AcuName")?.Text ?? "";

    private static IEnumerable<T> Shown<T>() where T : UiObject =>
        UIManager.Ui.Pages.Descendants().Concat(UIManager.Ui.Panels.Root.Descendants()).OfType<T>().Where(node => node.IsShown);

    private static bool IsShown(string name) => Shown<UiButton>().Any(button => button.Name == name);

    private static void Click(AcuBench bench, string name)
    {
        // Panels come after pages in Shown, so Last prefers a panel's button to a page's button of
        // the same name. It throws if none is shown.
        Shown<UiButton>().Last(button => button.Name == name).Click();
        bench.Rest();
    }
}
