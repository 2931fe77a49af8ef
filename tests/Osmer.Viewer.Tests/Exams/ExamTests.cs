/*
 * Runs the exam pages and their store from the student's side: choosing and checking answers,
 * keeping them on disk, collecting mistakes, and marking acupoints on a body. Most tests build an
 * ExamBench, press buttons and compare the page, the store in memory and the JSON files. The store
 * keeps two books, one for ordinary answers and one for mistakes, and several tests replace or
 * block their files between steps to see which copy wins. The acupoint tests share OpenPoints,
 * Mark and Marker, which lay a strip of skin on the body, tap it and find the marker.
 */
using System.Net;
using System.Net.Sockets;
using System.Numerics;
using Osmer.BodyTools;
using Osmer.Exams;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;
using static Osmer.Viewer.Tests.Exams.ExamBench;

namespace Osmer.Viewer.Tests.Exams;

public sealed class ExamTests
{
    /// <summary>
    /// The rows follow the rules of choosing. In question 1 (right: B) and question 3 (right: A, no
    /// type) a later click replaces the earlier one. In question 2 (right: AC) the order does not
    /// count, a second click on C takes it away again, and "A B C" is wrong because of the extra B.
    /// </summary>
    [Theory]
    [InlineData(1, "A B", false)]
    [InlineData(1, "B A", true)]
    [InlineData(2, "C A", false)]
    [InlineData(2, "A C C", true)]
    [InlineData(2, "A B C", true)]
    [InlineData(3, "B A", false)]
    public async Task A_choice_is_judged_by_what_is_chosen_in_the_end(int question, string clicks, bool isWrong)
    {
        await using var bench = new ExamBench();
        bench.Open("qa2d001");
        bench.OpenPaper(Clinical);
        bench.Click(["Question" + question, .. clicks.Split(' ').Select(letter => "Option" + letter), "answers"]);
        Assert.Equal(isWrong ? $"{Clinical}:{question}" : "", bench.Mistakes);
        // The counters cover only checked questions, so the two that are still open in this paper
        // count neither as right nor as wrong.
        Assert.Equal(isWrong ? ("0 对", "1 错") : ("1 对", "0 错"), (bench.Find<UiText>("rightCount").Text, bench.Find<UiText>("wrongCount").Text));

        // With the solution in sight nothing can be changed any more.
        bench.Click("OptionA", "OptionB", "OptionC", "answers");
        Assert.Equal(isWrong ? $"{Clinical}:{question}" : "", bench.Mistakes);
    }

    [Fact]
    public async Task Answers_and_place_outlast_the_list_and_starting_again_clears_them()
    {
        await using var bench = new ExamBench();
        bench.Open("qa2d001");
        bench.OpenPaper(Clinical);
        // Question 1 is checked, but on question 2 the letters C and A are only chosen. Leaving
        // the paper now shows that an unchecked choice is kept as well.
        bench.Click("OptionB", "answers", "下一页", "OptionC", "OptionA");

        // The host asks for the list in the middle of the paper.
        bench.Open("qa2d001");
        Assert.Equal("AAAAAA Exam", bench.Body.Scenes.Stack);
        bench.OpenPaper(Clinical);
        // The paper opens again on the page where it was left, with the letters in the order they
        // were clicked.
        Assert.Equal(("2/3", "C,A"), (bench.Find<UiText>("pageText").Text, bench.Find<UiText>("userLabel").Text));
        Assert.Equal(2, Store.CurrentPaperList!.questionsInfos!.surplusProgress);

        bench.Click("redo", "confirm");
        Assert.Equal("1/3", bench.Find<UiText>("pageText").Text);
        var input = bench.Body.World.Input;
        // A drag to the left by 200 turns to the next page and one to the right turns back. Frames
        // run between the mouse events so that move, press and release are seen one after the
        // other.
        foreach (var (from, to, page) in new[] { (700, 500, "2/3"), (500, 700, "1/3") })
        {
            input.MouseMove(new(from, 200));
            bench.Body.Scenes.Viewer.Frames();
            input.MouseDown(MouseButton.Left);
            bench.Body.Scenes.Viewer.Frames();
            input.MouseMove(new(to, 200));
            bench.Body.Scenes.Viewer.Frames();
            input.MouseUp(MouseButton.Left);
            bench.Body.Rest();
            Assert.Equal(page, bench.Find<UiText>("pageText").Text);
        }

        // Both pages have been shown again since the redo, so this also proves that turning pages
        // brings no old answer back.
        Assert.All(Store.CurrentPaperList.questionLists!, question => Assert.Null(question.userSelectInfo));
    }

