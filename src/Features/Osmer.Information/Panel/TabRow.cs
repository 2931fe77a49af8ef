using Osmer.Ui;

namespace Osmer.Information;

/// <summary>The row of tabs, of which one at most is chosen.</summary>
public sealed class TabRow(InformationPanel panel)
{
    public UiList MenuContentList { get; } = panel.Part<UiList>("MenuContentList");

    /// <summary>The tab that is open; none when nothing is.</summary>
    public UiButton? choosedMenu { get; private set; }

    /// <summary>The first tab; some panels begin the row with a button of their own.</summary>
    public UiButton? First => Tabs.Take(2).FirstOrDefault(tab => tab.Data is MenuItemData);

    /// <summary>The place of the open tab in the row; -1 when none is.</summary>
    public int OpenPlace => Tabs.ToList().FindIndex(tab => tab == choosedMenu && tab.Selected);

    /// <summary>Without the way out, which the sheet of a trigger point has before them.</summary>
    private IEnumerable<UiButton> Tabs => MenuContentList.Children.OfType<UiButton>().Where(tab => tab.Data is MenuItemData);

    public void Clear()
    {
        MenuContentList.ScrollToItem(0);
        MenuContentList.RemoveChildrenToPool();
    }

    public void Add(ModelMenu menu, string structureName, Action<ModelMenu, UiButton> onClick)
    {
        var tab = (UiButton)MenuContentList.AddItemFromPool();
        tab.Data = new MenuItemData(menu);
        tab.Tag = GComponentUtil.GButtonKeyString;
        tab.Title = menu.res_fy_name ?? "";
        tab.Name = structureName;
        (tab.Visible, tab.Touchable) = (true, true);
        Show(tab, false);
        tab.ClearListeners();
        tab.OnClick.Add(() => onClick(menu, tab));
    }

    public void ChooseMenuList(UiButton btn)
    {
        choosedMenu = btn;
        foreach (var tab in Tabs) Show(tab, tab.Data == btn.Data);
        MenuContentList.ScrollToItem(MenuContentList.GetChildIndex(btn), animated: true);
    }

    public void ChooseNone()
    {
        foreach (var tab in Tabs) Show(tab, false);
        choosedMenu = null;
    }

    public bool isButtonChoose(UiButton cMenu) => choosedMenu == cMenu;

    public UiButton? FindAt(int place) => place < 0 ? null : Tabs.ElementAtOrDefault(place);

    public void KeepOnly(string title)
    {
        foreach (var tab in MenuContentList.Children)
        {
            var isShown = tab is UiButton button && button.Title == title;
            (tab.Visible, tab.Touchable) = (isShown, isShown);
        }
    }

    private void Show(UiButton tab, bool isChosen)
    {
        if (tab.Data is not MenuItemData data) return;
        tab.Selected = isChosen;
        tab.Icon = (isChosen ? data.select_icon_url : data.res_fy_icon_url) ?? "";
        panel.Agent.SetButtonColor(tab, isChosen ? ButtonSate.Select : ButtonSate.Normal);
    }
}
