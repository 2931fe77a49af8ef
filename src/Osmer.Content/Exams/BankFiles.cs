/*
 * Writes the exam banks as one JSON file for Chinese and one for English. The static Write reads
 * the tables and makes the questions of each chapter once; two instances then share them, so both
 * files hold the same questions under the same ids. WriteInto serializes the tree that Bank,
 * Chapter, Paper and Record build, and Say picks the language of each text.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using Osmer.Content.Acupuncture;
using Osmer.Content.Parts;
using Osmer.Content.Tables;
using Osmer.Engine;

namespace Osmer.Content.Exams;

/// <summary>Writes the banks of one language, in the shape in which the viewer keeps a user's book.</summary>
internal sealed class BankFiles
{
    private const int Clinical = 1, Nursing = 2;

    /// <summary>The server isn't told the language, and knows it by the paper's number.</summary>
    private const int EnglishPapers = 10000;

    private static readonly JsonSerializerOptions Options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly ExamTables exams;
    /// <summary>
    /// Chapter looks its questions up by row, so a row from ChaptersOf has to equal the one from
    /// exams.Chapters.
    /// </summary>
    private readonly Dictionary<TableRow, List<Question>> questions;
    private readonly bool isEnglish;

    private BankFiles(ExamTables exams, Dictionary<TableRow, List<Question>> questions, bool isEnglish) =>
        (this.exams, this.questions, this.isEnglish) = (exams, questions, isEnglish);

    private object[] Majors =>
    [
        new { major_name = Say(new("临床医学", "Clinical medicine")), major_id = Clinical },
        new { major_name = Say(new("护理", "Nursing")), major_id = Nursing },
    ];

    /// <summary>Returns the files; content without exercises has none.</summary>
    public static List<string> Write(string content, Examiner examiner, string packaged)
    {
        if (ExamTables.Read(content) is not { } exams) return [];
        var chart = Chart.Read(content);
        // A chapter with points gets a question for each point of the chart; any other gets the
        // rows of the question table that carry its number.
        var questions = exams.Chapters.ToDictionary(chapter => chapter, chapter => ExamTables.HasPoints(chapter)
            ? [.. ExamTables.PointsOf(chapter, chart).Select(AskFor)]
            : exams.Questions.Where(row => row["chapter"] == chapter["chapter"]).Select(examiner.Make).ToList());
        return [new BankFiles(exams, questions, false).WriteInto(packaged), new BankFiles(exams, questions, true).WriteInto(packaged)];
    }

    private static Question AskFor(TableRow point) =>
        new(point.Read("code", NumberOf), new($"请找出{point["name"]}（{point["code"]}）", $"Find {point["name@en"]} ({point["code"]})"), [], Chart.Sphere(point));

    /// <summary>The code's letters and figures read as one number, so that it stays however points come and go. Below the first one stand the numbers of earlier versions.</summary>
    private static int NumberOf(string code)
    {
        // For "A-1" the dash goes, A counts 10 and 1 counts 1: 10 * 36 + 1 + 1,000,000 =
        // 1,000,361.
        const string Figures = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";
        const int First = 1_000_000, MostFigures = 6;
        var figures = code.Replace("-", "").Select(figure => Figures.IndexOf(figure)).ToList();
        var number = figures.Aggregate(0L, (number, figure) => number * Figures.Length + figure) + First;
        // A letter outside of Figures, small ones too, has left a -1 and is refused. The check
        // against int.MaxValue is needed besides the one for length, since six figures can reach
        // 36^6, about 2.18 billion.
        return !figures.Contains(-1) && figures.Count <= MostFigures && number <= int.MaxValue
            ? (int)number : throw new FormatException($"expected up to {MostFigures} capitals and figures, found \"{code}\"");
    }

    private string WriteInto(string packaged)
    {
        var language = isEnglish ? "en" : "ch";
        var path = Path.Combine(packaged, "Exam", "Exam_" + language, $"ExamAcuData_{language}.json");
        SafeFile.Write(path, JsonSerializer.Serialize(new { bigList = exams.Banks.Select(Bank), majorList = Majors }, Options));
        return path;
    }

    /// <summary>
    /// A bank with even one chapter of points has null for its majors.
    /// </summary>
    private object Bank(TableRow bank) => new
    {
        chapterList = exams.ChaptersOf(bank).Select(Chapter),
        name = Say(Naming.In(bank, "name")),
        app_id = bank["bank"],
        majorList = exams.ChaptersOf(bank).Any(ExamTables.HasPoints) ? null : Majors,
    };

    private object Chapter(TableRow chapter)
    {
        var all = questions[chapter];
        // Points make a single paper. Other chapters have two from the same questions, the nursing
        // one with the easy ones only, so a question can stand in both.
        object[] papers = ExamTables.HasPoints(chapter)
            ? [Paper(chapter, Clinical, new("定位练习", "Points"), all)]
            : [Paper(chapter, Clinical, new("练习", "Practice"), all), Paper(chapter, Nursing, new("基础练习", "Basics"), all.FindAll(question => question.IsEasy))];
        return new { chapter_name = Say(Naming.In(chapter, "name")), paperList = papers, chapter_id = int.Parse(chapter["chapter"]) };
    }

    /// <summary>
    /// Chapter 12 for nursing has the paper number 12 * 10 + 2 = 122 in Chinese and 10122 in
    /// English. The numbers of the two languages stay apart as long as chapters are below 1000.
    /// </summary>
    private object Paper(TableRow chapter, int major, Naming kind, List<Question> held) => new
    {
        type_id = 1,
        name = $"{Say(Naming.In(chapter, "name"))} · {Say(kind)}",
        chapter_id = int.Parse(chapter["chapter"]),
        paper_id = int.Parse(chapter["chapter"]) * 10 + major + (isEnglish ? EnglishPapers : 0),
        question_ids = string.Join(',', held.Select(question => question.Id)),
        major_id = major,
        questionLists = held.Select(question => Record(chapter, question)),
    };

    /// <summary>
    /// A question without options is one of finding a point: it gets questionType 1, and neither
    /// 'type' nor options.
    /// </summary>
    private Dictionary<string, object> Record(TableRow chapter, Question question)
    {
        var isChoice = question.Options.Count > 0;
        var record = new Dictionary<string, object>
        {
            ["id"] = question.Id,
            ["app_id"] = chapter["bank"],
            ["chapter_id"] = int.Parse(chapter["chapter"]),
            ["questionType"] = isChoice ? 0 : 1,
            ["title"] = Say(question.Title),
            ["correct"] = question.Correct,
        };
        // Correct holds a letter for each right option, so more than one means that several are to
        // be chosen.
        if (isChoice) record["type"] = question.Correct.Length > 1 ? "多选" : "单选";
        // Zip ends with the shorter side: three options give option_a to option_c, and there are
        // never more than five.
        foreach (var (letter, option) in "abcde".Zip(question.Options)) record["option_" + letter] = Say(option);
        return record;
    }

    private string Say(Naming text) => isEnglish ? text.English : text.Chinese;
}
