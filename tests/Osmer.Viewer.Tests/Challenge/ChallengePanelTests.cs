/*
 * Plays challenge levels through the panel as a student sees it, on a viewer with a small body.
 * Play sends the level as a host command and waits until the question number is shown; Pass then
 * moves the clock, while clicks go to named controls. Results are read from the texts on the
 * panel, the selected parts and the messages that the host received.
 */
using Osmer.Challenge;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Special;

namespace Osmer.Viewer.Tests.Challenge;

public sealed class ChallengePanelTests : IDisposable
{
    private readonly NerveBench bench = new("PLAIN", "");

    private static AnatomyModelView Body => (AnatomyModelView)SceneManagement.instance.getCurrentScene()!.modelViewList[0];

    public void Dispose() => bench.Dispose();

    [Fact]
    public void A_hint_lights_the_answer_whatever_was_picked_before()
    {
        Play("TrainingMode");
        // The second question comes with Arm as its stored pick, yet the hint must select Leg
        // alone.
        bench.Click("TrainNext RemindBtn");
        Assert.Equal(["Leg"], Body.CurrentModelData.Where(part => part.Value.isSeleted).Select(part => part.Key));
        Assert.Equal("第2题·共2题", bench.TextOf("QidTxt"));
    }

    [Fact]
    public void The_time_is_told_in_minutes_and_seconds()
    {
        Play("StageMode");
        // The first 3 seconds are the opening count and cost no time. 45 seconds count before the
        // answer, one goes to the verdict and 30 to the next question, which makes 75, or 1′15″.
        Pass(3 + 45);
        Body.ReceiveMessage(FunctionID.ModelClick, SceneMessageCMD.ModelClick, "Arm");
        bench.Click("AnswerCommit");
        // For one of them the verdict stands, and the clock with it.
        Pass(31);
        Assert.Equal("总时间：1′15″", bench.TextOf("CountDownTxt"));
    }

    [Fact]
    public void No_time_runs_while_the_window_is_hidden_or_a_call_has_come()
    {
        var world = ViewerContext.Current.World;
        Play("StageMode");
        Pass(3 + 10);
        // Both ways of leaving take 20 seconds each, and none of the 40 may be counted: 10 before
        // and 1 after give 11.
        foreach (var leave in new Action<bool>[] { isAway => world.Pause(isAway), isAway => world.Focus(!isAway) })
        {
            leave(true);
            Pass(20);
            leave(false);
        }

        Pass(1);
        Assert.Equal("总时间：0′11″", bench.TextOf("CountDownTxt"));
    }

    [Fact]
    public void Back_is_answered_when_the_student_has_agreed_to_leave()
    {
        Play("TrainingMode");
        Assert.Equal("", bench.Views.Command("back"));
        bench.Click("Cancel");
        Assert.Equal("", bench.Views.Command("back"));
        bench.Click("Confire");
        Assert.Equal("BackHome exit TrainingModeUserReturn", string.Join(' ', bench.Views.Host.Names));
    }

    /// <summary>
    /// Training opens when at least one answer exists in the body, while a stage needs both, since
    /// a wrong or missing answer there loses the game.
    /// </summary>
    [Theory]
    [InlineData("TrainingMode", "Arm", "Wing", true)]
    [InlineData("StageMode", "Arm", "Leg", true)]
    [InlineData("StageMode", "Arm", "Wing", false)]
    [InlineData("TrainingMode", "Wing", "Tail", false)]
    public void A_level_opens_only_when_its_answers_can_be_picked(string mode, string first, string second, bool opens)
    {
        bench.Views.Host.Messages.Clear();
        bench.Views.Command("OpenChallengeGame", Level(mode, $$"""{"modelNo":"{{first}}"},{"modelNo":"{{second}}"}"""));
        Assert.Equal(opens, !bench.Views.Host.Names.Contains("NoSuchView"));
    }

    [Fact]
    public void A_wrong_pick_is_named_with_its_own_side() => Assert.Equal("股骨（左）", ChallengeWords.NameOf("GuGu_L", "MODELS"));

    private static void Pass(int seconds)
    {
        var world = ViewerContext.Current.World;
        // Quarters of a second add up exactly in binary, so whole seconds are met without
        // rounding.
        for (var i = 0; i < 4 * seconds; i++)
        {
            world.Clock.Advance(0.25);
            world.Frame();
        }
    }

    /// <summary>
    /// The space between the last two braces is needed, because a pair of them would be read as the
    /// end of an interpolation.
    /// </summary>
    private static string Level(string mode, string questions) =>
        $$"""{"questions":[{{questions}}],"challengeTollgate":{"viewNo":"BODY","tollgateSortType":"{{mode}}","modelType":"MODELS"} }""";

    private void Play(string mode)
    {
        bench.Views.Command("OpenChallengeGame", Level(mode, """{"modelNo":"Arm"},{"modelNo":"Leg","clickModeName":"Arm"}"""));
        bench.Views.WaitFor(() => bench.Shown("QidTxt") is not null);
    }
}