    [Fact]
    public async Task A_new_chapter_joins_the_book_of_whoever_has_answers_already()
    {
        await using var bench = new ExamBench();
        bench.Open("qa2d001");
        bench.OpenPaper(Clinical);
        bench.Click("OptionB", "answers", "Back");

        var written = Json.Read<ExamRoot>(File.ReadAllText(ExamDefined.ExamACUDataPath))!;
        // The chapter to be added reuses this paper object, so in the written file number 31
        // stands in both chapters and Clinical is gone from it. The answered Clinical paper must
        // open all the same.
        var first = written.bigList![0].chapterList![0].paperList![0];
        (first.paper_id, first.name) = (31, "31");
        written.bigList[0].chapterList!.Insert(0, new() { chapter_id = 3, chapter_name = "our own", paperList = [first] });
        File.WriteAllText(ExamDefined.ExamACUDataPath, Json.Write(written));
        bench.Open("qa2d001");
        bench.OpenPaper(31);
        // Paper 31 has the same questions as Clinical, and its first one even the same id. It must
        // not take over the answer that was given there.
        Assert.Null(Store.CurrentPaperList!.questionLists![0].userSelectInfo);
        bench.Click("OptionB", "Back");
        bench.OpenPaper(Clinical);
        Assert.Equal("B", bench.Find<UiText>("userLabel").Text);
        // The new chapter takes its place from the bank, in front of the one already known, and is
        // not put at the end.
        Assert.Equal(["our own", "chapter"], Store.Examroot!.bigList![0].chapterList!.Select(chapter => chapter.chapter_name));
    }

    [Fact]
    public async Task An_open_paper_follows_the_language_and_keeps_its_answers()
    {
        await using var bench = new ExamBench();
        var (languages, banks) = (MultiLanguageSystem.Instance, File.ReadAllText(ExamDefined.ExamACUDataPath));
        // The path of the bank depends on the language, so the switch comes before the write. Only
        // option b gets another text; the right answer is a capital "B" and is not touched by the
        // replacement.
        languages.SetLanguage(Language.Language_EN);
        Directory.CreateDirectory(Path.GetDirectoryName(ExamDefined.ExamACUDataPath)!);
        File.WriteAllText(ExamDefined.ExamACUDataPath, banks.Replace("\"b\"", "\"second\""));
        languages.SetLanguage(Language.Language_CN);
        bench.Open("qa2d001");
        bench.OpenPaper(Clinical);
        bench.Click("OptionB");

        languages.SetLanguage(Language.Language_EN);
        bench.Body.Rest();
        Assert.Equal("second", bench.Find<UiButton>("OptionB").Title);
        // Opening the scene again must keep both the new language and the choice. B has not been
        // checked yet, so the check below gives no mistake only if the choice has come through
        // both changes.
        FrontView.OwnScene!.OpenAgain!();
        for (var i = 0; i < 3; i++) bench.Body.Rest();
        Assert.Equal("second", bench.Find<UiButton>("OptionB").Title);
        bench.Click("answers");
        Assert.Equal("", bench.Mistakes);

        languages.SetLanguage(Language.Language_CN);
        bench.Body.Rest();
        Assert.Equal(("b", "B"), (bench.Find<UiButton>("OptionB").Title, bench.Find<UiText>("userLabel").Text));
    }

    [Fact]
    public async Task A_mistake_is_kept_under_its_major_until_it_is_answered_right_in_the_book()
    {
        await using var bench = new ExamBench();
        bench.Open("qa2d001");
        bench.Click("Major2");
        bench.OpenPaper(Nursing);
        // After the wrong answer the path leads back to the list, into the book of mistakes and to
        // the second major there, under which Nursing is listed.
        bench.Click("OptionA", "answers", "answers", "Back", "errorOptionLib", "Major2");
        Assert.Equal($"{Nursing}:1", bench.Mistakes);

        // Each language has its own book.
        foreach (var (language, mistakes) in new[] { (Language.Language_EN, ""), (Language.Language_CN, $"{Nursing}:1") })
        {
            MultiLanguageSystem.Instance.SetLanguage(language);
            bench.Body.Rest();
            Assert.Equal(mistakes, bench.Mistakes);
        }

        bench.OpenPaper(Nursing);
        // In the book of mistakes the question starts without the old wrong answer, so it has to
        // be answered anew.
        Assert.Null(Store.CurrentPaperList!.questionLists![0].userSelectInfo);
        bench.Click("OptionB", "answers");
        // A right answer does not take the question out at once. It stays in memory while the page
        // is open and goes on leaving it, after which the list and the file are both empty.
        Assert.Equal($"{Nursing}:1", bench.Mistakes);
        bench.Click("Back");
        Assert.Equal(0, bench.Find<UiTree>("ChapterList").ChildCount);
        Assert.Empty(Json.Read<ExamRoot>(File.ReadAllText(ExamDefined.errorExamDataPath))!.bigList!);

        bench.Click("Back");
        bench.OpenPaper(Nursing);
        // The ordinary paper was answered wrongly at the start. Pressing "answers" there again
        // must not bring the mistake back into the book.
        bench.Click("answers");
        Assert.Equal("", bench.Mistakes);
    }

