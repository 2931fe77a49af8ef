using System.Text.Json;
using System.Text.RegularExpressions;

namespace Osmer.Desktop.Tests;

/// <summary>What the builder has made of the content, as the viewer finds it.</summary>
public sealed partial class BuiltContentTests
{
    [Fact]
    public async Task What_is_called_left_lies_on_the_left_and_a_question_names_the_side_of_its_answer()
    {
        // Every start brings the content up to date first.
        await ProgramRuns.Play("src/Features/Osmer.Challenge/challenge.txt");
        var parts = Read("parts.json").GetProperty("Parts").EnumerateArray()
            .Select(part => (Name: part.GetProperty("Name").GetString()!, Middle: Across(part, "Lowest") + Across(part, "Highest")));
        // A mark on the breastbone has a letter, too, and lies in the middle.
        Assert.Empty(parts.Where(part => MathF.Abs(part.Middle) > 0.001f && SideOf(part.Name) is { Length: > 0 } side && side == "L" != part.Middle > 0).Select(part => part.Name));

        var questions = from level in Read("packaged/challenge/small/en.json").EnumerateArray()
                        from question in level.GetProperty("game").GetProperty("questions").EnumerateArray()
                        select (Text: question.GetProperty("content").GetString()!, Side: SideOf(question.GetProperty("modelNo").GetString()!));
        Assert.Empty(questions.Where(question => question.Text.StartsWith("Find the left ", StringComparison.Ordinal) != (question.Side == "L")).Select(question => question.Text));

        static float Across(JsonElement part, string corner) => part.GetProperty(corner).GetProperty("X").GetSingle();
    }

    /// <summary>The builder looks up these answers and shuffles them among the wrong ones.</summary>
    [Theory]
    [InlineData("Which nerve supplies the deltoid?", "Axillary nerve")]
    [InlineData("Which nerve supplies the biceps brachii?", "Musculocutaneous nerve")]
    [InlineData("Where does the biceps brachii insert?", "Radial tuberosity")]
    public async Task The_letter_of_an_answer_is_that_of_the_right_option(string title, string answer)
    {
        await ProgramRuns.Play("src/Features/Osmer.Exams/practice.txt");
        var question = (from bank in Read("packaged/Exam/Exam_en/ExamAcuData_en.json").GetProperty("bigList").EnumerateArray()
                        from chapter in bank.GetProperty("chapterList").EnumerateArray()
                        from paper in chapter.GetProperty("paperList").EnumerateArray()
                        from asked in paper.GetProperty("questionLists").EnumerateArray()
                        where asked.GetProperty("title").GetString() == title
                        select asked).First();
        Assert.Equal(answer, question.GetProperty("option_" + question.GetProperty("correct").GetString()!.ToLowerInvariant()).GetString());
    }

    private static JsonElement Read(string file) => JsonDocument.Parse(File.ReadAllText(Path.Combine(ProgramRuns.Root, "build", file))).RootElement;

    private static string SideOf(string name) => SideInName().Match(name).Groups[1].Value;

    /// <summary>Boxes of landmarks carry a letter even in the middle of the body.</summary>
    [GeneratedRegex("^(?!BZ_|JG_|XT_).*_([LR])(?:_|$)")]
    private static partial Regex SideInName();
}
