/*
 * Builds the row of tabs for the current structure and opens the content behind a tab. A click
 * goes to OnTabClick, which first offers the content to OpenElsewhere, for the host or another
 * scene, and then to Open, for what appears below the tabs. TabRow holds which tab is chosen,
 * while the panel's SetActiveControl holds what is open below. When that turns to hide,
 * OnContentPageChanged brings the rest of the panel into line.
 */
using Osmer.Ui;
using Osmer.Viewer.Relations;

namespace Osmer.Information;

/// <summary>Makes the tabs of the current structure and opens what each stands for.</summary>
public sealed class TabOpener
{
    private readonly ModelMessageFunction owner;
    private readonly InformationPanel panel;
    private readonly CurrentStructures current;
    private readonly RelatedScenes scenes;
    private readonly ContentLists lists;

    public TabOpener(ModelMessageFunction owner, InformationPanel panel, CurrentStructures current)
    {
        (this.owner, this.panel, this.current) = (owner, panel, current);
        // The view is read once, here; if it is not an AnatomyModelView, the scenes get null as
        // their parent.
        scenes = new RelatedScenes(owner.ModelView as AnatomyModelView, current, owner.ToAnimScene);
        lists = new ContentLists(panel, scenes);
        Row = new TabRow(panel);
    }

    public TabRow Row { get; }

    /// <summary>Makes the tabs anew, with none of them open.</summary>
    public void Show(IEnumerable<ModelMenu> menus)
    {
        Row.Clear();
        lists.ClearModelContentList();
        Close();
        foreach (var menu in menus) Row.Add(menu, current.ChineseStr, OnTabClick);
        panel.SetActiveControl.OnChanged.Add(OnContentPageChanged);
    }

    public void ChooseFirstMenu()
    {
        if (Row.First is not { } first) return;
        // The cast holds because Row.First yields only tabs whose Data is a MenuItemData.
        if (((MenuItemData)first.Data!).data is { type: MenuType.text, content: TextContent text }) ShowText(text);
        Row.ChooseMenuList(first);
        Row.MenuContentList.Visible = true;
    }

    /// <summary>Opens the tab at a place again after the row was made anew. What leads elsewhere is never open.</summary>
    public void OpenAgain(int place)
    {
        // Places count from 0 over the tabs that hold a MenuItemData. A place of -1 finds no tab,
        // so it closes the content unless the panel is horizontal.
        if (place == Row.OpenPlace) return;
        if (Row.FindAt(place) is { Data: MenuItemData { data: { } menu } } tab) Open(menu, tab);
        else if (!panel.IsHorizontal) Close();
    }

    private void OnTabClick(ModelMenu menu, UiButton tab)
    {
        // A second click on the open tab closes it, except in a horizontal panel, where it stays
        // open. Such a click is not reported to the owner.
        if (Row.isButtonChoose(tab))
        {
            if (!panel.IsHorizontal) Close();
            return;
        }

        owner.OnMenuClick(tab.Title);
        // OpenElsewhere has to be asked first, since Open marks the tab as chosen whatever its
        // content.
        if (!OpenElsewhere(menu, tab)) Open(menu, tab);
    }

    private void Open(ModelMenu menu, UiButton tab)
    {
        switch (menu.content)
        {
            case TextContent text:
                ShowText(text);
                break;
            case BZJGXTContent entries:
                lists.SetNBZJGXTContent(entries);
                break;
            case AnimationContent animations:
                lists.SetAnimationContent(animations);
                break;
            case VideoListContent videos:
                lists.SetVideoListContent(videos);
                break;
        }
        Row.ChooseMenuList(tab);
    }

    /// <summary>Opens what is shown by the host or in a scene of its own; such a tab is never the chosen one.</summary>
    private bool OpenElsewhere(ModelMenu menu, UiButton tab)
    {
        switch (menu.content)
        {
            case SingleVideoContent video:
                tab.Selected = false;
                HostServices.PlayVideo(video.title, video.video_url);
                Close();
                return true;
            case SSPContent origin:
                // Close comes before Leave: in a horizontal panel Leave opens the first tab again,
                // and a later Close would shut it.
                Close();
                Leave(tab);
                scenes.SetSSPContent(origin);
                return true;
            case XGSJContent supply:
                Close();
                Leave(tab);
                scenes.SetGongxueContent(supply);
                return true;
            case OralPouMianContent:
                Close();
                OpenSections(tab);
                return true;
            default:
                return false;
        }
    }

    private void OpenSections(UiButton tab)
    {
        tab.Selected = false;
        lists.ClearModelContentList();
        // Only the first name is used. With none, the tab is left unselected and no scene opens.
        if (current.currentModelNameList is not [var name, ..]) return;
        Leave(tab);
        RelatedScenes.SetOralContent(name);
    }

    private void Leave(UiButton tab)
    {
        tab.Selected = false;
        // A horizontal panel falls back to its first tab instead of staying closed; another panel
        // stays closed.
        if (panel.IsHorizontal) ChooseFirstMenu();
    }

    private void ShowText(TextContent text)
    {
        // The text is set before the page is switched, so that the page opens with the new
        // content.
        owner.SetTextContent(text);
        panel.setPanelActiveCtrlType(ShowPanelCtrlType.show1);
    }

    private void Close() => panel.setPanelActiveCtrlType(ShowPanelCtrlType.hide);

    private void OnContentPageChanged()
    {
        // Only a change to hide matters; going from one kind of content to another leaves the
        // chosen tab alone.
        if (panel.SetActiveControl.SelectedIndex != (int)ShowPanelCtrlType.hide) return;
        owner.NullMenuChoose();
        panel.CloseFontChooseCom();
        if (!panel.IsHorizontal) owner.SetTextContentBottom();
    }
}