    [Fact]
    public async Task What_was_gone_over_has_left_the_file_of_mistakes_though_the_program_ends_on_the_page()
    {
        await using var bench = new ExamBench();
        bench.Open("qa2d001");
        bench.OpenPaper(Clinical);
        bench.Click("OptionC", "answers", "下一页", "OptionB", "answers", "Back", "errorOptionLib");
        bench.OpenPaper(Clinical);
        // Question 1 is now answered right and checked, while question 2 has a choice that is not
        // checked.
        bench.Click("OptionB", "answers", "下一页", "OptionA");
        // Memory and file differ on purpose at this point: the open page still holds both
        // questions, but the file has already lost question 1. If the program ended here, the next
        // start would find question 2 alone, and without the half-made choice.
        Assert.Equal($"{Clinical}:1 {Clinical}:2", bench.Mistakes);
        var held = Assert.Single(Json.Read<ExamRoot>(File.ReadAllText(ExamDefined.errorExamDataPath))!.bigList![0].chapterList![0].paperList![0].questionLists!);
        Assert.Equal((2, null), (held.id, held.userSelectInfo));
    }

    /// <summary>
    /// In the first row the right answer of question 1 changes from B to A and the book has to show
    /// A. In the second the question gets id 9, so number 1 is no longer in the bank: the book
    /// keeps its own copy with B and says so once in the log.
    /// </summary>
    [Theory]
    [InlineData("\"correct\":\"B\"", "\"correct\":\"A\"", "A", 0)]
    [InlineData("\"id\":1,", "\"id\":9,", "B", 1)]
    public async Task The_book_of_mistakes_shows_the_right_answer_of_today_and_tells_of_a_withdrawn_question(string before, string today, string correct, int timesTold)
    {
        await using var bench = new ExamBench();
        bench.Open("qa2d001");
        bench.OpenPaper(Clinical);
        bench.Click("OptionC", "answers", "Back", "errorOptionLib");
        // The bank changes after the mistake was recorded and before the book's paper is opened,
        // so the comparison has to happen on opening. The replacements rely on JSON written
        // without spaces.
        File.WriteAllText(ExamDefined.ExamACUDataPath, File.ReadAllText(ExamDefined.ExamACUDataPath).Replace(before, today));
        bench.OpenPaper(Clinical);
        Assert.Equal(correct, Assert.Single(Store.CurrentPaperList!.questionLists!).correct);
        Assert.Equal(timesTold, bench.Body.Scenes.Viewer.Log.Count(line => line == MultiLanguageSystem.Instance.GetTxtContent(5211)));
    }

    [Fact]
    public async Task A_paper_opens_by_its_number_but_not_empty_and_not_without_a_server()
    {
        await using var bench = new ExamBench();
        bench.Open("qa2d001");
        Assert.Equal(Second, Fetch(Second));
        Assert.Null(Fetch(Empty));
        // Once the paper in memory has a question, it opens. So it was the lack of questions that
        // held it back, not its number.
        Store.Examroot!.bigList![0].chapterList![0].paperList!.Single(paper => paper.paper_id == Empty).questionLists = [new()];
        Assert.Equal(Empty, Fetch(Empty));

        // The token is set before the request that fails, to see that the error in the log does
        // not carry it along.
        ViewerContext.Current.Settings.SetString("token", "secret");
        ViewerContext.Current.Servers = ServerAddresses.At("http://127.0.0.1:1");
        Api.Init();
        Assert.Null(Fetch(Clinical));
        Assert.DoesNotContain(bench.Body.Scenes.Viewer.Log, line => line.Contains("secret"));

        // Runs the routine to its end and returns the number of the paper that was handed over, or
        // null if the callback got none or was not called.
        int? Fetch(int number)
        {
            PaperList? opened = null;
            var routine = Tick.StartTasklingInvoke(Store.GetEachChapterData("qa2d001", "", "chapter", 1, paper => opened = paper, number));
            bench.Body.Scenes.WaitFor(() => routine.IsDone);
            return opened?.paper_id;
        }
    }

