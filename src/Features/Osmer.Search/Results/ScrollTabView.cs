/*
 * Keeps a bar of tabs and a pager of result pages on the same index. Instance takes over the pages
 * and picks the first to show; a tapped tab goes through ScrollToPage, a swipe through
 * FollowSwipe, and both end in Select, which marks the tab and fills the page.
 */
using System.Numerics;
using Osmer.Ui;

namespace Osmer.Search;

/// <summary>A row of tabs over pages that are swiped; a page is filled whenever it is chosen.</summary>
public sealed class ScrollTabView : UiComponent
{
    private List<BaseScrollTabSubView> contentData = [];

    public int selectTabIndex { get; private set; }

    private UiList tabList => Find<UiList>("Tabbar/ListContent")!;

    private UiComponent ViewPager => Require<UiComponent>("ScrollContent");

    public override void ConstructFromResource()
    {
        tabList.ItemRenderer = (index, cell) =>
        {
            ((UiButton)cell).Title = contentData[index].tabKey;
            ((UiButton)cell).Require<UiText>("count").Text = $"{contentData[index].Count}";
        };
        tabList.OnClickItem.Add(click => ScrollToPage(click.Index, animation: true));
        ViewPager.OnChanged.Add(FollowSwipe);
    }

    /// <param name="tab">That to begin with, or the last one when there are fewer.</param>
    public void Instance(List<BaseScrollTabSubView> pages, int tab = 0)
    {
        // The view owns the pages it was given and disposes of them when new ones come.
        ViewPager.RemoveChildren(dispose: true);
        (contentData, selectTabIndex) = (pages, 0);
        tabList.ItemCount = pages.Count;
        foreach (var page in pages) ViewPager.AddChild(page).Width = Width;
        // Tab 3 of only 2 pages becomes index 1; without pages nothing is selected.
        if (pages.Count > 0) ScrollToPage(Math.Min(tab, pages.Count - 1), animation: false);
    }

    public void ScrollToPage(int index, bool animation)
    {
        // Selected before scrolling, so that FollowSwipe finds the index already right on arrival
        // and does not fill the page twice.
        Select(index);
        if (animation) ViewPager.Scroller!.Page = index;
        else ViewPager.Scroller!.Position = new Vector2(index * Width, 0);
    }

    [Offered]
    public void ScrollToNext() => ScrollBy(1);

    [Offered]
    public void ScrollToLast() => ScrollBy(-1);

    protected override void OnResized()
    {
        foreach (var page in contentData) page.Width = Width;
        // A new width shifts the offset of each page but the first, which stays at 0.
        if (selectTabIndex > 0) ViewPager.Scroller!.Page = selectTabIndex;
    }

    private void Select(int index)
    {
        tabList.SelectedIndex = selectTabIndex = index;
        contentData[index].InstanceRequest();
    }

    private void ScrollBy(int pages)
    {
        // Before the first and past the last page the lookup gives null, and nothing moves.
        if (contentData.ElementAtOrDefault(selectTabIndex + pages) is not null) ScrollToPage(selectTabIndex + pages, animation: true);
    }

    private void FollowSwipe()
    {
        var scroller = ViewPager.Scroller!;
        // With a width of 400, page 2 counts as reached at 799.5 but not at 700.
        var hasArrived = MathF.Abs(scroller.Position.X - scroller.Page * Width) < 1;
        if (hasArrived && scroller.Page != selectTabIndex && scroller.Page < contentData.Count) Select(scroller.Page);
    }
}
