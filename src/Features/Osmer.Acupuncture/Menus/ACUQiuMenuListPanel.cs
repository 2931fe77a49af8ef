/*
 * Fills a title and a list from MenuEntries, sends clicks on them to the view's picks, and reads
 * the state of line and points back from the LineManager. InitUIMenu must run before the panel is
 * used, and again when the language changes, since it builds both menuList and the title's line.
 * It ends with RefreshRMMenuStatus, which brings selection and scroll position up to date.
 */
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>The points of one line or region under its title; it selects in the view, and mirrors what is selected there.</summary>
public sealed class ACUQiuMenuListPanel
{
    public const string SelectString = "AcuQiuLineSelect";

    private readonly ACUModelView acuModelView;
    private readonly UiButton TitleMenu;
    private readonly UiComponent TitleMenu2;
    private readonly UiList list;
    private List<(string Key, string Title)> menuList = [];
    private JLRightMenuUICtrl? line;

    public ACUQiuMenuListPanel(UiComponent root, ACUModelView view)
    {
        acuModelView = view;
        var parts = new PanelParts(root);
        (TitleMenu, TitleMenu2, list) = (parts.Require<UiButton>("TitleBtn"), parts.Require<UiComponent>("TitleBtn2"), parts.Require<UiList>("list"));
        // The enum's number is the controller's page: SHOW gives 0, HIDE gives 1, which also
        // serves a view without an AcuRightMenuFunction.
        root.GetController("Switch")?.SelectedIndex = (int)(view.Functions.OfType<AcuRightMenuFunction>().FirstOrDefault()?.AnatomyState ?? AcuAnatomyState.HIDE);
        TitleMenu.OnClick.Add(ToggleLine);
        list.ItemRenderer = (i, item) => PointRows.Fill(item, menuList[i].Key, menuList[i].Title);
        list.OnClickItem.Add(click => ChoosePoint(menuList[click.Index].Key));
    }

    private ACULineManager Lines => acuModelView.LineManager;

    public void InitUIMenu()
    {
        var first = MenuEntries.LinesOf(acuModelView).FirstOrDefault();
        // A view of one point gets no clickable line: its title goes to the plain TitleMenu2. If
        // there is no line, both titles are hidden.
        line = first is not null && acuModelView.GetMenuType() != ACUMenuType.Point ? new JLRightMenuUICtrl(TitleMenu, first) : null;
        (TitleMenu.Visible, TitleMenu2.Visible) = (line is not null, line is null && first is not null);
        line?.InitBtn(first!.LabelA);
        TitleMenu2.Require<UiText>("title").Text = first?.LabelA ?? "";
        menuList = MenuEntries.Of(acuModelView);
        list.ItemCount = menuList.Count;
        list.ScrollToItem(0);
        RefreshRMMenuStatus();
    }

    public void RefreshRMMenuStatus()
    {
        line?.Follow(Lines);
        // Takes the first lit point in list order; with none lit the index is -1, and the list is
        // not scrolled.
        list.SelectedIndex = menuList.FindIndex(entry => Lines.GetACUPointInfo(entry.Key) is { IsLit: true });
        if (list.SelectedIndex < 0) return;
        // With the one after it, so that it doesn't stand in the fading edge.
        list.ScrollToItem(list.SelectedIndex + 1);
        list.ScrollToItem(list.SelectedIndex);
    }

    /// <summary>
    /// The button is visible just while line is set, hence the "!". In state Blue a click makes an
    /// empty pick, otherwise it picks the line.
    /// </summary>
    private void ToggleLine() => acuModelView.Picks.Make(
        SelectString, line!.currentState == JLState.Blue ? OsmerSelectInformation.Nothing : new(OsmerSelectType.ACULine, CellText.Of(line.lineNum)));

    private void ChoosePoint(string sphere)
    {
        if (Lines.GetACUPointInfo(sphere) is not null) acuModelView.Picks.Make(SelectString, new(OsmerSelectType.ACUPointFoucs, sphere));
    }
}