    [Fact]
    public async Task The_servers_chapters_begin_a_book_and_their_questions_come_later()
    {
        await using var bench = new ExamBench();
        var servers = ViewerContext.Current.Servers;
        // A book that began without them would never get them.
        Load(ServerAddresses.At("http://127.0.0.1:1"));
        // Without a server the chapters of the bank are in memory, but no file is written. The
        // file would otherwise count as a begun book on the next load.
        Assert.Equal((Clinical, false), (Store.Examroot!.bigList![0].chapterList![0].paperList![0].paper_id, File.Exists(ExamDefined.normalExamDataPath)));
        Load(servers);
        // From the server only the chapters arrive at first. The null list marks questions still
        // to be fetched, which opening the paper then does, giving three.
        Assert.Null(Store.Examroot!.bigList![0].chapterList![0].paperList![0].questionLists);

        bench.Open("qa2d001");
        bench.OpenPaper(Clinical);
        Assert.Equal(3, Store.CurrentPaperList!.questionLists!.Count);

        void Load(ServerAddresses from)
        {
            ViewerContext.Current.Servers = from;
            Api.Init();
            var routine = Tick.StartTasklingInvoke(Store.GetChapterData(null));
            bench.Body.Scenes.WaitFor(() => routine.IsDone);
        }
    }

    [Fact]
    public async Task A_silent_server_holds_up_the_mistakes_once()
    {
        await using var bench = new ExamBench();
        bench.Open("qa2d001");
        bench.OpenPaper(Clinical);
        bench.Click("OptionC", "answers", "Back", "errorOptionLib");
        // The listener takes connections but sends no reply, so a request ends only when the
        // patience runs out. An address where nobody listens would fail at once and show nothing
        // of this.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        ViewerContext.Current.Servers = ServerAddresses.At($"http://{silent.LocalEndpoint}");
        Api.Init();
        // At first it is soon given up, then never.
        foreach (var patience in new[] { 0.02, 1000 })
        {
            WebLink.Current.Patience = patience;
            bench.OpenPaper(Clinical);
            Assert.Equal(1, Assert.Single(Store.CurrentPaperList!.questionLists!).id);
            bench.Click("Back");
        }
    }

    [Fact]
    public async Task Answers_that_cant_be_written_outlast_a_turned_window_and_are_written_later()
    {
        await using var bench = new ExamBench();
        bench.Open("qa2d001");
        string[] files = [ExamDefined.normalExamDataPath, ExamDefined.errorExamDataPath];
        // A directory with the file's name makes each write fail without any change to the store
        // itself.
        foreach (var file in files)
        {
            File.Delete(file);
            Directory.CreateDirectory(file);
        }

        bench.OpenPaper(Clinical);
        bench.Click("OptionA", "answers", "Back");
        // Opening the scene again must not read the answers back from disk, where they never
        // arrived.
        FrontView.OwnScene!.OpenAgain!();
        bench.Body.Rest();
        bench.Click("errorOptionLib");
        Assert.Equal($"{Clinical}:1", bench.Mistakes);

        // Now the files can be written. Directory.Delete takes only empty directories, so it would
        // also fail if something had been put inside.
        foreach (var file in files) Directory.Delete(file);
        bench.Click("Back");
        bench.OpenPaper(Clinical);
        Assert.Equal("A", bench.Find<UiText>("userLabel").Text);
        // Nothing new was answered since the failure, so leaving the paper has to write what was
        // left over from before.
        bench.Click("Back");
        Assert.All(files, file => Assert.True(File.Exists(file)));
    }

    [Fact]
    public async Task Whoever_is_cut_off_while_an_answer_is_written_has_the_mistake_in_its_book_and_there_only_once()
    {
        await using var bench = new ExamBench();
        bench.Open("qa2d001");
        bench.OpenPaper(Clinical);
        var paper = Store.CurrentPaperList!;
        // The wrong answer is entered straight into the store, because a click would save it at
        // once and leave no moment to stop in between.
        paper.questionLists![0].userSelectInfo = new() { isError = true, isShowAs = true };
        Store.UpdateErrorExamData(paper.questionLists[0], paper);

        Task saving;
        string before;
        // While this turn is held, the save can write the mistakes but has to wait with the
        // ordinary answers. That shows the order: mistakes first. The other way round, an
        // interruption would leave a checked wrong answer that is missing from the book of
        // mistakes.
        using (SafeFile.TakeTurn(ExamDefined.normalExamDataPath))
        {
            saving = Task.Run(Store.SaveExamData);
            Waiting.Until(() => File.Exists(ExamDefined.errorExamDataPath));
            before = File.ReadAllText(ExamDefined.normalExamDataPath);
            Assert.DoesNotContain("\"isError\":true", before);
        }

        Waiting.Until(() => saving.IsCompleted);
        // Putting the old text back gives the state after an interruption between the two writes:
        // the mistake is on disk, its answer is not. Init then reads both files anew.
        File.WriteAllText(ExamDefined.normalExamDataPath, before);
        Store.Init(null);
        Assert.Equal($"{Clinical}:1", bench.Mistakes);
        bench.Open("qa2d001");
        bench.OpenPaper(Clinical);
        // The question is open again, so the same mistake can be made twice. It must join the
        // entry that is there and not add a second.
        bench.Click("OptionC", "answers");
        Assert.Equal($"{Clinical}:1", bench.Mistakes);
    }

