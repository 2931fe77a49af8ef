/*
 * Plays three-page decks whose first slide holds a question, and checks how answers are judged,
 * coloured, sounded and followed by a page turn. Ask writes the question file and slide, starts
 * the show and waits for the question to appear, so it comes before any click. The tests then send
 * clicks, keys or touches, let time pass with Wait, and read Player.pageNum and the texts on
 * screen.
 */
using Osmer.Ui;

namespace Osmer.Viewer.Tests.Courseware;

public sealed class QuestionTests : DeckBench
{
    private const string Blue = "68D5F0", Green = "37E346", Red = "EE3535";

    /// <summary>
    /// With several right answers, Ensure judges the picks. In the first row C turns green though
    /// unpicked, and the later click on B changes nothing; in the third the second click on B takes
    /// that pick back. With one right answer the first click judges, so "A B" stays red on A.
    /// </summary>
    [Theory]
    [InlineData(2, "True False True", "A Ensure B", $"{Green} {Blue} {Green}", 1)]
    [InlineData(2, "True False True", "A B C Ensure", $"{Green} {Red} {Green}", 1)]
    [InlineData(2, "True False True", "A B C B Ensure", $"{Green} {Blue} {Green}", 2)]
    [InlineData(2, "False True", "A B", $"{Red} {Green}", 1)]
    [InlineData(2, "False True", "B", $"{Blue} {Green}", 2)]
    [InlineData(1, "False", "A", $"{Green} {Blue}", 2)]
    public void A_choice_is_judged_once_and_only_a_right_one_turns_the_page(int type, string answers, string clicks, string colours, int page)
    {
        Ask(type, answers);
        foreach (var click in clicks.Split(' ')) bench.Click(click.Length == 1 ? "Answer" + click : click);
        var seen = bench.Shown<UiShape>().Where(shape => shape.Name == "backImg").Select(shape => shape.Fill);
        Assert.Equal(colours.Split(' ').Select(colour => UiColour.Own(Colour.FromHex(colour))), seen);
        if (clicks.Contains("Ensure")) Assert.Equal(page == 1, bench.Texts.Contains("不对"));
        // Even a right answer leaves its page up at 0.7 seconds, so the class can see the colours;
        // the turn is due within the next two.
        Wait(0.7);
        Assert.Equal(1, Player.pageNum);
        Wait(2);
        Assert.Equal((page, page == 2), (Player.pageNum, bench.Texts.Length == 0));
    }

    [Theory]
    [InlineData("A", "wrong.ogg")]
    [InlineData("B", "right.ogg")]
    public void Each_judgement_has_its_own_sound(string answer, string sound)
    {
        var shipped = Path.Combine(UiFolder.Find(), "..", "packaged", "sounds");
        var folder = Directory.CreateDirectory(Path.Combine(bench.Viewer.Context.Files.Packaged, "sounds")).FullName;
        foreach (var file in Directory.GetFiles(shipped)) File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        Ask(2, "False True");
        // Before the sounds have been read, a judgement is silent.
        bench.Scenes.WaitFor(() =>
        {
            // A question is judged once, so each try starts the show afresh.
            Player.ToFirst();
            Wait(0.2);
            bench.Click("Answer" + answer);
            return Played() is not null;
        });
        Assert.Equal(SoundClip.Read(Path.Combine(shipped, sound)).Seconds, Played()?.Seconds);

        SoundClip? Played() => bench.Viewer.World.FindComponent<SoundSource>()?.Clip;
    }

    [Theory]
    [InlineData("True", "Why?|是|A|否|B")]
    [InlineData("False", "Why?|否|A|是|B")]
    [InlineData("True False", "")]
    public void A_statement_needs_one_answer_and_goes_at_its_exit_step(string answers, string texts)
    {
        Ask(1, answers);
        Assert.Equal(texts, bench.Texts);
        // Plays the exit step that Ask puts after the entrance: the question goes, but the page
        // stays.
        bench.Press(Key.Right);
        Assert.Equal((1, ""), (Player.pageNum, bench.Texts));
    }

    [Fact]
    public void No_page_is_skipped_when_the_teacher_turns_it_before_the_right_answer_does()
    {
        Ask(1, "True");
        bench.Click("AnswerA");
        bench.Press(Key.Digit2);
        // Outlasts the answer's delayed turn. A third page exists, so a second turn would show as
        // 3.
        Wait(2);
        Assert.Equal((2, ""), (Player.pageNum, bench.Texts));
    }

    /// <summary>
    /// A first finger down for 0.1 seconds makes a pair with the second; after a full second it
    /// counts as a resting hand.
    /// </summary>
    [Theory]
    [InlineData(0.1, 1, "结束放映")]
    [InlineData(1, 2, "")]
    public void Two_fingers_open_the_menu_over_an_answer_but_one_beside_a_resting_hand_picks_it(double rests, int page, string texts)
    {
        Ask(1, "True");
        var (input, answer) = (bench.Viewer.World.Input, bench.Ui.FindPointOf("AnswerA")!.Value);
        // The found point and the touch input count height from opposite edges.
        answer.Y = bench.Viewer.World.Screen.Height - answer.Y;
        input.TouchDown(1, new(900, 200));
        Wait(rests);
        input.TouchDown(2, answer);
        Wait(0.1);
        input.TouchUp(2, answer);
        input.TouchUp(1, new(900, 200));
        Wait(2);
        Assert.Equal((page, texts), (Player.pageNum, bench.Texts.Split('|')[^1]));
    }

    /// <summary>The file has another prefix than the deck says.</summary>
    private void Ask(int type, string answers)
    {
        var written = answers.Split(' ').Select(isAnswer => $"""<Answer content="alike" isAnswer="{isAnswer}"/>""");
        SafeFile.Write(Path.Combine(deck.Folder, "1", "YL_q.xml"), $"""<library><Question content=" Why? " type="{type}">{string.Concat(written)}</Question></library>""");
        Play($"""<Slide><Qas><Qa shapeId="1" Filename="SL_q.xml" w="90" h="5"/></Qas><Animtions>{Enter(1)}<Animation shapeId="1" action="exit"/></Animtions></Slide>""", Page(), Page());
        Wait(0.2);
    }
}
