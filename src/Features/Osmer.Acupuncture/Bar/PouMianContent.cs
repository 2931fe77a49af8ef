using Osmer.Ui;
using Osmer.Viewer.Relations;

namespace Osmer.Acupuncture;

/// <summary>The section through an acupoint, with the list of its structures; the picked one is laid over the picture.</summary>
public sealed class PouMianContent
{
    private readonly UiComponent place, frame, side, listView;
    private readonly SectionImage BasicImg, SplitImg;
    private readonly Action<string, string> CallBack;
    private readonly Action leave, unpicked;
    private bool isAlone;

    /// <summary>The structure that the tour shows next.</summary>
    private int indexValue;

    /// <param name="parts">The objects of the bar.</param>
    /// <param name="picked">Hears the key and the name of a picked structure.</param>
    /// <param name="unpicked">None is picked any more.</param>
    /// <param name="back">What the back button does; in portrait the bar has it.</param>
    internal PouMianContent(PanelParts parts, Action<string, string> picked, Action unpicked, Action back)
    {
        // Panels lie above all pages. The picture stands lowest among the pages, so that the tools and the pen's panel stay in reach.
        UIManager.Ui.Pages.AddChildAt(frame = parts.Require<UiComponent>("SectionFrame"), 0);
        (place, side, listView) = (parts.Require<UiComponent>("SectionPicture"), parts.Require<UiComponent>("SectionList"), parts.Require<UiComponent>("listView"));
        (BasicImg, SplitImg) = (new(parts.Require<UiImage>(nameof(BasicImg))), new(parts.Require<UiImage>(nameof(SplitImg))));
        Zoom = new PictureZoom(frame, parts.Require<UiComponent>("Zoomed"));
        (CallBack, this.unpicked, leave) = (picked, unpicked, back);
        parts.Find<UiButton>("BackBtn")?.OnClick.Add(back);
        TakeEscape(true);
    }

    public bool active => place.Visible;

    /// <summary>Its number.</summary>
    internal string Section { get; private set; } = "";

    /// <summary>The key of the picked structure.</summary>
    internal string? Structure { get; private set; }

    /// <summary>A picture of it is still coming.</summary>
    internal bool IsLoading => BasicImg.IsLoading || SplitImg.IsLoading;

    /// <summary>Where the picture stands on the screen, also beyond its frame; none before it has come.</summary>
    internal Rect? OnScreen => BasicImg.OnScreen;

    internal PictureZoom Zoom { get; }

    public void initData(string number)
    {
        close();
        (Section, Structure) = (number, null);
        Zoom.Reset();
        (place.Visible, side.Visible) = (true, true);
        listView.RemoveChildren(dispose: true);
        foreach (var row in new ResRelationDaoImpl().getFaultRGBList(number))
        {
            var entry = UIManager.Ui.Packages.Create<UiButton>(KWTMBottomBar.Package, "SectionRow");
            (entry.Name, entry.Title) = (row.PlainText("rgb_key"), row.PlainText("name"));
            entry.OnClick.Add(() => ClickItem(entry.Name, entry.Title));
            listView.AddChild(entry);
        }
        listView.Scroller!.Position = default;
        BasicImg.Load(number);
        if (isAlone) Fill();
    }

    public void ClickItem(string rgbKey, string name)
    {
        foreach (var entry in listView.Children.OfType<UiButton>()) entry.Selected = entry.Name == rgbKey;
        Structure = rgbKey;
        SplitImg.Load(rgbKey);
        CallBack(rgbKey, name);
        // Picked by the window's turn it may lie further down the list.
        if (listView.GetChild(rgbKey) is { } picked) listView.Scroller!.Show(picked);
    }

    /// <summary>Picks a structure by its key, or none.</summary>
    public void Pick(string? rgbKey)
    {
        if (rgbKey is null) Unpick();
        else ClickItem(rgbKey, NameOf(rgbKey) ?? "");
    }

    private void Unpick()
    {
        foreach (var entry in listView.Children.OfType<UiButton>()) entry.Selected = false;
        Structure = null;
        SplitImg.Clear();
        unpicked();
    }

    /// <summary>Shows the next structure of the section, and after the last one the first. A tour through a section adds it to the ticks of each second.</summary>
    public void RegistCallMenuList()
    {
        if (!active || listView.Children.OfType<UiButton>().ToList() is not { Count: > 0 } list) return;
        EngineLog.Write("cycle call menu list");
        var entry = list[indexValue %= list.Count];
        indexValue++;
        ClickItem(entry.Name, entry.Title);
    }

    /// <summary>Ends such a tour.</summary>
    public void Cancel2Invoke() => Tick.RemoveSecondsInvoke(RegistCallMenuList);

    public void close()
    {
        (place.Visible, frame.Visible, side.Visible) = (false, false, false);
        BasicImg.Clear();
        SplitImg.Clear();
    }

    internal string? NameOf(string rgbKey) => listView.GetChild<UiButton>(rgbKey)?.Title;

    /// <summary>The tables now have the names in another language.</summary>
    internal void ReadAgain()
    {
        if (!active) return;
        foreach (var row in new ResRelationDaoImpl().getFaultRGBList(Section)) listView.GetChild<UiButton>(row.PlainText("rgb_key"))?.Title = row.PlainText("name");
    }

    /// <summary>While the pen is on, a drag draws and leaves the picture where it is.</summary>
    internal void SetPen(bool isOn) => frame.Touchable = !isOn;

    internal void ShowList(bool isShown) => side.Visible = isShown;

    internal void Follow(InputState input)
    {
        frame.Visible = active;
        if (!active) return;
        (frame.Position, frame.Size) = (frame.Parent!.FromRoot(place.ToRoot(default)), place.Size);
        Zoom.Follow(input);
    }

    /// <summary>For a bar that is switched off; the picture comes back with its next frame.</summary>
    internal void HidePicture() => frame.Visible = isAlone && active;

    /// <summary>Leaves the picture on the screen while the bar is away, and gives it the whole window.</summary>
    internal void StandAlone(bool alone)
    {
        isAlone = alone;
        // Then the key belongs to what plays.
        TakeEscape(!alone);
        if (isAlone) Fill();
    }

    private void TakeEscape(bool isTaken)
    {
        place.Escape = BasicImg.Escape = isTaken ? leave : null;
        SplitImg.Escape = isTaken ? Unpick : null;
    }

    private void Fill() => (frame.Visible, frame.Position, frame.Size) = (active, default, frame.Parent!.Size);

    internal void End()
    {
        Cancel2Invoke();
        close();
        frame.Dispose();
    }
}