    [Fact]
    public async Task The_end_of_the_program_writes_what_no_file_took()
    {
        await using var bench = new ExamBench();
        bench.Open("qa2d001");
        var file = ExamDefined.errorExamDataPath;
        File.Delete(file);
        Directory.CreateDirectory(file);
        bench.OpenPaper(Clinical);
        bench.Click("OptionA", "answers", "Back");
        // The file can be written again only after the page has been left, so Quit is the step
        // that has to write it.
        Directory.Delete(file);

        ViewerContext.Current.World.Quit();

        Assert.True(File.Exists(file));
    }

    [Fact]
    public async Task Two_windows_keep_each_others_answers_and_what_one_clears_stays_so()
    {
        await using var bench = new ExamBench();
        bench.Open("qa2d001");
        // A second store with its own copy in memory stands for the other window. Both work on the
        // same files.
        var other = new ExamDefined();
        other.Init(null);
        var paper = other.Examroot!.bigList![0].chapterList![0].paperList![0];
        // No page opens the paper in this second store, so its details are filled in by hand
        // before an answer is recorded.
        paper.questionsInfos = new() { app_id = "qa2d001", chapter_name = "chapter", paper_id = Clinical };
        bench.OpenPaper(Clinical);
        bench.Click("OptionA", "answers");
        AnswerInOther(paper.questionLists![1]);
        // The second store knew nothing of answer 1 when it saved. Both are in the file, so a save
        // joins its answers to those on disk.
        Assert.Equal([1, 2], Answered());

        // Also what was never seen here; and the other window still remembers it.
        bench.Click("redo", "confirm");
        AnswerInOther(paper.questionLists[2]);
        // Answer 2 is still in the memory of the other store when it saves answer 3. Only 3 may be
        // in the file, or clearing in one window would be undone by the next save in the other.
        Assert.Equal([3], Answered());

        bench.Click("Back", "errorOptionLib");
        // Starting again clears the answers but not the mistakes, so all three wrong answers are
        // still in the book.
        Assert.Equal($"{Clinical}:1 {Clinical}:2 {Clinical}:3", bench.Mistakes);

        void AnswerInOther(QuestionUserList question)
        {
            // A choice is stored as letter and text, "C.c" for option c. That is wrong for each of
            // the three questions.
            question.userSelectInfo = new() { userSelectTextArray = ["C.c"], isError = true, isShowAs = true };
            other.UpdateErrorExamData(question, paper);
            other.SaveExamData();
        }

        static IEnumerable<int> Answered() => Json.Read<ExamRoot>(File.ReadAllText(ExamDefined.normalExamDataPath))!
            .bigList![0].chapterList![0].paperList![0].questionLists!.Where(question => question.userSelectInfo is not null).Select(question => question.id);
    }

    [Fact]
    public async Task An_answer_stands_with_its_acupoint_in_whatever_order_these_were_asked_for()
    {
        await using var bench = new ExamBench();
        Store.Init(null);
        var points = Store.Examroot!.bigList![1].chapterList![0].paperList![0].questionLists!;
        (points[0].id, points[1].id) = (points[1].id, points[0].id);
        // The ids were swapped before, so the answer for ST36 is saved under id 2, while the bank
        // has LU7 there. After opening it has to stand with ST36, which means that the acupoint
        // decides and not the id.
        points[0].userSelectInfo = new() { isShowAs = true, userSelectTextArray = ["", ""] };
        Store.SaveExamData();

        bench.Open("JMDW001");
        bench.OpenPaper(Points);
        Assert.Equal(points[0].correct, Store.CurrentPaperList!.questionLists!.Single(question => question.userSelectInfo is not null).correct);
    }

