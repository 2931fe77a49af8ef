/*
 * Fills the point menu of KWTMCtrl with the points of the current view and keeps the list and the
 * model in step. ShowPanel loads the rows, builds the panel and hooks the handlers; HidePanel
 * takes them out again. A clicked row goes through Choose to the module, while a point picked on
 * the model or by search comes back through Follow and ends in the same Choose. The heading stands
 * for the line itself, and choosing it and choosing a point exclude each other.
 */
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>Gives a view of one line or region that has no scene the list of its points, and lets that drive <see cref="KWTMCtrl"/>.</summary>
public sealed class ACUQiuMenuListController : BaseController
{
    private const string LineViews = "AA0100";

    /// <summary>
    /// Null while no list is shown; HidePanel relies on this to unhook only what ShowPanel has
    /// hooked.
    /// </summary>
    private UiComponent? panel;
    private UiButton TitleMenu = null!;
    private UiList list = null!;

    public static ACUQiuMenuListController Instance => ViewerContext.Current.Shared<ACUQiuMenuListController>();

    public List<ACUQiuMenuListDefined.acu_submodel> submodelList { get; private set; } = [];

    public acu_group? group { get; private set; }

    private static KWTMCtrl Module => KWTMCtrl.instance;

    public static bool IsRegion(string number) => number.Contains("ACUBW") || number.Contains("ACUTDX");

    /// <summary>The view of this number has such a list.</summary>
    public static bool Serves(string number) => IsRegion(number) || number.Contains(LineViews);

    public override string GetSceneType() => ACUData.Type;

    public override void ShowPanel()
    {
        // Takes down a list that is still open, so that the handlers below aren't hooked a second
        // time.
        HidePanel();
        if (Module.KWTMUI is not { } menus) return;
        SystemManager.SetSingleHomeBackEvent(HidePanel, true);
        // Must come before RefreshUI, which reads group and submodelList.
        GetSubModelList();
        panel = UIManager.Ui.Packages.Create(AcuListFunction.Package, nameof(ACUQiuMenuListPanel) + (UIManager.IsHorizontal ? "H" : "V"));
        menus.PointMenu.AddChild(panel);
        RefreshUI(panel);
        Module.ClearCurrentQiuModel();
        // For the pens it steps aside with the module's other menus.
        (Module.PilinjiegouEvent, Module.ClickAcuModelEvent, Module.SearchEvent) = (StepAside, Follow, Follow);
        UIFunction.instance?.HideShowUIAction += StepAside;
    }

    public override void HidePanel()
    {
        // Without a panel the slots of the module aren't ours to clear.
        if (panel is null) return;
        panel.Dispose();
        panel = null;
        SystemManager.SetSingleHomeBackEvent(HidePanel, false);
        (Module.PilinjiegouEvent, Module.ClickAcuModelEvent, Module.SearchEvent) = (null, null, null);
        UIFunction.instance?.HideShowUIAction -= StepAside;
    }

    /// <summary>The points of a region have no line that would show them.</summary>
    public void GetSubModelList()
    {
        var (number, rows) = (KWTMCtrl.ViewNumber, ACUQiuMenuListDefined.Instance);
        group = rows.GetGroupName(number);
        submodelList = IsRegion(number) ? rows.GetAcuSubmodelBygroup_no(number) : rows.GetAcuSubmodelByJL(number);
        if (IsRegion(number)) Module.ShowAcuList(submodelList.Select(row => row.qiu));
    }

    public void SetPanelShowOrHide(bool isShow) => panel?.Visible = isShow;

    private void StepAside(bool isAway) => SetPanelShowOrHide(!isAway);

    private void RefreshUI(UiComponent root)
    {
        root.Stretch();
        root.GetController("Switch")?.SelectedIndex = (int)AcuAnatomyState.HIDE;
        var parts = new PanelParts(root);
        (TitleMenu, list) = (parts.Require<UiButton>("TitleBtn"), parts.Require<UiList>("list"));
        // A line gets a button that can be toggled, a region a plain heading, and a view without a
        // group neither.
        var (heading, isRegion) = (parts.Require<UiComponent>("TitleBtn2"), IsRegion(KWTMCtrl.ViewNumber));
        (TitleMenu.Visible, heading.Visible) = (group is not null && !isRegion, group is not null && isRegion);
        heading.Require<UiText>("title").Text = TitleMenu.Title = group?.label_a ?? "";
        (TitleMenu.Selected, TitleMenu.Icon) = (true, "part-shown");
        TitleMenu.OnClick.Add(ToggleLine);
        // Row i is entry i of submodelList, for drawing as for clicks, so the two must stay in
        // step.
        list.ItemRenderer = (i, item) => PointRows.Fill(item, submodelList[i].qiu, submodelList[i].acu_name);
        list.ItemCount = submodelList.Count;
        list.OnClickItem.Add(click => Choose(click.Index));
    }

    private void ToggleLine()
    {
        // Without a group or a numeric id it returns before the toggle, so the button keeps its
        // state. The id counts from 1: "3" reaches index 2 of the line set.
        if (!int.TryParse(group?.id, out var line)) return;
        TitleMenu.Selected = !TitleMenu.Selected;
        if (TitleMenu.Selected) list.ClearSelection();
        Module.SetJlChooseOrUnChoose(line, group.neibuxunxun, TitleMenu.Selected);
    }

    private void Choose(int index)
    {
        (TitleMenu.Selected, list.SelectedIndex) = (false, index);
        list.ScrollToItem(index);
        Module.ShowQiuModelByName(submodelList[index].qiu);
    }

    private void Follow(Entity picked)
    {
        // A plate is matched by mingpai and anything else by its sphere; the first match wins, and
        // without one the choice stays as it was.
        var index = submodelList.FindIndex(row => picked.Name == (picked.Tag == ACUData.PlateTag ? row.mingpai : row.qiu));
        if (index >= 0) Choose(index);
        else osmer_log.error_log($"not found qiu or ACUQiuMenuListController.Instance.submodelList count is 0 : {picked}");
    }
}
