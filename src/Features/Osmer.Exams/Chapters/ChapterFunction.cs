/*
 * Shows the chapters and papers of one bank as a tree and opens the paper that is clicked.
 * UiInstanceAfter wires the events, then has Prepare load the book and InitializeMenu build the
 * tree from it, in that order. Refresh repeats these two steps when the page returns to the front
 * or the language changes. A click starts Fetch, which runs the steps of Get and passes the
 * finished paper to the question scene. Subclasses swap the book, its preparation, the progress
 * text and Get, while the tree and the menu of majors stay shared.
 */
using Osmer.Ui;

namespace Osmer.Exams;

/// <summary>Lists the chapters and papers of a bank for the chosen major, each with the user's progress, and opens them.</summary>
public class ChapterFunction(BaseOsmerScene osmerScene, FunctionID fid, ExerciseList data, bool defaultEventActive) : ExamPage(osmerScene, fid, defaultEventActive)
{
    private const string MajorMenu = "PopControl";

    /// <summary>
    /// True from the click on a paper until its steps have ended. Meanwhile further clicks, the
    /// button for mistakes and a change of language are held off.
    /// </summary>
    private bool isFetching;
    /// <summary>
    /// The language in which the book was last prepared. Where it differs from the present one, a
    /// refresh is still owed.
    /// </summary>
    private Language preparedIn;

    protected PaperList LocalpaperList { get; } = new() { MedicalType = data.app_id, Currentmajor_id = data.Major };

    protected override string Component => "Exercises_Chapter";

    protected virtual ExamRoot? Book => Store.Examroot;

    /// <summary>
    /// Looked up anew at each use, so that it follows the book when Prepare loads another. Null
    /// while there is no book or the book lacks this bank, and the list is then empty.
    /// </summary>
    protected BigList? Bank => Book?.FindBank(LocalpaperList.MedicalType);

    protected virtual string RootText => Bank?.name ?? "";

    protected virtual List<MajorList> Majors => Bank?.majorList ?? [];

    private UiTree Tree => Panel.Require<UiTree>("ChapterList");

    /// <summary>Nothing lies over the page or is about to.</summary>
    private bool IsInFront => SceneManagement.instance.getCurrentScene() == Scene && !Scene.IsLeaving;

