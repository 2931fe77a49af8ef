/*
 * Sets up a viewer with question banks on disk, a local server and the exam store, and offers the
 * steps a student takes. A test opens a list with Open, a paper with OpenPaper, presses buttons
 * with Click, and then reads the page through Find or the recorded errors through Mistakes. These
 * steps let the viewer come to rest before they return, so a test can look at the page at once.
 * Body, Server and the current ViewerContext belong together and last until DisposeAsync.
 */
using Osmer.ContentServer;
using Osmer.Exams;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Acupuncture;

namespace Osmer.Viewer.Tests.Exams;

/// <summary>The viewer with two small banks and a server that has the same, and a student who presses buttons.</summary>
internal sealed class ExamBench : IAsyncDisposable
{
    public const int Clinical = 11, Second = 13, Nursing = 12, Empty = 14, Points = 21;

    /// <summary>
    /// The order matters: Body comes before ViewerContext.Current is read, and the language is set
    /// before the banks are written, because ExamACUDataPath differs by language. Api.Init follows
    /// the server addresses; tests that change the addresses later call it again too.
    /// </summary>
    public ExamBench(string moreRows = "")
    {
        Body = new(null, moreRows: moreRows);
        var context = ViewerContext.Current;
        Content.LanguageFiles.Write(Path.Combine(UiFolder.Find(), "..", "languages"), "languages", Path.Combine(context.Files.Packaged, "LanguageConfig"));
        MultiLanguageSystem.Instance.SetLanguage(Language.Language_CN);
        Directory.CreateDirectory(Path.GetDirectoryName(ExamDefined.ExamACUDataPath)!);
        File.WriteAllText(ExamDefined.ExamACUDataPath, Json.Write(Banks()));
        Server = new Server(Path.Combine(context.Files.Data, "server"), shipped: context.Files.Packaged);
        context.Servers = ServerAddresses.Within(Server.Address, Server.Client);
        Api.Init();
    }

    public AcuBench Body { get; }

    public Server Server { get; }

    public static ExamDefined Store => ExamDefined.GetInstance();

    /// <summary>
    /// Lists the wrong answers held in memory as paper:question in book order, for example "11:1
    /// 11:2". It is empty when there is no book of errors.
    /// </summary>
    public string Mistakes => string.Join(' ', from bank in Store.ErrorExamRoot?.bigList ?? []
                                               from chapter in bank.chapterList!
                                               from paper in chapter.paperList!
                                               from question in paper.questionLists!
                                               select $"{paper.paper_id}:{question.id}");

    /// <summary>
    /// Searches the current scene alone and throws if no node has that type and name, so a missing
    /// button fails the test where it is pressed.
    /// </summary>
    public T Find<T>(string name) where T : UiObject =>
        Body.Scenes.Scenes.getCurrentScene()!.GetSceneUIPageRoot()!.Descendants().OfType<T>().First(node => node.Name == name);

    public void Open(string list)
    {
        ViewSwitch.Current.OpenAnew(list);
        Body.Rest();
    }

    public void OpenPaper(int number)
    {
        // The list is remembered before the click, since the paper counts as open once another
        // scene has taken its place.
        var list = Body.Scenes.Current;
        Click("Paper" + number);
        Body.Scenes.WaitFor(() => Body.Scenes.Current != list);
        Body.Rest();
    }

    public void Click(params string[] names)
    {
        foreach (var name in names)
        {
            Find<UiButton>(name).Click();
            Body.Rest();
        }
    }

    public async ValueTask DisposeAsync()
    {
        await Server.DisposeAsync();
        Body.Dispose();
    }

    private static ExamRoot Banks()
    {
        // Clinical gets questions 1, 2 and 3, Nursing only question 1, Second only question 3, and
        // Empty none. Question 3 has no type, which is a case of its own.
        QuestionUserList[] choices = [Choice(1, "B", "单选"), Choice(2, "AC", "多选"), Choice(3, "A", null)];
        var points = new[] { "Qiu_ST36", "Qiu_LU7" }.Select((sphere, index) => new QuestionUserList { id = index + 1, app_id = "JMDW001", questionType = QuestionType.ACU, correct = sphere });
        List<MajorList> majors = [new() { major_id = 1, major_name = "clinic" }, new() { major_id = 2, major_name = "nursing" }];
        return new()
        {
            bigList =
            [
                Bank("qa2d001", majors, Paper(Clinical, 1, choices), Paper(Nursing, 2, choices[..1]), Paper(Second, 1, choices[2..]), Paper(Empty, 1, [])),
                Bank("JMDW001", null, Paper(Points, 1, [.. points])),
            ],
        };
    }

    private static BigList Bank(string number, List<MajorList>? majors, params PaperList[] papers) =>
        new() { app_id = number, name = number, majorList = majors, chapterList = [new() { chapter_name = "chapter", paperList = [.. papers] }] };

    /// <summary>
    /// question_ids repeats the ids of the questions in their order, "1,2,3" for Clinical and an
    /// empty text for Empty.
    /// </summary>
    private static PaperList Paper(int number, int major, QuestionUserList[] questions) =>
        new() { paper_id = number, major_id = major, name = $"{number}", question_ids = string.Join(',', questions.Select(question => question.id)), questionLists = [.. questions] };

    private static QuestionUserList Choice(int id, string correct, string? type) =>
        new() { id = id, app_id = "qa2d001", correct = correct, type = type, option_a = "a", option_b = "b", option_c = "c" };
}
