using Osmer.Ui;

namespace Osmer.Information;

/// <summary>The row of tabs of the panel outside of scenes, and the text that its text tabs share.</summary>
/// <param name="area">Holds the row and the text.</param>
/// <param name="chosen">Hears which tab is chosen, or that none is.</param>
internal sealed class MessageTabs(Entity area, Action<ModelMenu?> chosen)
{
    private const int NoTextYet = 201;

    private readonly Entity MenuPanel = area.Find("MenuPanel")!;
    private readonly Entity messageContent = area.Find("messageContent")!;
    private readonly List<MenuItemUI> MenuItemList = [];

    /// <summary>The place of the chosen tab; -1 when none is.</summary>
    public int OpenPlace => MenuItemList.FindIndex(tab => tab.isChoosed);

    public void Clear()
    {
        foreach (var tab in MenuItemList) tab.Entity.DestroyNow();
        MenuItemList.Clear();
        messageContent.SetActive(false);
    }

    /// <summary>Adds a tab that shows its text, or a block.</summary>
    public MenuItemUI Add(ModelMenu menu, Entity? block)
    {
        var tab = MenuPanel.Find("MenuItem")!.Clone(MenuPanel).GetOrAdd<MenuItemUI>();
        tab.Entity.SetActive(true);
        tab.ContentPanel = menu.content is TextContent ? messageContent : block;
        tab.InitData(new MenuItemData(menu), RefashMenuItemList);
        MenuItemList.Add(tab);
        return tab;
    }

    /// <summary>Adds a tab that does something when it is tapped.</summary>
    public void AddAction(ModelMenu menu, Action action) => Add(menu, null).menuBtn.OnClick.Add(action);

    public void SetShown(bool isShown) => MenuPanel.SetActive(isShown && MenuItemList.Count > 0);

    /// <summary>Chooses a tab by its place; -1 chooses none.</summary>
    public void SetMenuItemList(int index)
    {
        if (index == 0) MenuPanel.Get<PanelScroll>()!.Scroller.Position = default;
        RefashMenuItemList(MenuItemList.ElementAtOrDefault(index));
    }

    private void RefashMenuItemList(MenuItemUI? select)
    {
        chosen(select?.m_data?.data);
        if (select is not null) MenuPanel.Get<PanelScroll>()!.Scroller.Show(select.menuBtn.Drawn);
        foreach (var tab in MenuItemList)
        {
            tab.SetButtonActive(tab == select);
            tab.ContentPanel?.SetActive(false);
        }

        if (select?.ContentPanel is not { } shown) return;
        if (select.m_data?.data?.content is TextContent text) SetTextContent(text);
        shown.SetActive(true);
        foreach (var button in shown.GetAllInChildren<ButtonMenuItemUI>()) button.SetSprite();
    }

    private void SetTextContent(TextContent content)
    {
        messageContent.Find("Content")!.Get<PanelText>()!.Text =
            content.text.Trim() is { Length: > 0 } text ? text : $"[muted]{MultiLanguageSystem.Instance.GetTxtContent(NoTextYet)}[-]";
        messageContent.Get<PanelScroll>()!.Scroller.Position = default;
    }
}
