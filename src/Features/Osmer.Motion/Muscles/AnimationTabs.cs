/*
 * Runs the sheet that belongs to one animation: an introduction tab first, then a tab for each dye
 * menu with its muscles as clickable rows. Fill builds the menus and the strip; clicks, Unfold and
 * OpenPlace then go through Open and Close, which set the controller's page, while Show fills in
 * the content alone. With no tab open, the text place tells about the marked muscle or the
 * movement. Landscape and portrait differ in whether closing leaves the tabs in sight and whether
 * a second click closes a tab.
 */
using Osmer.Information;
using Osmer.Ui;
using Osmer.Viewer.Relations;

namespace Osmer.Motion;

/// <summary>The tabs of an animation: its text, and for each role the list of its muscles.</summary>
internal sealed class AnimationTabs
{
    private const string LabelList = "LabelList";

    /// <summary>The pages of the controller "SetActive". The sheet has no page without its tabs.</summary>
    private const int Folded = 0, OnlyTabs = 1, Text = 2, Labels = 3;

    private readonly AnimationModelView view;
    private readonly UiComponent place;
    private readonly bool isHorizontal;
    private readonly Action<string> choose;
    private readonly UiController page;
    private List<ModelMenu> modelMenus = [];
    /// <summary>
    /// Null until Fill has run for the first time, which is why Fill itself asks with a null check.
    /// </summary>
    private TabStrip tabs = null!;
    /// <summary>
    /// Kept apart from the rows, because these are made anew whenever a list is shown and must get
    /// their mark back.
    /// </summary>
    private string? marked;

    public AnimationTabs(UiComponent place, AnimationModelView view, bool isHorizontal, Action<string> choose)
    {
        (this.view, this.place, this.isHorizontal, this.choose) = (view, place, isHorizontal, choose);
        page = place.RequireController("SetActive");
        place.Require<UiList>("MenuContentList").Say(Fill);
    }

    /// <summary>The place of the open tab; -1 when none is.</summary>
    public int OpenPlace
    {
        // Place 0 is the introduction and the roles follow from 1. Setting the present place does
        // nothing; one outside the menus, such as -1, closes the open tab.
        get => tabs.ChosenPlace;
        set
        {
            if (value == OpenPlace) return;
            if (modelMenus.ElementAtOrDefault(value) is { } menu) Open(menu);
            else Close();
        }
    }

    private static string IconFolder => ViewerContext.Current.Servers.Resources + "/icon/";

    public void Unfold(bool isOpen)
    {
        // Folding changes the page but not the chosen tab, so unfolding returns to it; without one
        // the introduction opens.
        if (isOpen) Open(tabs.Chosen ?? modelMenus[0]);
        else page.SelectedIndex = Folded;
    }

    /// <summary>Marks the chosen muscle in the lists.</summary>
    public void Mark(string? muscle)
    {
        marked = muscle;
        foreach (var row in place.Require<UiList>("labelList").Children.OfType<UiButton>()) row.Selected = row.Name == muscle;
        WriteWithoutTab();
    }

    /// <summary>Makes the tabs in the present language; the open one stays open.</summary>
    private void Fill()
    {
        // The place is remembered and not the menu, since all menus are replaced by new objects
        // below. It has to be looked up before that.
        var open = tabs?.Chosen is { } chosen ? modelMenus.IndexOf(chosen) : -1;
        modelMenus = [Introduction(view), .. view.GetDyeMenuDataList().Select(menu => Role(view, menu))];
        tabs = new TabStrip(place.Require<UiList>("MenuContentList"), modelMenus, OnTabClick);
        // Show and not Open: the page stays as it is, so a folded sheet isn't unfolded by a new
        // fill.
        if (open >= 0) Show(modelMenus[open]);
        else WriteWithoutTab();
    }

    private static ModelMenu Introduction(AnimationModelView view) => new()
    {
        type = MenuType.text,
        res_fy_name = CurrentStructures.IntroductionTitle,
        res_fy_icon_url = IconFolder + "xinxi.png",
        select_icon_url = IconFolder + "xinxi_select.png",
        content = new TextContent { text = view.GetAnimInfoDefinition()?.AmDescription ?? "" },
    };