    [Fact]
    public async Task An_old_answer_is_judged_by_the_options_and_the_right_answer_of_today()
    {
        await using var bench = new ExamBench();
        bench.Open("qa2d001");
        bench.OpenPaper(Clinical);
        bench.Click("OptionB", "answers", "Back");
        // The right answer becomes A, and the texts of options b and c change places. The stored
        // choice was B with the text "b".
        File.WriteAllText(ExamDefined.ExamACUDataPath, File.ReadAllText(ExamDefined.ExamACUDataPath)
            .Replace("\"correct\":\"B\"", "\"correct\":\"A\"").Replace("\"option_b\":\"b\",\"option_c\":\"c\"", "\"option_b\":\"c\",\"option_c\":\"b\""));
        bench.OpenPaper(Clinical);
        // The choice follows its text and is now C. Against the new right answer A it counts as
        // wrong and enters the book of mistakes, though it was right when it was given.
        Assert.Equal(("C", "1 错", $"{Clinical}:1"), (bench.Find<UiText>("userLabel").Text, bench.Find<UiText>("wrongCount").Text, bench.Mistakes));
    }

    /// <summary>
    /// The first text breaks off in the middle; the second is valid JSON but has null in place of a
    /// bank. Both count as damaged.
    /// </summary>
    [Theory]
    [InlineData("{\"bigList\":[{\"app")]
    [InlineData("{\"bigList\":[null]}")]
    public async Task A_damaged_book_is_set_aside_and_none_is_written_over_with_nothing(string damaged)
    {
        await using var bench = new ExamBench();
        File.WriteAllText(ExamDefined.normalExamDataPath, damaged);
        Store.Init(null);
        // The unreadable text is kept unchanged beside the book, so nothing is lost when a new
        // book takes its place.
        Assert.Equal(damaged, File.ReadAllText(ExamDefined.normalExamDataPath + ".damaged1"));

        Store.Exit();
        Store.SaveExamData();
        // A save after Exit must leave both banks in the file. No mistakes were made, so no file
        // is created for them.
        Assert.Equal(2, Json.Read<ExamRoot>(File.ReadAllText(ExamDefined.normalExamDataPath))!.bigList!.Count);
        Assert.False(File.Exists(ExamDefined.errorExamDataPath));
    }

    /// <summary>
    /// The values are places along the strip, with 0 in its middle. The limit lies between 0.117,
    /// which is still right, and 0.124, which is wrong; -0.1 shows that it holds on the other side
    /// too.
    /// </summary>
    [Theory]
    [InlineData(-0.1f, false)]
    [InlineData(0.117f, false)]
    [InlineData(0.124f, true)]
    public async Task A_marker_is_right_within_a_finger_on_either_side_and_stays_once_it_is_checked(float x, bool isWrong)
    {
        await using var bench = new ExamBench();
        var skin = OpenPoints(bench);
        Mark(bench, skin, x);
        bench.Click("answers");
        Assert.Equal(isWrong ? $"{Points}:1" : "", bench.Mistakes);
        Assert.Contains("Zhen_ST36", bench.Body.Seen);
        Assert.DoesNotContain("GDFC", bench.Body.Seen);

        var place = Marker(bench)!.Transform.Position;
        // The question is checked, so this second tap must be ignored. The place read just before
        // is compared after turning the pages.
        Mark(bench, skin, 0);
        bench.Click("下一页");
        Assert.Null(Marker(bench));
        Assert.DoesNotContain("ST36", bench.Body.Seen);
        Assert.Contains("GDFC", bench.Body.Seen);
        bench.Click("上一页");
        Assert.Equal(0, Vector3.Distance(place, Marker(bench)!.Transform.Position), 4);
        Assert.Contains("Zhen_ST36", bench.Body.Seen);
    }

    [Fact]
    public async Task An_unchecked_marker_needs_a_new_pick_and_the_cover_follows_the_line_of_the_point()
    {
        await using var bench = new ExamBench();
        var skin = OpenPoints(bench);
        Assert.DoesNotContain("ZheDang", bench.Body.Parts);
        Mark(bench, skin, 0.1f);
        bench.Click("下一页");
        Assert.Contains("ZheDang", bench.Body.Parts);
        // The marker was placed but not checked, and turning the page drops it. Coming back and
        // pressing "answers" therefore has nothing to judge, and no answer is stored.
        bench.Click("上一页", "answers");
        Assert.Null(Store.CurrentPaperList!.questionLists![0].userSelectInfo);
    }

