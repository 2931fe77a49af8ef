using Osmer.Ui;

namespace Osmer.Search;

/// <summary>Shows results with a tab for each category.</summary>
public sealed class ResultView : UiComponent
{
    public SearchType currentSearchType { get; set; }

    /// <summary>The number of the view from which the search was opened, or empty.</summary>
    public string currentModelViewName { get; set; } = "";

    public void RequestData(List<SearchResDefinition> data, string keyword) =>
        Require<ScrollTabView>("ScrollTabView").Instance(StSubViewContext.MakePages(Ui!.Packages, new ResultSet(data, keyword, currentSearchType, currentModelViewName)));
}
