/*
 * Fills the page that shows before anything is typed. InstanceData sets the kind of search, reads
 * its history and, in a search of everything, has GetHotListData fetch the popular words and
 * cards. A tapped word leaves through PreSearch, while a tapped card goes straight to the host.
 * The handlers read currentSearchType when they run, so InstanceData has to come before any tap.
 */
using Newtonsoft.Json.Linq;
using Osmer.Ui;

namespace Osmer.Search;

/// <summary>What stands below the empty field: the history, and in a search of everything the popular words and cards.</summary>
public sealed class DefaultView : UiComponent
{
    private SearchType currentSearchType;
    private List<SearchResDefinition> hotViewData = [];

    /// <summary>A keyword was chosen.</summary>
    public event Action<string>? PreSearch;

    private static SearchHistoryDefined History => SearchHistoryDefined.GetInstance();

    private PreSearchView historyView => Require<PreSearchView>("historyView");

    private PreSearchView hotView => Require<PreSearchView>("hotView");

    private UiList hotModelViewList => Find<UiList>("hotModelView/contentList")!;

    public override void ConstructFromResource()
    {
        historyView.ClickPreSearchViewItem += keyword => PreSearch?.Invoke(keyword);
        historyView.DeleteHistory += () =>
        {
            History.RemoveAllHistory(currentSearchType);
            // Empties the view directly, without reading the settings again.
            historyView.InstanceRequest(PreSearchType.History, []);
        };
        hotView.ClickPreSearchViewItem += keyword =>
        {
            PreSearch?.Invoke(keyword);
            // A popular word is added to the history here; one tapped in the history is only
            // passed on.
            History.InsertHistory(keyword, currentSearchType);
        };
        hotModelViewList.ItemRenderer = (index, cell) => StSubImgTextView.ShowCard((UiButton)cell, hotViewData[index], "");
        hotModelViewList.OnClickItem.Add(click => ClickHotModelViewItem(hotViewData[click.Index]));
    }

    public void InstanceData(SearchType type)
    {
        currentSearchType = type;
        historyView.InstanceRequest(PreSearchType.History, History.GetHistoryList(type));
        // Where nothing popular stands below, the page would be empty at first.
        Require<UiText>("anatomyHint").Visible = type == SearchType.Model;
        Require<UiText>("acupointHint").Visible = type == SearchType.Acu;
        if (type == SearchType.All) GetHotListData();
    }

    public void RefreshData() => InstanceData(currentSearchType);

    public void GetHotListData() => SearchServer.Get(SearchServer.InLanguage(NetInterface.SearchHotList), reply => reply).Then(reply =>
    {
        // The answer may come after the page is gone, and its lists must not be touched then.
        if (IsDisposed) return;
        hotView.InstanceRequest(PreSearchType.Hot, SearchServer.TextsOf(reply?["hotkeyword"]));
        // The cards are replaced before the count is set, as the renderer and the click handler
        // look them up by index. A failed request gives no cards, so the list becomes empty.
        hotViewData = [.. SearchServer.ObjectsOf(reply?["hotshitu"]).Select(ReadCard)];
        hotModelViewList.ItemCount = hotViewData.Count;
    });

    /// <summary>
    /// The keys of a card are written as "resType", not "res_type", so SearchResDefinition.Read
    /// can't be used for it.
    /// </summary>
    private static SearchResDefinition ReadCard(JObject card) => new()
    {
        ResType = Json.TextOf(card["resType"]),
        ResIcon = Json.TextOf(card["resIcon"]),
        ResNo = Json.TextOf(card["resNo"]),
        SearchType = Json.TextOf(card["searchType"]),
        AppId = Json.TextOf(card["appId"]),
        AppName = Json.TextOf(card["appName"]),
        ResName = Json.TextOf(card["resName"]),
        ComboCode = Json.TextOf(card["comboCode"]),
        IsCharge = Json.TextOf(card["isCharge"]),
    };

    private static void ClickHotModelViewItem(SearchResDefinition card)
    {
        // Once the page is leaving, further taps do nothing, so a card isn't handed over or
        // counted twice.
        if (ResultActions.IsPageLeaving) return;
        ResultActions.HandToHost(card, leavesPage: true);
        // No keyword was typed for a card, so its own name is counted as one.
        SearchServer.CountUserData(card.ResName, card, "热门搜索保存结果");
    }
}
