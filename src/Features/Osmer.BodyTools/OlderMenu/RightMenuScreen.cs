/*
 * Mirrors the menu's items in a drawn bar. Each rebuild of the menu drops the bar and starts or
 * stops Follow, which runs late in the frame, makes the bar when needed and copies the items'
 * state into it. Clicks change only the items, through the menu's controls, and the next Follow
 * shows the result.
 */
using Osmer.Ui;

namespace Osmer.BodyTools;

/// <summary>Draws the menu of the views without a scene as the same bar that scenes have. It is seen together with the main toolbar.</summary>
internal sealed class RightMenuScreen
{
    private readonly RightMenuControll menu;
    private readonly List<(RightMenuUIAnimation Item, LayerItem Drawn)> items = [];
    private UiComponent? panel;
    private LayerBar? bar;
    private (bool IsHorizontal, Language Language) madeFor;
    private bool isOpen = true;

    public RightMenuScreen(RightMenuControll menu)
    {
        this.menu = menu;
        menu.Rebuilt += BeginAnew;
    }

    private static (bool, Language) Wanted => (UIManager.IsHorizontal, MultiLanguageSystem.Instance.CurrentLanguage);

    /// <summary>The toolbar's button puts the bar away, and brings it back.</summary>
    public void Toggle()
    {
        isOpen = !isOpen;
        // Otherwise an item left open would be open again when the bar comes back.
        menu.RightMenuUIcontroll_.CloseALLRightMenuChildren();
    }

    private void BeginAnew()
    {
        Drop();
        isOpen = true;
        // InitNewRightMenu raises Rebuilt twice, first with no items, so Follow is removed before
        // it is added again.
        if (menu.Items.Any()) Tick.AddFrameLateInvoke(Follow);
        else Tick.RemoveFrameLateInvoke(Follow);
    }

    private void Follow()
    {
        if (UIFunction.instance is not { } toolbar) return;
        // A turned screen or another language needs a new bar, since layout and names are chosen
        // in Make.
        if (panel is not { IsDisposed: false } || madeFor != Wanted) Make();
        panel!.Visible = isOpen && !toolbar.isMan && toolbar.canvas_main.ActiveInHierarchy;
        toolbar.Canvas.rightMenuButton.Get<PanelButton>()!.Drawn.Selected = isOpen;
        LayerItem? open = null;
        foreach (var (item, drawn) in items)
        {
            // The skeleton's level can exceed its layers: painted level 3 gives ring 3 of 1, with
            // plus closed and minus open.
            drawn.Show(item.Ring.Level, item.Ring.Layers, item.CanRaise, item.CanLower);
            drawn.Button.Enabled = item.IsUsable;
            if (item is { isShowAddBtn: true, IsUsable: true }) open = drawn;
        }

        // Opens only on a change, not in every frame.
        if (open is null) bar!.Close();
        else if (open != bar!.OpenItem) bar.Open(open);
    }

    private void Make()
    {
        Drop();
        madeFor = Wanted;
        panel = UIManager.Ui.Packages.Create(LayerBar.Package, LayerBar.ComponentName(madeFor.IsHorizontal));
        panel.Stretch();
        UIManager.Ui.Pages.AddChild(panel);
        bar = new LayerBar(panel, madeFor.IsHorizontal);
        var controls = menu.RightMenuUIcontroll_;
        // The items must close too, or the next Follow would open the bar's item again.
        bar.ScrolledAway += controls.CloseALLRightMenuChildren;
        foreach (var item in menu.Items)
        {
            var id = item.RightMenuData_.iconIndex;
            var info = OsmerRightMenuDefined.GetInstance().GetMenuInfo(id);
            var drawn = bar.Add(id, info?.RmName ?? "", info?.NormalImgUrl ?? "");
            drawn.Clicked = () => controls.ClickControllBtn(item);
            drawn.Stepped = by => (by > 0 ? controls.ClickAddBtn : (Action<RightMenuUIAnimation>)controls.ClickReduceBtn)(item);
            items.Add((item, drawn));
        }
        bar.ShowEnds(hasHome: false, hasTree: false);
    }

    private void Drop()
    {
        bar?.Dispose();
        panel?.Dispose();
        (bar, panel) = (null, null);
        // Make appends, so old entries would otherwise stay beside the new ones.
        items.Clear();
    }
}