    public override void UiInstanceAfter()
    {
        Tree.NodeRenderer = RenderTreeNode;
        Tree.NodeClicked += node =>
        {
            // Folders carry a plain string as their data, so only the leaves get past this test.
            if (node.Data is ListedPaper listed && IsInFront && !isFetching) onClickItem(listed, node);
        };
        Panel.Require<UiButton>("BtnTitle").OnClick.Set(() => SetPage(MajorMenu, true));
        Panel.Require<UiObject>("scrim").OnClick.Set(() => SetPage(MajorMenu, false));
        preparedIn = MultiLanguageSystem.Instance.CurrentLanguage;
        Prepare();
        InitializeMenu();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd == SceneMessageCMD.RestoreToFront && IsLargeUiInstanceAfter()) Refresh();
    }

    /// <summary>A page that lies over this one still works on the old books, and so does a paper that is on its way.</summary>
    protected override void TakeLanguage()
    {
        // A change that is skipped here is made up for later, by RestoreToFront or at the end of
        // Fetch.
        if (IsInFront && !isFetching) Refresh();
    }

    /// <summary>Loads the book, and fills in what only this page has.</summary>
    protected virtual void Prepare()
    {
        Panel.Require<UiText>("title").Text = SceneTable.FindExercise(data.app_id) ?? data.type_name;
        Panel.Require<UiButton>("errorOptionLib").OnClick.Set(ErrorOptionBtn);
        Store.Init(null);
    }

    protected virtual bool IsListed(PaperList paper) => paper.major_id == LocalpaperList.Currentmajor_id;

    /// <summary>
    /// A paper in progress with 3 answers out of 20 passes on 3 and 20. One that was never opened,
    /// with question_ids "11,12,13", passes on 0 and 3.
    /// </summary>
    protected virtual string ProgressOf(PaperList paper) =>
        ExamText.Progress.With(paper.questionsInfos is { isprogress: true } info ? info.surplusProgress : 0, paper.questionsInfos?.paperlenght ?? paper.Length);

    protected virtual ExamOptionMode Mode => ExamOptionMode.Normal;

    protected virtual void onClickItem(ListedPaper listed, UiTreeNode leaf) => Tick.StartTasklingInvoke(Fetch(listed, leaf));

    /// <summary>Gets the questions of a paper and hands it over, if it can be opened.</summary>
    protected virtual IEnumerator<Step?> Get(ListedPaper listed, Action<PaperList> open) => Store.GetEachChapterData(
        listed.Bank.app_id!, listed.Bank.name ?? "", listed.Chapter.chapter_name!, LocalpaperList.Currentmajor_id, open, listed.Paper.paper_id);

    protected void InitializeMenu()
    {
        InitMajorUIState();
        // Read before the tree is emptied, so that line of sight can be put back once the new
        // nodes are in.
        var scrolled = Tree.Scroller!.Position;
        Tree.Root.RemoveChildren();
        List<ListedPaper> papers =
        [
            .. from chapter in Bank?.chapterList ?? []
               from paper in chapter.paperList ?? []
               where IsListed(paper)
               select new ListedPaper(Bank!, chapter, paper),
        ];
        SetPage("noErrorQuestion", papers.Count == 0);
        if (papers.Count == 0) return;
        var root = new UiTreeNode(true) { Data = RootText, Expanded = true };
        // Each paper gets a folder of its own, so a chapter with two listed papers shows up twice
        // under the same name.
        foreach (var listed in papers)
            root.AddChild(new UiTreeNode(true) { Data = listed.Chapter.chapter_name, Expanded = true }).AddChild(new UiTreeNode(false) { Data = listed });
        Tree.Root.AddChild(root);
        Tree.Scroller.Position = scrolled;
    }

    /// <summary>Each language has its own books, and another window may have written in them meanwhile.</summary>
    private void Refresh()
    {
        // Must come before preparedIn is overwritten and before Prepare, which may replace the
        // books that are still in memory.
        if (preparedIn != MultiLanguageSystem.Instance.CurrentLanguage) Store.SaveExamData();
        preparedIn = MultiLanguageSystem.Instance.CurrentLanguage;
        Prepare();
        InitializeMenu();
    }

    private void InitMajorUIState()
    {
        var majors = Majors;
        SetPage("TagControl", majors.Count > 0);
        Panel.Require<UiButton>("BtnTitle").Title = majors.Find(major => major.major_id == LocalpaperList.Currentmajor_id)?.major_name ?? "";
        var popList = Panel.Require<UiComponent>("ProfessionSelect").Require<UiList>("PopItemlist");
        popList.ItemRenderer = (index, item) =>
        {
            var (entry, major) = ((UiButton)item, majors[index]);
            (entry.Name, entry.Title, entry.Selected) = ($"Major{major.major_id}", major.major_name ?? "", major.major_id == LocalpaperList.Currentmajor_id);
        };
        // Uses the same local list as the renderer, so the index of a click fits the rows on
        // display.
        popList.OnClickItem.Set(click => SetMajorType(majors[click.Index].major_id));
        popList.ItemCount = majors.Count;
    }

    private void SetMajorType(int id)
    {
        // The choice goes into data as well, from which a page built on the same object takes its
        // first major.
        LocalpaperList.Currentmajor_id = data.Major = id;
        SetPage(MajorMenu, false);
        InitializeMenu();
    }

    private void RenderTreeNode(UiTreeNode node, UiComponent row)
    {
        // Null for a folder. Each text below is set in both cases, so a row keeps nothing of what
        // it showed before.
        var listed = node.Data as ListedPaper;
        var paper = listed?.Paper;
        row.Name = paper is null ? "Folder" : $"Paper{paper.paper_id}";
        row.RequireController("root").SelectedIndex = node.Level == 0 ? 1 : 0;
        row.Require<UiText>("title").Text = node.Data as string ?? "";
        row.Require<UiText>("title_leaf").Text = listed?.Title ?? "";
        row.Require<UiText>("progress").Text = paper is null ? "" : ProgressOf(paper);
    }

    private IEnumerator<Step?> Fetch(ListedPaper listed, UiTreeNode leaf)
    {
        isFetching = true;
        (Scene as ExamScene)?.AwaitsPaper = true;
        leaf.Row?.Require<UiText>("progress").Text = ExamText.Opening.With();
        using (var steps = Get(listed, Open))
            while (steps.MoveNext()) yield return steps.Current;
        isFetching = false;
        (Scene as ExamScene)?.AwaitsPaper = false;
        // Comes after isFetching is cleared, since TakeLanguage would otherwise skip the refresh.
        if (preparedIn != MultiLanguageSystem.Instance.CurrentLanguage) TakeLanguage();
        // Puts the progress back in place of the opening text, also when no paper was opened.
        if (!Scene.IsLeaving && leaf.Row is { } row) RenderTreeNode(leaf, row);

        void Open(PaperList fetched)
        {
            // A paper that arrives after the page was left or covered is dropped.
            if (IsInFront) ExamScene.OpenQuestions(fetched, Mode);
        }
    }

    private void ErrorOptionBtn()
    {
        if (!IsInFront || isFetching) return;
        // The page of mistakes loads books itself only if the language has changed, so they have
        // to be read before it opens.
        Store.ReadErrorExamData();
        ExamScene.OpenMistakes(new ExerciseList(data.app_id, data.type_name));
    }
}
