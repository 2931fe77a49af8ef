using Newtonsoft.Json;
using Osmer.Core.Tools;

namespace Osmer.Exams;

/// <summary>Holds the book of exercises, the book of mistakes and the paper in use, and keeps the books in the user's folder.</summary>
public sealed class ExamDefined
{
    private static readonly TimeSpan ServerTime = TimeSpan.FromSeconds(10);

    private readonly Dictionary<string, BookFile> files = [];

    // The books go back into the files they came from, also when user or language have changed meanwhile.
    private ExerciseFile? exerciseFile;
    private MistakeFile? mistakeFile;

    public ExamRoot? Examroot { get; private set; }

    /// <summary>None until the first wrong answer.</summary>
    public ExamRoot? ErrorExamRoot { get; private set; }

    /// <summary>It lies in one of the books, so its answers are theirs.</summary>
    public PaperList? CurrentPaperList { get; private set; }

    /// <summary>The books in use came from the files of another language, or another user.</summary>
    public bool IsOfOtherLanguage => exerciseFile is { } file && file.Path != normalExamDataPath;

    public static string normalExamDataPath => BookPath("normalExamData");

    public static string errorExamDataPath => BookPath("errorExamData");

    public static string ExamACUDataPath => ViewerContext.Current.Files.Packaged + (IsChinese ? "/Exam/Exam_ch/ExamAcuData_ch.json" : "/Exam/Exam_en/ExamAcuData_en.json");

    private static bool IsChinese => MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_CN;

    private static string Token => Uri.EscapeDataString(HttpHelper.getToken());

    public static ExamDefined GetInstance() => ViewerContext.Current.Shared<ExamDefined>();

    public void Init(Action<ExamRoot>? callback) => GetKwtmChapterData(callback);

    /// <summary>Loads both books; the first book of exercises is made from the packaged banks.</summary>
    public void GetKwtmChapterData(Action<ExamRoot>? callback)
    {
        var book = Load(() => AddACUExam(null));
        callback?.Invoke(book);
    }

    /// <summary>The same, but the first book begins with the server's banks.</summary>
    [Offered]
    public IEnumerator<Step?> GetChapterData(Action<ExamRoot>? callback)
    {
        var request = WebLink.Current.Get($"{Api.BaseUrlJiePou}{NetInterface.GetChapter}token={Token}", ServerTime);
        yield return Step.Until(() => request.IsCompleted);
        if (!request.Result.HasAnswer) osmer_log.error_log(FailureOf(NetInterface.GetChapter, request.Result));
        var banks = BookFile.Parse(request.Result.Text);
        var book = AddACUExam(Load(() => AddACUExam(banks), keepsFirst: banks is not null));
        callback?.Invoke(book);
    }

    /// <summary>Appends the packaged banks to a book that doesn't have them yet.</summary>
    public static ExamRoot AddACUExam(ExamRoot? book)
    {
        book ??= new ExamRoot();
        book.bigList ??= [];
        if (PackagedBanks() is [var first, ..] banks && book.FindBank(first.app_id) is null) book.bigList.AddRange(banks);
        return book;
    }

    /// <summary>Whoever has done exercises before gets the banks and chapters that have been written since, each at its place.</summary>
    internal static void AddNewChapters(ExamRoot book)
    {
        foreach (var bank in PackagedBanks())
        {
            if (book.FindBank(bank.app_id) is { } known) known.AddNewChapters(bank.chapterList ?? []);
            else book.bigList!.Add(bank);
        }
    }

    public void ReadErrorExamData() => ErrorExamRoot = (mistakeFile ??= FileOf(errorExamDataPath, path => new MistakeFile(path))).Read() ?? ErrorExamRoot;

    /// <summary>Fetches the questions of a paper and makes it the one in use. When it can't be opened, the user is told and nobody is called.</summary>
    public IEnumerator<Step?> GetEachChapterData(string appId, string bigListName, string chapterName, int majorId, Action<PaperList>? callback, int paperId)
    {
        var book = Examroot;
        if (FindPaper(book, appId, chapterName, majorId, paperId) is not { } paper) yield break;
        var (address, request) = AskForQuestions(paper);
        yield return Step.Until(() => request.IsCompleted);
        if (book != Examroot) yield break;
        if (!request.Result.HasAnswer)
        {
            EngineLog.Error(FailureOf(address, request.Result));
            ExamText.NoServer.Tell();
            yield break;
        }
        var mistakes = NumbersOf(paper.Questions.Where(question => question.IsMistake));
        if (!TakeQuestions(paper, request.Result.Text)) osmer_log.error_log("GetEachChapterData error---" + address);
        if (!Use(paper)) yield break;
        InitPaperProgress(appId, bigListName, chapterName);
        // A right answer may have been corrected since.
        foreach (var question in paper.Questions.Where(question => question.IsChecked && question.IsMistake != mistakes.Contains(question.id)))
            UpdateErrorExamData(question, CopyUtil.CopyObject(paper)!);
        callback?.Invoke(paper);
    }