    [Fact]
    public async Task A_tap_on_the_cursor_marks_the_skin_below_it_and_a_mark_is_what_the_reminder_asked_for()
    {
        await using var bench = new ExamBench();
        var skin = OpenPoints(bench);
        var grip = ((UiComponent)bench.Body.World.FindComponent<CursorUIDrag>()!.Node).Require<UiObject>("Grip");
        bench.Click("answers");
        // Checking without a marker shows the reminder and hides the cursor's grip. The first mark
        // turns both round again.
        Assert.Equal((false, true), (grip.IsShown, bench.Find<UiButton>("understood").IsShown));
        Mark(bench, skin, 0);
        Assert.Equal((true, false), (grip.IsShown, bench.Find<UiButton>("understood").IsShown));

        // The strip is too narrow to lie under the cursor, so a far larger surface is added for
        // the tap to reach.
        skin.AddComponent(new MeshCollider { Mesh = MeshShapes.Box(new(2, 2, 0.002f)) });
        var place = UIManager.Ui.ToScreen(grip.ToRoot(grip.Size / 2));
        bench.Body.Tap(place);
        var marked = Camera.Main(bench.Body.World)!.WorldToScreen(Marker(bench)!.Transform.Position);
        // The marker is projected back to the screen and may be off by one pixel. It has to sit
        // under the tapped place although the grip covered it.
        Assert.Equal(0, Vector2.Distance(place, new(marked.X, marked.Y)), 1f);
        Assert.NotSame(grip, UIManager.Ui.Pointers.TargetAt(place));
    }

    [Theory]
    [InlineData("acuBelowArm", "PF_ShouBu_L", false)]
    [InlineData("acuBetweenLegs", "PF_TuiBu_L", true)]
    public async Task One_looks_through_the_limb_that_hangs_before_a_point_as_long_as_that_is_asked_for(string tag, string limb, bool isArmMeasured)
    {
        await using var bench = new ExamBench();
        OpenPoints(bench);
        bench.Body.Load("integumentary_3", limb);
        // The tag is set while question 1 is already shown. Turning away and back makes the page
        // read it.
        bench.Body.View.CurrenLoadBlueformSet!.FindDeep("ST36")!.Tag = tag;
        bench.Click("下一页", "上一页");
        // The limb is see-through for both tags, but GDFC_forearm appears only for the point
        // between the legs.
        Assert.Equal((true, isArmMeasured), (bench.Body.View.GetModelIsTransprent(limb), bench.Body.Seen.Contains("GDFC_forearm")));
        bench.Click("下一页");
        // The next question has no such tag, so the limb has to become solid again and the forearm
        // measure return.
        Assert.Equal((false, true), (bench.Body.View.GetModelIsTransprent(limb), bench.Body.Seen.Contains("GDFC_forearm")));
    }

    [Fact]
    public async Task A_missed_point_comes_close_and_its_answer_is_kept_as_it_stands_then()
    {
        const string CloseUp = """{"parent_pos":{"x":0,"y":0.3,"z":-4.5},"parent_rot":{"x":0,"y":180,"z":0},"parent_scale":{"x":3,"y":3,"z":3},"child_pos":{"x":0,"y":0.3,"z":-4.5}}""";
        // The same close-up is given to every row of acu_submodel, with a scale of 3 that the test
        // can recognise afterwards.
        await using var bench = new ExamBench($"update acu_submodel set acu_camera = '{CloseUp}'");
        var skin = OpenPoints(bench);
        Mark(bench, skin, 0);
        bench.Click("answers");
        for (var i = 0; i < 3; i++) bench.Body.Rest();
        // The strip hangs on the body and grows with it, so a scale above 2 shows that the view
        // has moved to the close-up.
        Assert.True(skin.Transform.WorldScale.Y > 2);

        // The place is read after the move. Turning the pages must bring back this place and not
        // the one from before the body moved.
        var place = Marker(bench)!.Transform.Position;
        bench.Click("下一页", "上一页");
        Assert.Equal(0, Vector3.Distance(place, Marker(bench)!.Transform.Position), 3);
    }

    [Fact]
    public async Task A_page_of_mistakes_with_its_own_books_lists_a_paper_of_every_major_and_saves_the_book_that_comes_back()
    {
        await using var bench = new ExamBench();
        var book = ExamDefined.AddACUExam(null);
        // No major in the bank has number -1, so the paper can be listed only if it is not
        // filtered by major.
        book.bigList![0].chapterList![0].paperList!.Single(paper => paper.paper_id == Nursing).major_id = -1;
        // The function is registered before SceneBuild, since the page only names it and the build
        // has to find it.
        SceneFeatures.Current.AddSceneFunction((scene, line) => new ErrorExamFunction(scene, line.Id, new("qa2d001", ""), [book, book], true));
        var page = new ViewScene(SceneTable.Page("Mistakes", SceneTable.OnScene(nameof(ErrorExamFunction), FunctionID.ErrorExam)), "Mistakes", PPTRkeyMode.None);
        page.SceneBuild();
        SceneManagement.instance.AddScene(page, AddScentType.Overlay);
        bench.Body.Scenes.Settle();
        bench.Click("Paper" + Nursing);
        Assert.Single(book.bigList[0].chapterList![0].paperList!, paper => paper is { paper_id: Nursing, questionsInfos.app_id: "qa2d001" });

        // A book sent to the page by message is written to the file of mistakes as it is, without
        // being joined to what was there.
        page.SendMessageInScene(FunctionID.ErrorExamOption, FunctionID.ErrorExam, SceneMessageCMD.ShowExamOption, new object[] { book });
        Assert.Equal(Json.Write(book), File.ReadAllText(ExamDefined.errorExamDataPath));
    }

