using Osmer.Ui;

namespace Osmer.Search;

/// <summary>Shows results with a tab for each category.</summary>
public sealed class ResultView : UiComponent
{
    public SearchType currentSearchType { get; set; }

    /// <summary>The number of the view from which the search was opened, or empty.</summary>
    public string currentModelViewName { get; set; } = "";

    private ScrollTabView Tabs => Require<ScrollTabView>("ScrollTabView");

    /// <param name="keepsTab">They are what is shown already, in another language.</param>
    public void RequestData(List<SearchResDefinition> data, string keyword, bool keepsTab = false) =>
        Tabs.Instance(StSubViewContext.MakePages(Ui!.Packages, new ResultSet(data, keyword, currentSearchType, currentModelViewName)), keepsTab ? Tabs.selectTabIndex : 0);
}
