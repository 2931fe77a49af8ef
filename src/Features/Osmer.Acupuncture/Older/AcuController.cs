/*
 * Builds two hidden views under the panel of its entity: the dialog for picking and a separate one
 * with a back button. InitData loads the meridians of the current view, after which clicks change
 * only chosenLines, and ShowChoice redraws rows and points from it. Points are offered while
 * exactly one meridian is chosen. Confirm needs either several meridians or one with a point,
 * whereas the search field fills a list of its own and leaves the choice alone.
 */
using Newtonsoft.Json.Linq;
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>A dialog that lets the user pick several meridians of a view, or one and a point of it; the pick is logged and spoken.</summary>
public sealed class AcuController : Component
{
    private readonly AcuDao _acuDao = new AcuDaoImpl();
    /// <summary>
    /// Both are read by row index from their lists; _acuData is empty unless exactly one meridian
    /// is chosen.
    /// </summary>
    private List<RowMap> _jlData = [], _acuData = [];
    /// <summary>
    /// Indexes into _jlData. Being sorted, it gives the single choice as Min, and Confirm names
    /// several in list order, whatever the order of the clicks.
    /// </summary>
    private readonly SortedSet<int> chosenLines = [];
    private UiList jlListView = null!, acuListView = null!, listView = null!;
    private UiObject filterContent = null!, listContent = null!, nothingFound = null!;
    private UiButton modelLibBack = null!;

    /// <summary>There is one while the meridians run.</summary>
    public static AcuController? Instance => KWTMCtrl.instance.KWTMUI?.Entity.Get<AcuController>();

    /// <summary>The dialog; its owner shows it and calls <see cref="InitData"/>.</summary>
    public UiComponent searchView { get; private set; } = null!;

    public UiComponent modelLibView { get; private set; } = null!;

    public static void SendNoAcuMessageToRn() => Alert("没有找到穴位", "No point has this name");

    /// <summary>
    /// Call it again when the view changes. The rows must exist before Reset, since ShowChoice
    /// fetches a button for each meridian.
    /// </summary>
    [Offered]
    public void InitData()
    {
        _jlData = _acuDao.GetAllJlList(KWTMCtrl.ViewNumber);
        jlListView.ItemCount = _jlData.Count;
        Reset();
    }

    /// <summary>Takes the name of a message that went to the host.</summary>
    public void GetVexaMsg(string message)
    {
        osmer_log.osmer_write_log("acuController message name = " + message);
        if (message == "openSearch") JLSearchControler.Instance.ShowJlSearchPanel();
    }

    public void closeWin() => searchView.Visible = modelLibView.Visible = false;

    public void ClickModelLibBack()
    {
        osmer_log.osmer_write_log("点击了返回按钮");
        modelLibView.Visible = false;
        BarHost.Send(nameof(ClickModelLibBack));
        SystemManager.DispatchGameHome();
    }

    /// <summary>
    /// Takes the place of ClickModelLibBack on the button, so the host gets no message from here.
    /// The action runs before the view closes; if it throws, the view stays open.
    /// </summary>
    [Offered]
    public void SetModelLibBackEvent(Action action) => modelLibBack.OnClick.Set(() =>
    {
        action();
        modelLibView.Visible = false;
    });

    /// <summary>Tells the host when the view can't show the point of this hex-coded name.</summary>
    [Offered]
    public void searchACU(string name)
    {
        var view = KWTMCtrl.ViewNumber;
        // A region gets the message at once, without a query. Elsewhere the name is decoded, and
        // it only matters whether a row comes back.
        if (ACUQiuMenuListController.IsRegion(view) || _acuDao.getSearchAcuData(StringUtils.HexStringToString(name), view) is null) SendNoAcuMessageToRn();
    }

    protected override void OnCreated()
    {
        var (owner, packages) = ((UiComponent)Entity.Get<PanelRect>()!.Node, UIManager.Ui.Packages);
        owner.AddChild(searchView = packages.Create(AcuListFunction.Package, "SearchView"));
        owner.AddChild(modelLibView = packages.Create(AcuListFunction.Package, "ModelLibView"));
        closeWin();
        (modelLibBack = modelLibView.Require<UiButton>(nameof(modelLibBack))).OnClick.Set(ClickModelLibBack);
        // Mind the case: "jlarea" lists the meridians and "jlArea" the search results, while
        // "searchList" holds the points of the chosen meridian.
        var parts = new PanelParts(searchView);
        (jlListView, acuListView, listView) = (parts.Require<UiList>("jlarea"), parts.Require<UiList>("searchList"), parts.Require<UiList>("jlArea"));
        (filterContent, listContent, nothingFound) = (
            parts.Require<UiObject>(nameof(filterContent)), parts.Require<UiObject>("associatedContent"), parts.Require<UiObject>("NoSelect"));
        // The list keeps no selection itself, because ShowChoice marks the buttons from
        // chosenLines.
        jlListView.Selection = SelectionKind.None;
        jlListView.ItemRenderer = (i, item) => (item.Name, ((UiButton)item).Title) = ("jl" + _jlData[i].PlainText("noun_no"), _jlData[i].PlainText("label_a"));
        jlListView.OnClickItem.Add(click => ClickJlItem(click.Index));
        acuListView.ItemRenderer = (i, item) => PointRows.Fill(item, _acuData[i].PlainText("qiu"), _acuData[i].PlainText("acu_name"));
        parts.Require<UiButton>("confirm").OnClick.Add(Confirm);
        parts.Require<UiButton>("reset").OnClick.Add(Reset);
        parts.Require<UiButton>("cancelBtn").OnClick.Add(Cancle);
        var searchInput = parts.Require<UiInput>("searchInputField");
        searchInput.On(EventKind.Changed).Add(() => SearchInputChange(searchInput.Text));
    }