    /// <summary>Returns a strip of skin at the height of the first question's point.</summary>
    [Fact]
    public async Task A_point_is_asked_for_in_its_region_which_its_neighbours_share()
    {
        // Zusanli and the point a cun below it, as their own close-ups show them.
        const string CloseUp = """{{"parent_pos":{{"x":0.661,"y":{0},"z":-4.5774}},"parent_rot":{{"x":7.8289,"y":16.861,"z":2.3641}},"parent_scale":{{"x":7.2,"y":7.2,"z":7.2}},"child_pos":{{"x":0.661,"y":{0},"z":-4.5774}}}}""";
        // The two heights differ by 0.1636, which at a scale of 7.2 is about 0.023 on the body.
        // The invariant culture keeps the decimal point, without which the JSON would break.
        var (first, second) = (string.Format(System.Globalization.CultureInfo.InvariantCulture, CloseUp, 3.3864), string.Format(System.Globalization.CultureInfo.InvariantCulture, CloseUp, 3.55));
        await using var bench = new ExamBench($"update acu_submodel set acu_camera = '{first}' where code = 'ST36'; update acu_submodel set acu_camera = '{second}' where code = 'LU7'");
        OpenPoints(bench);
        var pose = bench.Body.View.GetCameraParam();
        Assert.True(bench.Body.View.ModelOperatorHandle!.newEntita.Transform.LocalScale.Y > 3);
        bench.Click("下一页");
        // The whole camera pose is compared, so the view may not give away by any small shift
        // which of the two points is asked for.
        Assert.Equal(pose, bench.Body.View.GetCameraParam());
    }

    /// <summary>Heights from the body's middle, in metres.</summary>
    [Fact]
    public void Points_from_the_throat_to_the_crown_are_asked_for_with_the_same_view_of_the_head()
    {
        // At scale 1 the body is moved down by the height of the point, so "0.85" gives y = -0.85.
        // The result is null when no region comes out of the text.
        Vector3? MiddleFor(string height) => AskedRegion.Of(
            $$$"""{"parent_pos":{"x":0,"y":-{{{height}}},"z":-4.5},"parent_rot":{"x":0,"y":0,"z":0},"parent_scale":{"x":1,"y":1,"z":1},"child_pos":{"x":0,"y":-{{{height}}},"z":-4.5}}""")?.Middle;
        // The heights 0.63 and 0.85 share one view, while 0.5 already gets another. The lower
        // limit of the head's region therefore lies between 0.5 and 0.63.
        Assert.Equal(MiddleFor("0.85"), MiddleFor("0.63"));
        Assert.NotEqual(MiddleFor("0.63"), MiddleFor("0.5"));
        // The armpit lies lower than the shoulders, and is asked for without the face.
        Assert.Equal(0.5f, MiddleFor("0.51")!.Value.Y, 0.02f);
    }

    /// <summary>
    /// Opens the acupoint paper and hangs a thin collider on the loaded body for taps to hit. As a
    /// child of CurrenLoadBlueformSet it follows each move and scale of the body, so it can be made
    /// only after the paper has loaded.
    /// </summary>
    private static Entity OpenPoints(ExamBench bench)
    {
        bench.Open("JMDW001");
        bench.OpenPaper(Points);
        bench.Body.LoadSceneInFront();
        var skin = new Entity(bench.Body.World, "skin", bench.Body.View.CurrenLoadBlueformSet);
        skin.Transform.LocalPosition = new(0, -0.1f, 0);
        skin.AddComponent(new MeshCollider { Mesh = MeshShapes.Box(new(0.4f, 0.04f, 0.002f)) });
        return skin;
    }

    /// <summary>
    /// Taps the strip at x in its own measure. The point goes through the strip's matrix and the
    /// camera to the screen, so the same x meets the same place on the skin in any pose.
    /// </summary>
    private static void Mark(ExamBench bench, Entity skin, float x)
    {
        var point = Camera.Main(bench.Body.World)!.WorldToScreen(Vector3.Transform(new(x, 0, 0), skin.Transform.LocalToWorld));
        bench.Body.Tap(new Vector2(point.X, point.Y));
    }

    /// <summary>
    /// Returns the student's marker on the body, or null while the shown question has none.
    /// </summary>
    private static Entity? Marker(ExamBench bench) => bench.Body.View.ModelOperatorHandle!.modelParent.Find("userSelectQiu");
}
