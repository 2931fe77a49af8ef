/*
 * Builds the search view in BaseAwake and fills it in Init, which starts with the first meridian
 * and an empty text. Clicking a meridian reloads its points through InitAcuData; typing swaps the
 * two lists for rows of results through SearchInputChange. The confirm button and the result rows
 * end in PickLine or PickPoint, which show the choice and close the panel. Whether acuModelView is
 * set decides where lines come from and where a choice goes: to that view, or else to KWTMCtrl.
 */
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>Lets the user pick a meridian and one of its points, or find a point by its name, and shows the choice in the view.</summary>
public sealed class JLSearchPanel : Viewer.Ui.BasePanel
{
    private readonly AcuDao _acuDao = new AcuDaoImpl();
    private ACUModelView? acuModelView;
    /// <summary>
    /// Both lists of data stand in the order of their rows, so a selected index is also the place
    /// in the data. Data and ItemCount must therefore change together, as in ListLines and
    /// InitAcuData.
    /// </summary>
    private List<OsmerAcuJlBuweiDefinition> _jlData = [];
    private List<RowMap> _acuData = [];
    private UiInput _searchInput = null!;
    private UiList _jlarea = null!, _searchList = null!, _associatedList = null!;
    private UiObject _filterContent = null!, _btns = null!, _associatedContent = null!, _noSelect = null!;

    public AcuSearchChoice Choice
    {
        get => new(_searchInput.Text, _jlarea.SelectedIndex, _searchList.SelectedIndex);
        set
        {
            // The meridian comes first, for InitAcuData reads its index, loads its points and
            // clears their selection. A point selected before that would be lost.
            _jlarea.SelectedIndex = value.Line;
            _jlarea.ScrollToItem(value.Line);
            InitAcuData();
            if (value.Point >= 0) _searchList.AddSelection(value.Point, scrollToIt: true);
            _searchInput.Text = value.Text;
            SearchInputChange();
        }
    }

    /// <summary>Takes the view; without one it serves the module beside the trapped nerves.</summary>
    public override void Init(object? obj, bool isResume)
    {
        // Anything but an array of three leaves acuModelView as it was.
        if (obj is object?[] { Length: 3 } data) acuModelView = data[0] as ACUModelView;
        if (acuModelView is null) Entity.GetOrAdd<WaitsBehindScenes>();
        ListLines();
        ResetChoice();
        _searchInput.Text = "";
        SearchInputChange();
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        var root = UIManager.Ui.Packages.Create(AcuListFunction.Package, "SearchView");
        ((UiComponent)Entity.Get<PanelRect>()!.Node).AddChild(root);
        // Two names here differ only in case: "jlarea" is the list of meridians to pick from,
        // "jlArea" the list that takes the search results.
        var parts = new PanelParts(root);
        (_jlarea, _searchList, _associatedList) = (parts.Require<UiList>("jlarea"), parts.Require<UiList>("searchList"), parts.Require<UiList>("jlArea"));
        (_filterContent, _btns) = (parts.Require<UiObject>("filterContent"), parts.Require<UiObject>("btns"));
        (_associatedContent, _noSelect) = (parts.Require<UiObject>("associatedContent"), parts.Require<UiObject>("NoSelect"));
        _searchInput = parts.Require<UiInput>("searchInputField");
        _searchInput.On(EventKind.Changed).Add(SearchInputChange);
        _jlarea.ItemRenderer = (i, item) => (item.Name, ((UiButton)item).Title) = ("jl" + _jlData[i].JlNo, _jlData[i].LabelA);
        _jlarea.OnClickItem.Add(InitAcuData);
        _searchList.ItemRenderer = (i, item) => PointRows.Fill(item, _acuData[i].PlainText("qiu"), _acuData[i].PlainText("acu_name"));
        parts.Require<UiButton>("reset").OnClick.Add(ResetChoice);
        parts.Require<UiButton>("confirm").OnClick.Add(Confirm);
        parts.Require<UiButton>("cancelBtn").OnClick.Add(Cancel);
    }

    protected override void BaseOnEnable()
    {
        base.BaseOnEnable();
        // Tied to being enabled: BaseOnDisable takes back this handler and the language listener,
        // so a hidden panel answers neither.
        SystemManager.SetSingleHomeBackEvent(HideJlSearchPanel, true);
        MultiLanguageSystem.Instance.AddUpdateListener(TakeLanguage);
    }

    protected override void BaseOnDisable()
    {
        base.BaseOnDisable();
        SystemManager.SetSingleHomeBackEvent(HideJlSearchPanel, false);
        MultiLanguageSystem.Instance.RemoveUpdateListener(TakeLanguage);
    }

    private void ListLines()
    {
        _jlData = acuModelView is null ? KWTMCtrl.instance.ListedLines() : MenuEntries.LinesOf(acuModelView);
        _jlarea.ItemCount = _jlData.Count;
        _jlarea.Visible = _jlData.Count > 0;
    }