    /// <summary>
    /// Keys and shown names come from the same dictionary in the same order, which lets
    /// SetLabelListContent pair them by position. The dictionary is also stored in the menu. A role
    /// that is unknown or has no icon gets null for both pictures.
    /// </summary>
    private static ModelMenu Role(AnimationModelView view, OsmerAnimDyeMenuDefinition menu)
    {
        var muscles = menu.ModelInfoDic = BaseAnimModelView.GetModelDicByModelList(menu);
        var icon = MuscleRole.Of(menu) is { Icon.Length: > 0 } role ? IconFolder + role.Icon : null;
        return new ModelMenu
        {
            type = LabelList,
            res_fy_name = menu.DyeName,
            res_fy_icon_url = icon is null ? null : icon + ".png",
            select_icon_url = icon is null ? null : icon + "_sel.png",
            content = new LabelListContent
            {
                LabelTitle = MotionText.Get(MotionText.ListOf, menu.DyeName),
                LabelList = [.. muscles.Keys],
                LabelChList = [.. muscles.Select(muscle => view.NameAsSeen(muscle.Value.sm_ch_name ?? "", muscle.Key))],
            },
        };
    }

    private void OnTabClick(ModelMenu menu)
    {
        // In landscape a click on the open tab changes nothing; in portrait it closes the tab.
        if (menu != tabs.Chosen) Open(menu);
        else if (!isHorizontal) Close();
    }

    private void Show(ModelMenu menu)
    {
        tabs.Choose(menu);
        if (menu.content is LabelListContent labels) SetLabelListContent(labels);
        else WriteText(((TextContent)menu.content!).text);
    }

    /// <summary>
    /// Show fills the content before the page turns to it. In portrait the view is then asked to
    /// fill the room again.
    /// </summary>
    private void Open(ModelMenu menu)
    {
        Show(menu);
        page.SelectedIndex = menu.type == LabelList ? Labels : Text;
        if (!isHorizontal) view.FillRoom();
    }

    private void Close()
    {
        // The choice must be cleared first, because WriteWithoutTab writes nothing while a tab is
        // chosen.
        tabs.Choose(null);
        page.SelectedIndex = isHorizontal ? OnlyTabs : Folded;
        view.FillRoom();
        WriteWithoutTab();
    }

    /// <summary>What the body's own views say about a muscle; the panel has room for it when the list closes.</summary>
    private static string FindText(string muscle) =>
        ModelMessageDefined.GetInstance().getMenuList(PublicTools.GetModelNameWithNoPrefix(muscle)).Select(menu => menu.content).OfType<TextContent>().FirstOrDefault()?.text ?? "";

    /// <summary>While no tab is open, the panel in landscape tells about the chosen muscle, or else about the movement.</summary>
    private void WriteWithoutTab()
    {
        if (tabs.Chosen is null) WriteText(marked is null ? ((TextContent)modelMenus[0].content!).text : FindText(marked));
    }

    private void WriteText(string text) => place.Require<UiComponent>("ScrowText").Require<UiText>("n0").Text = text.Trim();

    private void SetLabelListContent(LabelListContent content)
    {
        place.GetChild<UiText>("labelTitle")?.Text = content.LabelTitle;
        var list = place.Require<UiList>("labelList");
        list.RemoveChildrenToPool();
        foreach (var (muscle, title) in content.LabelList!.Zip(content.LabelChList!))
        {
            // The row may come from the pool, so name, title and selection are all overwritten,
            // and Set replaces its former click handler.
            var row = (UiButton)list.AddItemFromPool();
            (row.Name, row.Title, row.Selected) = (muscle, title, muscle == marked);
            row.OnClick.Set(() =>
            {
                // Choosing comes before closing, so that a Mark it leads to is in place when Close
                // writes the text. In landscape the list stays open for a muscle without a text.
                choose(muscle);
                if (!isHorizontal || FindText(muscle).Length > 0) Close();
            });
        }
    }
}
