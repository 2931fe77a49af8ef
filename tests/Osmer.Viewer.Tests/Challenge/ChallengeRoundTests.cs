/*
 * Tests the rules of a challenge round without any panel, by submitting answers and advancing its
 * time by hand. Start builds a round over the shared question list and collects what it raises
 * through Ended, so a test can read both the results and the state written into each question.
 * Stage rounds run against a clock and end at the first fault; training rounds have no limit and
 * are summed up at the end.
 */
using Osmer.Challenge;
using Osmer.Module;

namespace Osmer.Viewer.Tests.Challenge;

public sealed class ChallengeRoundTests
{
    private readonly List<question> questions = [new() { modelNo = "A_L", id = 7, content = "甲" }, new() { modelNo = "B" }, new() { modelNo = "C" }];
    private readonly List<ChallengeResult> results = [];

    /// <summary>
    /// Results are joined in order, so comparing the whole text also proves that nothing was raised
    /// twice.
    /// </summary>
    private string Told => string.Join(' ', results.Select(result => result.Name + Json.TextOf(result.Data ?? [])));

    [Fact]
    public void A_stage_is_won_once_with_the_seconds_that_the_clock_counted()
    {
        var round = Start(challengeTollgate.StageMode);
        // An answer during the opening count is ignored: the digit is still 3 and the first
        // question still open.
        round.Submit("A_L");
        Assert.Equal((3, 0), (round.Digit, round.questionIndex));
        Pass(round, 3);
        foreach (var answer in new[] { "A_L", "B", "C" })
        {
            // Each question starts again at 60. Three times 25 seconds give the total of 75, as
            // the second that each verdict stands is not counted.
            Assert.Equal(60, round.timeNum);
            Pass(round, 25);
            round.Submit(answer);
            round.Submit("a second tap");
            Assert.Empty(results);
            Pass(round, 1);
        }

        Pass(round, 100);
        Assert.Equal("""StageModeSussess{"TotalTime":"75"}""", Told);
    }

    [Fact]
    public void A_wrong_answer_loses_when_it_has_been_read_and_the_host_gets_its_questions_back()
    {
        var round = Start(challengeTollgate.StageMode);
        Pass(round, 3);
        round.Submit("A_L");
        Pass(round, 1);
        round.Submit("C");
        // Once a verdict stands, neither a better answer nor the wish to leave is accepted. A
        // wrong one stands for 3 seconds before the loss is raised.
        round.Submit("B");
        round.AskToLeave();
        Assert.False(round.IsAskingToLeave);
        Pass(round, 2);
        Assert.Empty(results);
        Pass(round, 1);

        var list = HexText.Decode((string)Assert.Single(results, result => result.Name == "StageModeLose").Data!["questions"]!);
        Assert.StartsWith(
            """[{"modelNo":"A_L","content":"甲","cameraParams":null,"hide":null,"clickModeName":"A_L","questionState":1,"id":7,"questionType":0,"tollgateId":0},""", list);
        // The right answer left 1, the wrong one 2, and the question that was never reached keeps
        // 0.
        Assert.Equal([1, 2, 0], Json.Read<List<question>>(list)!.Select(asked => asked.questionState));
    }

    [Fact]
    public void Time_runs_out_after_the_circle_has_shown_0_and_not_while_the_student_is_asked_to_leave()
    {
        // The host may send a level again as it came back.
        questions[0].clickModeName = "chosen in an earlier game";
        var round = Start(challengeTollgate.StageMode);
        round.AskToLeave();
        Pass(round, 100);
        round.Stay();
        round.IsHeld = true;
        Pass(round, 100);
        round.IsHeld = false;
        // Exactly 60 seconds lead from 60 to 0, so the opening count ran off during the waits
        // above, while the question's own time stood still. The 0 is then shown for a full second
        // before the verdict.
        Pass(round, 60);
        Assert.Equal((0, null), (round.timeNum, round.Verdict));
        Pass(round, 1);
        Assert.Equal((question.Unanswered, "", ""), (round.Verdict, Told, questions[0].clickModeName));
        Pass(round, 3);
        Assert.StartsWith("StageModeLose", Told);
    }

    [Fact]
    public void Training_counts_the_last_judgement_of_each_question_and_a_hint_judges_nothing()
    {
        var round = Start(challengeTollgate.TrainingMode);
        round.Submit("B");
        round.Next();
        round.Submit("C");
        round.Back();
        round.Submit("A_L");
        round.Next();
        round.Next();
        round.Hint();
        // After a hint even the right answer is not judged, so C counts as nullNum. A_L was first
        // wrong and then right and counts once, as right; B stays wrong.
        round.Submit("C");
        round.Next();
        Pass(round, 100);
        Assert.Empty(results);
        round.Next();
        round.Leave();
        Assert.Equal("""TrainingModeSussess{"nullNum":1,"trueNum":1,"falseNum":1}""", Told);
    }

    [Theory]
    [InlineData("MODELS", question.Wrong)]
    [InlineData("BZ", question.Right)]
    [InlineData("JG", question.Right)]
    public void The_other_side_is_wrong_only_for_parts(string modelType, int state)
    {
        Start(challengeTollgate.TrainingMode, modelType).Submit("A_R");
        Assert.Equal(state, questions[0].questionState);
    }

    private static void Pass(ChallengeRound round, int seconds)
    {
        for (var i = 0; i < 4 * seconds; i++) round.Advance(0.25);
    }

    private ChallengeRound Start(string mode, string modelType = "MODELS")
    {
        var round = new ChallengeRound(new() { tollgateSortType = mode, modelType = modelType }, questions);
        round.Ended += results.Add;
        return round;
    }
}