    /// <summary>The names change, what is chosen and typed stays.</summary>
    private void TakeLanguage()
    {
        // Read before the lists are filled again, because InitAcuData clears the selection. The
        // index still fits if the new language brings the same points in the same order.
        var point = _searchList.SelectedIndex;
        ListLines();
        InitAcuData();
        if (point >= 0) _searchList.AddSelection(point, scrollToIt: true);
        SearchInputChange();
    }

    private void ResetChoice()
    {
        _jlarea.SelectedIndex = 0;
        _jlarea.ScrollToItem(0);
        InitAcuData();
    }

    private void InitAcuData()
    {
        // An index of -1 or one past the end yields no line, and so an empty list of points
        // instead of an exception.
        _acuData = _jlData.ElementAtOrDefault(_jlarea.SelectedIndex) is { } line ? _acuDao.GetAllAcuWithJlNo(line.JlNo) : [];
        _searchList.ClearSelection();
        _searchList.ItemCount = _acuData.Count;
        _searchList.ScrollToItem(0);
    }

    private void Confirm()
    {
        var line = _jlData.ElementAtOrDefault(_jlarea.SelectedIndex)?.JlNo ?? "";
        // With no point selected the index is -1, nothing is found there, and the whole meridian
        // is picked.
        if (_acuData.ElementAtOrDefault(_searchList.SelectedIndex) is { } point) PickPoint(line, point.PlainText("qiu"), point.PlainText("acu_name"));
        else PickLine(line);
    }

    private void Cancel()
    {
        BarHost.Send("ClickSearchBack");
        HideJlSearchPanel();
    }

    private void SearchInputChange()
    {
        var text = _searchInput.Text.Trim();
        var view = acuModelView?.AcuNoun.NounNo ?? PublicData.instance?.vevaNoun?.nounNo ?? "";
        // An empty text never reaches the database and leaves found empty, so Marked is never
        // called with it; there it would match at 0 for ever and recurse without end. Other names
        // are tried only when the first search finds nothing.
        var found = text.Length == 0 ? [] : _acuDao.searchAcu(text, view);
        if (text.Length > 0 && found.Count == 0) found = _acuDao.SearchOtherNames(text, view);
        _filterContent.Visible = _btns.Visible = text.Length == 0;
        (_associatedContent.Visible, _noSelect.Visible) = (text.Length > 0, found.Count == 0);
        _associatedList.RemoveChildrenToPool();
        foreach (var line in found)
        {
            AddResult("FoundLine", () => PickLine(line.nounNo)).Title = line.nounName;
            // Each line's row is followed by those of its points. Marked keeps the letters as they
            // are in the name: for "Hegu he" and the text "he" it matches at 0, then at 3 in the
            // rest "gu he", and gives "[match]He[-]gu [match]he[-]".
            foreach (var point in line.acuList) PointRows.Fill(AddResult("FoundPoint", () => PickPoint(line.nounNo, point.qiu, point.name)), point.qiu, Marked(point.name, text));
        }
        _associatedList.ScrollToItem(0);
    }

    /// <summary>The database finds letters of either case, so both are marked.</summary>
    private static string Marked(string name, string text) => name.IndexOf(text, StringComparison.OrdinalIgnoreCase) is var start and >= 0
        ? $"{name[..start]}[match]{name.Substring(start, text.Length)}[-]{Marked(name[(start + text.Length)..], text)}"
        : name;

    private UiButton AddResult(string kind, Action pick)
    {
        var row = (UiButton)_associatedList.AddItemFromPool($"{AcuListFunction.Package}/{kind}");
        // Rows go back to the pool at each search, so the action is set anew for the result that
        // the row now stands for.
        row.OnClick.Set(pick);
        return row;
    }

    private void PickLine(string line)
    {
        if (acuModelView is null) KWTMCtrl.instance.SearchJL(line);
        else acuModelView.SearchJL(line);
        JLSearchControler.Instance.HideAcuParentPanel();
        HideJlSearchPanel();
    }

    private void PickPoint(string line, string sphere, string name)
    {
        TalkBackVoice.Instance?.OnVoiceSendHandle("acuPoint", null, name, true);
        // KWTMCtrl takes line and sphere as one text with a comma between them; the view takes
        // them apart.
        if (acuModelView is null) KWTMCtrl.instance.SearchACU($"{line},{sphere}");
        else acuModelView.SearchACU(line, sphere);
        HideJlSearchPanel();
    }

    private void HideJlSearchPanel()
    {
        // In a view the panel is closed by a message, not directly: AcuSearchFunction answers it
        // with UiDisplay(false), which also enables the left menu again.
        if (acuModelView is null) JLSearchControler.Instance.HideJlSearchPanel();
        else acuModelView.SendMessageInModelView(FunctionID.AcuSearchMenu, FunctionID.AcuSearchMenu, SceneMessageCMD.SetEnableSearchPanel, false);
    }
}