    /// <summary>Gives the questions of a paper in the book of mistakes the words and right answers that they have today; without the server they keep those of their day.</summary>
    public static IEnumerator<Step?> RenewMistakes(PaperList paper)
    {
        if (ServerWatch.Current.IsSilent) yield break;
        var (address, request) = AskForQuestions(paper);
        yield return Step.Until(() => request.IsCompleted);
        if (!request.Result.HasAnswer) osmer_log.error_log(FailureOf(address, request.Result));
        if (ReadQuestions(request.Result.Text) is not [_, ..] fresh) yield break;
        List<QuestionUserList> held = [.. paper.Questions];
        foreach (var (place, old) in held.Index())
        {
            if (fresh.Find(question => question.id == old.id) is not { } renewed) continue;
            renewed.userSelectInfo = old.userSelectInfo;
            paper.questionLists![place] = renewed;
        }

        if (held.Exists(old => !fresh.Exists(question => question.id == old.id))) ExamText.Withdrawn.Tell();
    }

    /// <summary>The same for a paper in the book of mistakes, which needs no server.</summary>
    public void GetErrorEachChapterData(string appId, string bigListName, string chapterName, int majorId, Action<PaperList>? callback, int paperId)
    {
        if (FindPaper(ErrorExamRoot, appId, chapterName, majorId, paperId) is not { } paper || !Use(paper)) return;
        InitErrorPaperProgress(appId, bigListName, chapterName);
        callback?.Invoke(paper);
    }

    public void InitPaperProgress(string appId, string bigListName, string chapterName)
    {
        if (CurrentPaperList is not { } paper) return;
        var info = paper.questionsInfos ??= new QuestionsInfo();
        (info.paper_id, info.paper_name, info.paperlenght) = (paper.paper_id, paper.name, paper.Length);
        (info.app_id, info.bigListName, info.chapter_name) = (appId, bigListName, chapterName);
        paper.CountAnswers();
    }

    public void InitErrorPaperProgress(string appId, string bigListName, string chapterName)
    {
        InitPaperProgress(appId, bigListName, chapterName);
        CurrentPaperList?.questionsInfos?.paperlenght = CurrentPaperList.Questions.Count;
    }

    /// <summary>Notes the index of the question that is shown.</summary>
    public void UpdatePaperProgress(int page)
    {
        if (CurrentPaperList?.questionsInfos is not { } info) return;
        (info.isprogress, info.page) = (true, page);
        CurrentPaperList.CountAnswers();
    }

    /// <summary>Puts a question in the place of the one with its number.</summary>
    public void UpdateQuestionState(QuestionUserList question)
    {
        if (CurrentPaperList?.questionLists?.FindIndex(held => held.id == question.id) is int index and >= 0) CurrentPaperList.questionLists[index] = question;
        else osmer_log.error_log($"更新题目有误，请检查  目前入参：id:{question.id} title:{question.title}");
    }

    /// <summary>A wrong answer enters the book of mistakes, a right one leaves it. The book keeps parts of <paramref name="paper"/>, so hand it a copy.</summary>
    public void UpdateErrorExamData(QuestionUserList question, PaperList paper)
    {
        if (question.userSelectInfo is not { isError: var isWrong }) return;
        var majors = Examroot?.FindBank(paper.questionsInfos?.app_id)?.majorList;
        if (isWrong) ErrorExamRoot ??= new ExamRoot { bigList = [], majorList = Examroot?.majorList is [_, ..] all ? [.. all] : null };
        if (ErrorExamRoot is not null) Change(ErrorExamRoot);
        mistakeFile?.Note(Change);

        void Change(ExamRoot book)
        {
            if (isWrong) book.AddError(majors, paper, question);
            else book.DeleteError(majors, paper, question);
        }
    }

    /// <summary>
    /// Writes the book of mistakes as it will be once its page is left, for the program may end there: without what was gone over and is right now, and without answers.
    /// The open book stays as it is.
    /// </summary>
    internal void SaveMistakes(PaperList paper)
    {
        if (CopyUtil.CopyObject(ErrorExamRoot) is not { } book || paper.questionsInfos is not { } origin) return;
        var held = book.FindBank(origin.app_id)?.FindChapter(origin.chapter_name)?.FindPaper(paper.paper_id, paper.Currentmajor_id);
        held?.questionsInfos?.page = 0;
        foreach (var question in held?.Questions ?? []) question.userSelectInfo = null;
        var copy = CopyUtil.CopyObject(paper)!;
        foreach (var question in copy.Questions.Where(question => question is { IsChecked: true, IsMistake: false }))
        {
            Forget(book);
            mistakeFile?.Note(Forget);

            void Forget(ExamRoot root) => root.DeleteError(null, copy, question);
        }

        mistakeFile?.Write(book);
    }

    public void UpdateErrorExamDataByPaperList(PaperList paper)
    {
        var copy = CopyUtil.CopyObject(paper)!;
        foreach (var question in copy.Questions) UpdateErrorExamData(question, copy);
    }

    /// <summary>Drops the answers that were never checked.</summary>
    public static void UpdateErrorExamDataByIsShowAs(PaperList paper)
    {
        foreach (var question in paper.Questions.Where(question => !question.IsChecked)) question.userSelectInfo = null;
        paper.CountAnswers();
    }

