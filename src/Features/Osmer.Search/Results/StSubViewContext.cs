/*
 * Splits a result set into one page for each distinct SearchType, holding just the rows of that
 * category.
 */
using Osmer.Ui;

namespace Osmer.Search;

/// <summary>Makes the page that suits each category of results.</summary>
internal static class StSubViewContext
{
    /// <summary>
    /// Sorting comes before grouping, and groups keep the order of their first rows: the category
    /// with the lowest SearchSort leads.
    /// </summary>
    public static List<BaseScrollTabSubView> MakePages(UiPackages packages, ResultSet results) =>
    [
        .. results.Rows.OrderBy(row => row.SearchSort).GroupBy(row => row.SearchType).Select(category =>
        {
            var page = packages.Create<BaseScrollTabSubView>(SearchSceneFunction.Package, ItemOf(category.Key));
            (page.tabKey, page.Results) = (category.Key, results with { Rows = [.. category] });
            return page;
        }),
    ];

    private static string ItemOf(string category) =>
        category == SearchTexts.Of(SearchTexts.Structures) ? nameof(StSubStructView)
        : category == SearchTexts.Of(SearchTexts.Landmarks) ? nameof(StSubTextView)
        : nameof(StSubImgTextView);
}
