/*
 * Fills a pooled list with one tab per menu and marks the chosen one; a click only reports its
 * menu, so the owner must call Choose for the strip to change.
 */
using Osmer.Information;
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>A row of tabs, of which one at most is chosen.</summary>
internal sealed class TabStrip
{
    private readonly UiList list;
    private readonly List<(ModelMenu Menu, UiButton Tab)> tabs = [];

    public TabStrip(UiList list, IEnumerable<ModelMenu> menus, Action<ModelMenu> clicked)
    {
        this.list = list;
        list.RemoveChildrenToPool();
        foreach (var menu in menus)
        {
            var tab = (UiButton)list.AddItemFromPool();
            (tab.Name, tab.Title, tab.Data) = (menu.res_fy_name ?? "", menu.res_fy_name ?? "", new MenuItemData(menu));
            tab.OnClick.Set(() => clicked(menu));
            tabs.Add((menu, tab));
        }

        // The loop sets no icons; this gives each tab its unselected one.
        Choose(null);
    }

    public ModelMenu? Chosen { get; private set; }

    /// <summary>The place of the chosen tab; -1 when none is.</summary>
    public int ChosenPlace => tabs.FindIndex(tab => tab.Menu == Chosen);

    /// <summary>
    /// Outside the list, -1 included, the default tuple comes back, whose Menu is null.
    /// </summary>
    public ModelMenu? At(int place) => tabs.ElementAtOrDefault(place).Menu;

    public void Choose(ModelMenu? chosen)
    {
        Chosen = chosen;
        // Rewrites every tab, so the one chosen before loses its mark; null clears them all.
        foreach (var (menu, tab) in tabs) (tab.Selected, tab.Icon) = (menu == chosen, (menu == chosen ? menu.select_icon_url : menu.res_fy_icon_url) ?? "");
        list.ScrollToItem(tabs.FindIndex(tab => tab.Menu == chosen), animated: true);
    }
}