    public void ClearQuestionRecord()
    {
        if (CurrentPaperList is not { questionLists: { } questions } paper) return;
        foreach (var question in questions) question.userSelectInfo = null;
        if (paper.questionsInfos is { } info) (info.surplusProgress, info.page, info.isprogress) = (0, 0, false);
    }

    /// <summary>The mistakes first: whoever is cut off in between lacks an answer, but no mistake is missing from its book.</summary>
    public void SaveExamData()
    {
        mistakeFile?.Write(ErrorExamRoot);
        exerciseFile?.Write(Examroot);
    }

    /// <summary>The program ends: what no file has taken yet gets a last chance, in the same order.</summary>
    public void Finish()
    {
        foreach (var file in files.Values.OrderBy(file => file is ExerciseFile)) file.Finish();
    }

    public void Exit() => (Examroot, ErrorExamRoot, CurrentPaperList, exerciseFile, mistakeFile) = (null, null, null, null, null);

    private static string BookPath(string name)
    {
        var shared = PublicData.instance!;
        shared.RefreshExamPath();
        return shared.ExamPath + name + (IsChinese ? ".json" : "_en.json");
    }

    /// <summary>The address comes without the token.</summary>
    private static string FailureOf(string address, WebReply reply) => $"{address}请求错误：{HttpHelper.HideToken(reply.Error)}";

    private static PaperList? FindPaper(ExamRoot? book, string appId, string chapterName, int majorId, int paperId)
    {
        var paper = book?.FindBank(appId)?.FindChapter(chapterName)?.FindPaper(paperId, majorId);
        if (paper is null) osmer_log.error_log($"GetEachChapterData  not found appId:{appId} chapter_name:{chapterName} paper_id:{paperId}");
        return paper;
    }

    private static List<BigList> PackagedBanks()
    {
        var path = ExamACUDataPath;
        if (File.Exists(path) && BookFile.Parse(OrdinaryFile.ReadAllText(path))?.bigList is { } banks) return banks;
        osmer_log.error_log("error AddACUExam : " + path);
        return [];
    }

    private static (string Address, Task<WebReply> Request) AskForQuestions(PaperList paper)
    {
        var address = NetInterface.GetQuestionList + paper.paper_id;
        return (address, ServerWatch.Current.Get($"{Api.BaseUrlJiePou}{address}&token={Token}&version=-1", ServerTime));
    }

    /// <summary>None when the reply can't be read; empty when the server has no questions for the paper.</summary>
    private static List<QuestionUserList>? ReadQuestions(string reply)
    {
        try
        {
            var questions = Json.Read<QuestionRoot>(reply)?.questionList ?? [];
            return questions.Exists(question => question is null) ? null : questions;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static HashSet<int> NumbersOf(IEnumerable<QuestionUserList> questions) => [.. questions.Select(question => question.id)];

    /// <summary>The server's questions, if it has any, replace the stored ones and get their answers; false when the reply is unreadable or an answer would be lost.</summary>
    private static bool TakeQuestions(PaperList paper, string reply)
    {
        if (ReadQuestions(reply) is not { } fresh) return false;
        if (fresh is []) return true;
        List<QuestionUserList> answered = [.. paper.Questions.Where(question => question.userSelectInfo is not null)];
        if (!answered.TrueForAll(old => fresh.Exists(question => question.id == old.id))) return false;
        foreach (var old in answered) fresh.First(question => question.id == old.id).TakeAnswer(old.userSelectInfo!);
        var shown = paper.Questions.ElementAtOrDefault(paper.questionsInfos?.page ?? 0)?.id;
        paper.questionsInfos?.page = Math.Max(0, fresh.FindIndex(question => question.id == shown));
        (paper.questionLists, paper.question_ids) = (fresh, string.Join(',', fresh.Select(question => question.id)));
        return true;
    }

    /// <param name="keepsFirst">Once it has a file, no other book can be the first.</param>
    private ExamRoot Load(Func<ExamRoot> first, bool keepsFirst = true)
    {
        Exit();
        exerciseFile = FileOf(normalExamDataPath, path => new ExerciseFile(path));
        if (exerciseFile.Read() is not { } book)
        {
            book = first();
            // An empty one would keep the packaged banks out for good.
            if (keepsFirst && book.bigList is [_, ..]) exerciseFile.Write(book);
        }
        else
        {
            AddNewChapters(book);
        }

        foreach (var bank in book.bigList!.Where(bank => !bank.IsAboutAcupoints)) bank.majorList ??= book.majorList;
        ReadErrorExamData();
        return Examroot = book;
    }

    private T FileOf<T>(string path, Func<string, T> make) where T : BookFile
    {
        if (!files.TryGetValue(path, out var file)) files[path] = file = make(path);
        return (T)file;
    }

    private bool Use(PaperList paper)
    {
        CurrentPaperList = paper.Questions.Count > 0 ? paper : null;
        if (CurrentPaperList is null) ExamText.EmptyPaper.Tell();
        return CurrentPaperList is not null;
    }
}
