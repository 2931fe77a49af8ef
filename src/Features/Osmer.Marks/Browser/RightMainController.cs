namespace Osmer.Marks;

/// <summary>Opens the browser of models, bookmarks and marks, and keeps what it shows from one opening to the next.</summary>
public sealed class RightMainController
{
    /// <summary>The browser's name among the modules, in both layouts.</summary>
    public const string RightMainPanel = UIModuleName.RightMainPanelH;

    private const string url = "/zentor/320/ZentorModel.json";

    private const float LongestSeconds = 60;

    private Routine? loading;
    private bool isHaseInit;
    private object? askedOver;

    public static RightMainController Instance => ViewerContext.Current.Shared<RightMainController>();

    /// <summary>The token under which developers try the browser; its own requests carry the user's.</summary>
    public static string token => InitConfigHandler.currAppInfo.BrowserToken;

    /// <summary>The places of the tabs to show; none for all.</summary>
    public int[] onlyShowMenmNums { get; set; } = [];

    /// <summary>The name of the tab in front.</summary>
    public string curBtnType { get; set; } = "";

    public bool isOpenAll { get; set; }

    /// <summary>Runs before the back button closes the browser, which then reads "home".</summary>
    public Action? OnBtnBackClick { get; set; }

    public IReadOnlyList<ListMenuDataI> Library { get; private set; } = [];

    public MarkList Marks { get; } = new();

    /// <summary>The library's tabs, then those of the bookmarks and the marks.</summary>
    public List<string> Tabs => [.. Library.Select(tab => tab.fy_name).Union([MarkKinds.Bookmark, MarkKinds.Labels])];

    /// <summary>The groups of the tab in front.</summary>
    public IReadOnlyList<ListMenuData> animList => Library.FirstOrDefault(tab => tab.fy_name == curBtnType)?.list ?? [];

    public void ShowPanel()
    {
        askedOver = FrontView.Identity;
        InitData(OnDataLoadComplete);
    }

    /// <param name="IsHaseInit">False lets the browser begin at its first tab.</param>
    [Offered]
    public void ShowPanel(bool IsHaseInit)
    {
        isHaseInit = IsHaseInit;
        ShowPanel();
    }

    public void HidePanel() => UIManager.HideModule(RightMainPanel, true);

    /// <summary>The next opening begins at the first tab.</summary>
    [Offered]
    public void RefrashCurBtnType() => isHaseInit = false;

    /// <summary>Runs the action as soon as the library is known, and not at all when it can't be had.</summary>
    public void InitData(Action action)
    {
        if (Library.Count > 0) action();
        else if (loading is not { IsDone: false }) loading = Tick.StartTasklingInvoke(IELoadJson(action));
    }

    private IEnumerator<Step?> IELoadJson(Action action)
    {
        // The language may change meanwhile.
        var word = Tell.Text(BrowserText.Loading);
        var telling = Tick.StartTasklingInvoke(TellLoading(word));
        yield return Tick.StartTasklingInvoke(HttpHelper.IELoadJsonByHttp<MenuData>(url, (List<MenuData> entries) => Library = ListMenuDataI.Of(entries.OfType<MenuData>())));
        telling.Stop();
        Tell.EndTip(word);
        if (Library.Count > 0) action();
        else Tell.Trouble(BrowserText.NoLibrary);
    }

    /// <summary>Where the server is slow to answer, or silent, nothing else would show that the button was pressed.</summary>
    private static IEnumerator<Step?> TellLoading(string word)
    {
        yield return Step.Seconds(LongAwaited.NoticedSeconds);
        Tell.Tip(word, LongestSeconds);
    }

    private void OnDataLoadComplete()
    {
        // The library may be so long in coming that another view is there by now.
        var isStillWanted = Equals(askedOver, FrontView.Identity);
        askedOver = null;
        if (!isStillWanted) return;
        if (isHaseInit) UIManager.ShowModule(RightMainPanel, isResume: true);
        else UIManager.ShowModule(RightMainPanel, onlyShowMenmNums);
        isHaseInit = true;
    }
}
