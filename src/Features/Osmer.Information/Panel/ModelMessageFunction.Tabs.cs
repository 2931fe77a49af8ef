using Osmer.Viewer.Relations;
using Osmer.Ui;

namespace Osmer.Information;

/// <summary>The names and the row of tabs of the current structure.</summary>
public partial class ModelMessageFunction
{
    private const int IntroductionText = 8;
    private const int NoTextYet = 201;

    /// <summary>The tab that is open; none when nothing is.</summary>
    protected UiButton? choosedMenu;

    private static string IntroductionTitle => MultiLanguageSystem.Instance.GetTxtContent(IntroductionText);

    private static string ResourceHost => ViewerContext.Current.Servers.Resources;

    private IEnumerable<UiButton> Tabs => MenuContentList.Children.OfType<UiButton>();

    /// <summary>Shows the tabs of a view or of any other key that the content knows.</summary>
    public void ShowSceneMenu(string nounNo, string nounName)
    {
        modelMenus = ModelMessageDefined.GetInstance().getMenuList(nounNo);
        (ChineseStr, EnglishStr) = (nounName, "");
        RefreshNormalMessageTypeUI();
    }

    public virtual void RefreshNormalMessageTypeUI()
    {
        var comesIn = isHorizontal && !ui.Visible;
        CurrentGcomponent.Show();
        if (comesIn) UiMotion.Enter(ui, UiMotion.FromLeft);
        RefreshNormalMessageTypeUIEvent();
    }

    /// <summary>Shows the names and makes the tabs anew.</summary>
    public virtual void RefreshNormalMessageTypeUIEvent()
    {
        SetMessageMode(currentChooseType);
        if (Chinese is not null) Chinese.Text = ChineseStr;
        MessageInfo1.ShowEnglishText(EnglishStr == ChineseStr ? FindChineseName() : EnglishStr, isHorizontal);
        info = "";
        if (modelMenus is null)
        {
            osmer_log.error_log("没有模型菜单数据");
            return;
        }

        SetMenuItemList(0);
        MenuContentList.RemoveChildrenToPool();
        ClearModelContentList();
        setPanelActiveCtrlType(ShowPanelCtrlType.hide);
        foreach (var menu in modelMenus)
            if (menu is not null && !IsFilter(menu.type ?? "")) AddTab(menu);
        SetActiveControl.OnChanged.Add(OnContentPageChanged);
        InitModelMenuState();
    }

    /// <summary>Opens the first tab where there is room for it from the start.</summary>
    public virtual void InitModelMenuState()
    {
        if (isHorizontal) ChooseFirstMenu();
        else NullMenuChoose();
    }

    /// <summary>Leaves no tab chosen.</summary>
    public virtual void NullMenuChoose()
    {
        foreach (var tab in Tabs) ShowTab(tab, false);
        choosedMenu = null;
    }

    public void ChooseFirstMenu()
    {
        // Some panels begin the row with a button of their own.
        if (Tabs.Take(2).FirstOrDefault(tab => tab.Data is MenuItemData) is not { } first) return;
        if (((MenuItemData)first.Data!).data is { type: MenuType.text, content: TextContent text })
        {
            SetTextContent(text);
            setPanelActiveCtrlType(ShowPanelCtrlType.show1);
        }
        ChooseMenuList(first);
        MenuContentList.Visible = true;
    }

    public void ChooseMenuList(UiButton btn)
    {
        choosedMenu = btn;
        foreach (var tab in Tabs) ShowTab(tab, tab.Data == btn.Data);
        MenuContentList.ScrollToItem(MenuContentList.GetChildIndex(btn), animated: true);
    }

    public bool isButtonChoose(UiButton cMenu) => choosedMenu == cMenu;

    /// <summary>Scrolls the tabs to one of them.</summary>
    public void SetMenuItemList(int index) => MenuContentList.ScrollToItem(index);

    public void ClearModelContentList()
    {
        ModelContentList.ScrollToItem(0);
        ModelContentList.RemoveChildrenToPool();
    }

    public virtual void SetTextContent(TextContent str)
    {
        DetailInfo.Text = str.text.Trim() is { Length: > 0 } text ? text : $"[muted]{MultiLanguageSystem.Instance.GetTxtContent(NoTextYet)}[-]";
        if (ScrowText.Scroller is { } scroller) scroller.Position = default;
    }

    /// <summary>The portrait panel has no text open. Its layout closes up by itself; panels that stack their parts do it here.</summary>
    public virtual void SetTextContentBottom()
    {
    }

    /// <summary>In the English content both names are English; the Chinese one goes with them then.</summary>
    private string FindChineseName()
    {
        if (current_model_message_data_list is not [var known] || (string?)known["Chinese"] != ChineseStr) return "";
        var rows = DatabaseFiles.Current[PublicData.instance!.dbPath].Run($"select sm_ch_name from veva_submodel where sm_name = {known["model_Id"]}");
        return rows is [var row, ..] && row["sm_ch_name"] != ChineseStr ? row["sm_ch_name"] : "";
    }

    private void AddTab(ModelMenu menu)
    {
        var tab = (UiButton)MenuContentList.AddItemFromPool();
        tab.Data = new MenuItemData(menu);
        tab.Tag = GComponentUtil.GButtonKeyString;
        tab.Title = menu.res_fy_name ?? "";
        tab.Name = ChineseStr;
        (tab.Visible, tab.Touchable) = (true, true);
        ShowTab(tab, false);
        if (menu.content is TextContent text) info = text.text;
        tab.ClearListeners();
        tab.OnClick.Add(() => OnTabClick(menu, tab));
    }

    private void ShowTab(UiButton tab, bool isChosen)
    {
        if (tab.Data is not MenuItemData data) return;
        tab.Selected = isChosen;
        tab.Icon = (isChosen ? data.select_icon_url : data.res_fy_icon_url) ?? "";
        CurrentGcomponent.SetButtonColor(tab, isChosen ? ButtonSate.Select : ButtonSate.Normal);
    }

    private void KeepOnlyIntroduction()
    {
        foreach (var tab in MenuContentList.Children)
        {
            var isShown = tab is UiButton button && button.Title == IntroductionTitle;
            (tab.Visible, tab.Touchable) = (isShown, isShown);
        }
    }

    private void OnContentPageChanged()
    {
        if (SetActiveControl.SelectedIndex != (int)ShowPanelCtrlType.hide) return;
        NullMenuChoose();
        CloseFontChooseCom();
        if (!isHorizontal) SetTextContentBottom();
    }
}
