using System.Numerics;
using Osmer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>What stands around every page of the host: its title, the ways out, and the buttons of the pages.</summary>
internal sealed class HostFrame
{
    /// <summary>For what stays beside the body.</summary>
    public const int HandleOrder = PanelCanvas.AlertOrder - 1;

    private const string Package = "host";

    /// <summary>Over the loading cover, which stays while no view is open, and under the toasts.</summary>
    private const int Order = PanelCanvas.LoadingCoverOrder + 1;

    private const float HandleMargin = 20;

    private readonly UiSystem ui;
    private readonly UiComponent root;

    public HostFrame(UiSystem ui, Action close, Action back, Action home)
    {
        this.ui = ui;
        root = Put(ui, "Screens", Order);
        root.Require<UiButton>("close").OnClick.Add(close);
        root.Require<UiButton>("back").OnClick.Add(back);
        root.Require<UiButton>("home").OnClick.Add(home);
        var beside = root.Require<UiComponent>("beside");
        beside.OnClick.Add(close);
        ui.Room.Gap = beside;
        root.Escape = () =>
        {
            if (!IsAlone) close();
        };
        UiMotion.Enter(root, Way);
    }

    /// <summary>No view is open: the screens fill the window, and there is nothing to go back to.</summary>
    public bool IsAlone
    {
        get => root.GetController("Alone")!.SelectedIndex == 1;
        set => root.GetController("Alone")!.SelectedIndex = value ? 1 : 0;
    }

    /// <summary>What stands in the fields of the page, in their order.</summary>
    public string[] Typed
    {
        get => [.. Fields.Select(input => input.Text)];
        set
        {
            foreach (var (input, text) in Fields.Zip(value))
                if (input.Text != text) input.Text = text;
        }
    }

    /// <summary>How far the page is scrolled.</summary>
    public Vector2 Scrolled
    {
        get => Scroller?.Position ?? default;
        set => Scroller?.Position = value;
    }

    public bool IsTouchable { set => root.Touchable = value; }

    private IEnumerable<UiInput> Fields => root.Require<UiComponent>("page").Descendants().OfType<UiInput>();

    private Scroller? Scroller => root.Require<UiComponent>("page").Children.OfType<UiComponent>().FirstOrDefault()?.Scroller;

    private Vector2 Way => ui.IsPortrait ? UiMotion.FromBelow : UiMotion.FromRight;

    /// <summary>The button that opens the screens.</summary>
    public static UiComponent AddHandle(UiSystem ui) => Put(ui, "Handle", HandleOrder);

    /// <summary>Keeps it off whatever the viewer has there: in a wide window low, upright above, where no sheet comes. Dialogs have the screen for themselves.</summary>
    public static void PlaceHandle(UiSystem ui, UiComponent handle)
    {
        handle.Visible = ui.Layers.Modal is null;
        if (handle.Visible) handle.Position = ui.Panels.Root.FromRoot(ui.Room.FindBareGround(handle.Size, HandleMargin, ui.IsPortrait, handle));
    }

    /// <summary>Makes something of the host's from its file and lays it over the viewer's panels.</summary>
    public static UiComponent Put(UiSystem ui, string item, int order)
    {
        var made = ui.Packages.Create(Package, item);
        made.SortingOrder = order;
        ui.Panels.Root.AddChild(made);
        return made;
    }

    public void List(IEnumerable<HostPageEntry> pages, HostPageEntry chosen, Action<HostPageEntry> choose)
    {
        var list = root.Require<UiList>("pages");
        HostPageEntry[] listed = [.. pages];
        list.ItemRenderer = (index, item) =>
        {
            var (button, page) = ((UiButton)item, listed[index]);
            (button.Name, button.Title, button.Icon, button.Selected) = (page.Item, TitleOf(page with { English = page.ShortEnglish ?? page.English }), page.Icon, page == chosen);
            button.OnClick.Set(() => choose(page));
        };
        list.ItemCount = listed.Length;
        list.RefreshItems();
        if (Array.IndexOf(listed, chosen) is >= 0 and var place) list.ScrollToItem(place);
    }

    /// <summary>Makes a page from its file, in place of the one before.</summary>
    public UiComponent Show(HostPageEntry page)
    {
        root.Require<UiText>("heading").Text = TitleOf(page);
        var holder = root.Require<UiComponent>("page");
        holder.RemoveChildren(dispose: true);
        var made = ui.Packages.Create(Package, page.Item);
        made.Name = page.Item + "Page";
        made.Stretch();
        holder.AddChild(made);
        return made;
    }

    /// <summary>Goes at once, for another one that takes its place.</summary>
    public void GiveWay()
    {
        ui.Room.Gap = null;
        root.Dispose();
    }

    public void Leave()
    {
        ui.Room.Gap = null;
        UiMotion.Leave(root, Way, root.Dispose);
    }

    private string TitleOf(HostPageEntry page) => ui.Packages.Branch == "en" ? page.English : page.Chinese;
}
