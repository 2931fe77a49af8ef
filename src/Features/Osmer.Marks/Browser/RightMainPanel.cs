/*
 * Builds the browser's screen and swaps the tab under its bar. Init decides whether the screen is
 * built anew; InitUI makes it, AddTabs fills the bar, and OnTopMenuChanged, run by InitUI and by
 * clicks, replaces the tab in front. While the panel is enabled, FollowHost compares the view,
 * language and layout with those noted at opening and building, and closes or rebuilds. The name
 * of the tab in front lives in RightMainController, so it survives a rebuild.
 */
using Osmer.Marks;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>The browser on the screen: its tabs, and below them the one that is chosen.</summary>
public sealed class RightMainPanel : BasePanel
{
    private const int Order = 10;

    /// <summary>So many tabs of the library fold; those behind them are grids.</summary>
    private const int TreeTabs = 3;

    private readonly Dictionary<string, UiButton> BarBtnList = [];
    private readonly MarkOpener opener = new();
    private int[] onlyShowMenmNums = [];
    private UiComponent? screen;
    private BrowserTab? shown;
    private (bool IsEnglish, bool IsHorizontal) builtFor;
    private object? openedOver;

    private static RightMainController Browser => RightMainController.Instance;

    private static (bool IsEnglish, bool IsHorizontal) Wanted => (BrowserText.IsEnglish, UIManager.IsHorizontal);

    public override void Init(object? obj, bool isResume)
    {
        (depth, openedOver) = (Order, FrontView.Identity);
        // A fresh opening without places shows all tabs, and the empty name makes InitUI fall back
        // to the first of them. A resumed one keeps both.
        if (!isResume) (onlyShowMenmNums, Browser.curBtnType) = (obj as int[] ?? [], "");

        // Lists of the server may have changed meanwhile; the library stays as it was left.
        if (!isResume || builtFor != Wanted || shown is MarkScrollView) InitUI();
    }

    public override void OnBack()
    {
        Browser.OnBtnBackClick?.Invoke();
        base.OnBack();
    }

    protected override void BaseOnEnable()
    {
        base.BaseOnEnable();
        Tick.AddFrameLateInvoke(FollowHost);
        SystemManager.OnHomeBack += OnClose;
        HostCommands.Current.Coming += MakeWay;
        BookMarkManager.instance.Rows.Changed += FollowPanel;
    }

    /// <summary>
    /// Undoes each subscription of BaseOnEnable; one left over would still call into the closed
    /// panel, and the next opening would add another.
    /// </summary>
    protected override void BaseOnDisable()
    {
        base.BaseOnDisable();
        Tick.RemoveFrameLateInvoke(FollowHost);
        SystemManager.OnHomeBack -= OnClose;
        HostCommands.Current.Coming -= MakeWay;
        BookMarkManager.instance.Rows.Changed -= FollowPanel;
        opener.GiveUp();
        Browser.Marks.GiveUp();
        Browser.Marks.Ticked = null;
    }

    /// <summary>
    /// Throws for a name that is neither of the two kinds nor in the library, so only names from
    /// Browser.Tabs may come here.
    /// </summary>
    private static string CaptionOf(string tab) => tab switch
    {
        MarkKinds.Bookmark => Tell.Text(BrowserText.Bookmarks),
        MarkKinds.Labels => Tell.Text(BrowserText.Marks),
        _ => Browser.Library.First(known => known.fy_name == tab).Caption,
    };

    /// <summary>The host may also ask again for the view below.</summary>
    private void MakeWay(ReactMessage.SceneReactMessage command)
    {
        if (HostCommands.Current.IsSeenOverView(command)) OnClose();
    }

    /// <summary>The host may open another view, turn the device or change the language while the browser is open.</summary>
    private void FollowHost()
    {
        if (!Equals(openedOver, FrontView.Identity)) OnClose();
        else if (builtFor != Wanted) InitUI();
    }

    /// <summary>A bookmark of a view without a scene comes back when the server keeps it after all.</summary>
    private void FollowPanel(veva_bookmark? changed) => (shown as BookmarkScrollView)?.ShowRows();

    private void InitUI()
    {
        screen?.Dispose();
        (screen, builtFor) = (UIManager.Ui.Packages.Create(BrowserRow.Package, "Browser"), Wanted);
        ((UiComponent)Entity.Get<PanelRect>()!.Node).AddChild(screen);
        var home = screen.Descendants().OfType<UiButton>().First(button => button.Name == "HomeBtn");
        home.Title = Tell.Text(Browser.OnBtnBackClick is null ? BrowserText.Back : BrowserText.Home);
        home.OnClick.Add(OnBack);
        AddTabs(screen.Descendants().OfType<UiComponent>().First(part => part.Name == "Bar"));
        // Keeps the tab in front across a rebuild if the bar still has it. With no tab to show,
        // the screen stays without a body.
        if (BarBtnList.Count > 0) OnTopMenuChanged(BarBtnList.ContainsKey(Browser.curBtnType) ? Browser.curBtnType : BarBtnList.Keys.First());
    }

    private void AddTabs(UiComponent bar)
    {
        BarBtnList.Clear();
        // Places count from zero over all tabs: [0, 2] shows the first and the third, and a place
        // beyond the end matches nothing.
        foreach (var tab in Browser.Tabs.Where((_, place) => onlyShowMenmNums.Length == 0 || onlyShowMenmNums.Contains(place)))
        {
            var button = BarBtnList[tab] = UIManager.Ui.Packages.Create<UiButton>(BrowserRow.Package, "Tab");
            (button.Name, button.Title) = (tab, CaptionOf(tab));
            button.OnClick.Add(() =>
            {
                // Only a click on a tab clears this; a rebuild by InitUI goes to OnTopMenuChanged
                // directly and leaves it.
                Browser.Marks.Ticked = null;
                OnTopMenuChanged(tab);
            });
            bar.AddChild(button);
        }
    }

    private void OnTopMenuChanged(string tab)
    {
        Browser.curBtnType = tab;
        foreach (var (name, button) in BarBtnList) button.Selected = name == tab;
        shown?.Node.Dispose();
        Browser.Marks.GiveUp();
        // Counts the place among all tabs rather than those in the bar, so hiding some doesn't
        // turn a grid into a tree: index 2 folds, index 3 is a grid. The reload action looks up
        // the shown tab when it runs, and does nothing once another kind is in front.
        shown = tab switch
        {
            MarkKinds.Bookmark => new BookmarkScrollView(screen!, opener),
            MarkKinds.Labels => new MarkerScrollView(screen!, opener, () => (shown as MarkerScrollView)?.Load()),
            _ when Browser.Tabs.IndexOf(tab) < TreeTabs => new TreeScrollView(screen!),
            _ => new DynamicContentScrollView(screen!),
        };
        (shown as MarkScrollView)?.Load();
    }
}