    /// <summary>
    /// English is sent only when it is the current language; every other language gets the Chinese
    /// text.
    /// </summary>
    private static void Alert(string chinese, string english) =>
        BarHost.Send("alert", new JObject { ["msg"] = Osmer_DirFiles.ToSixteen(MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN ? english : chinese) });

    /// <summary>
    /// Goes back to the first meridian alone, or to no choice when the view has none.
    /// </summary>
    private void Reset()
    {
        chosenLines.Clear();
        if (_jlData.Count > 0) chosenLines.Add(0);
        ShowChoice();
    }

    /// <summary>One meridian at least stays chosen.</summary>
    private void ClickJlItem(int index)
    {
        // Add fails for a meridian that is already chosen, so this click takes it out. From {0}, a
        // click on 2 gives {0, 2}, one on 0 then gives {2}, and another on 2 changes nothing.
        if (!chosenLines.Add(index))
        {
            if (chosenLines.Count == 1) return;
            chosenLines.Remove(index);
        }
        ShowChoice();
    }

    private void ShowChoice()
    {
        for (var i = 0; i < _jlData.Count; i++) ((UiButton)jlListView.GetChildAt(i)).Selected = chosenLines.Contains(i);
        acuListView.Visible = chosenLines.Count == 1;
        // With one member Min is that member; with none the index isn't used, so an empty _jlData
        // does no harm here.
        _acuData = acuListView.Visible ? _acuDao.GetAllAcuWithJlNo(_jlData[chosenLines.Min].PlainText("noun_no")) : [];
        // An index left from another meridian would otherwise point into the new rows.
        acuListView.ClearSelection();
        acuListView.ItemCount = _acuData.Count;
    }

    private void Confirm()
    {
        var lines = string.Join(',', chosenLines.Select(index => _jlData[index].PlainText("noun_no")));
        // Several meridians are only logged. For one, a selected index outside _acuData, such as
        // -1, yields null, so the user is asked for a point and the dialog stays open with its
        // choice.
        if (chosenLines.Count > 1)
        {
            osmer_log.osmer_write_log("选择了多条经络 = " + lines);
        }
        else if (_acuData.ElementAtOrDefault(acuListView.SelectedIndex) is { } point)
        {
            osmer_log.osmer_write_log($"穴位 = {point["acu_name"]} 经络 = {_jlData[chosenLines.Min]["label_a"]} 发送编号 = {lines},{point["qiu"]}");
            TalkBackVoice.Instance?.OnVoiceSendHandle("acuPoint", null, point.PlainText("acu_name"), true);
        }
        else
        {
            Alert("请先选择一个穴位", "Choose a point first");
            return;
        }
        searchView.Visible = false;
        Reset();
    }

    /// <summary>
    /// Sends the same message as the back button but doesn't dispatch the home event, and leaves
    /// chosenLines as it is.
    /// </summary>
    private void Cancle()
    {
        searchView.Visible = false;
        BarHost.Send(nameof(ClickModelLibBack));
    }

    private void SearchInputChange(string text)
    {
        // Empty text skips the query and brings filterContent back. Otherwise the search is
        // limited to the loaded meridians, whose numbers are passed quoted: 3 and 5 become
        // '3','5'.
        var found = text.Length == 0 ? [] : _acuDao.QueryAllAcuWithStr(string.Join(',', _jlData.Select(line => $"'{line["noun_no"]}'")), text);
        (filterContent.Visible, listContent.Visible, nothingFound.Visible) = (text.Length == 0, text.Length > 0, found.Count == 0);
        // Rows are appended below, so the old ones go first. They are reused from the pool, which
        // is why each gets its click handler by Set and not by Add.
        listView.RemoveChildrenToPool();
        foreach (var point in found)
            PointRows.Fill(listView.AddItemFromPool($"{AcuListFunction.Package}/FoundPoint"), point.PlainText("qiu"), point.PlainText("name")).OnClick.Set(() => ClickCell(point));
    }

    private void ClickCell(RowMap point)
    {
        osmer_log.osmer_write_log($"点击了搜索结果中的穴位{point["no"]}{point["qiu"]}");
        listContent.Visible = searchView.Visible = false;
    }
}
