/*
 * Rebuilds one long column on each request, with a title and a page of fixed height for every
 * category.
 */
using Osmer.Ui;

namespace Osmer.Search;

/// <summary>Shows all categories of results below each other, each under its name.</summary>
public sealed class StSubView : UiComponent
{
    private const float PageHeight = 800;

    [Offered]
    public void InstanceRequest(ResultSet results)
    {
        // The former pages are disposed here, so keep no reference to one beyond the next request.
        RemoveChildren(dispose: true);
        foreach (var page in StSubViewContext.MakePages(Ui!.Packages, results))
        {
            AddChild(new UiText { Text = page.tabKey, Type = "title" });
            AddChild(page).Height = PageHeight;
            page.searchTagViewType = SearchTagViewType.ComprehensiveStyle;
            page.InstanceRequest();
        }

        Scroller!.Position = default;
    }
}
