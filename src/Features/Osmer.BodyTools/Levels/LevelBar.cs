/*
 * Turns a list of captions into pooled buttons, and a tap hands the button's level to the caller's
 * callback. CareatList rebuilds the whole row and selects nothing itself, so Mark has to follow
 * it. In the horizontal layout a late frame callback keeps the row within the free width until
 * Dispose.
 */
using Osmer.Ui;

namespace Osmer.BodyTools;

/// <summary>The row of level buttons, the outermost first. Without levels nothing of it is seen.</summary>
internal sealed class LevelBar : IDisposable
{
    private const string FirstIcon = "models";
    private const string NextIcon = "right";

    private readonly UiComponent bar;
    private readonly UiList glist;
    private readonly string itemAddress;
    private readonly List<UiButton> LevelButtonList = [];

    public LevelBar(UiComponent panel, bool isHorizontal)
    {
        bar = panel.Require<UiComponent>("bar");
        glist = bar.Require<UiList>("n1");
        itemAddress = isHorizontal ? "ui://cwa33lx4u3rqc" : "ui://cwa33lx4gh9i6";
        if (isHorizontal) Tick.AddFrameLateInvoke(KeepBetweenPanels);
    }

    /// <summary>Makes the buttons; levels are counted from the structure upwards.</summary>
    public void CareatList(IReadOnlyList<string> captions, Action<int> tapped)
    {
        glist.RemoveChildrenToPool();
        LevelButtonList.Clear();
        foreach (var (level, caption) in captions.Index().Reverse())
        {
            var item = (UiComponent)glist.AddItemFromPool(itemAddress);
            item.Require<UiLoader>("icon").Url = LevelButtonList.Count == 0 ? FirstIcon : NextIcon;
            var button = item.Require<UiButton>("level");
            button.Title = caption;
            // The callback gets the level, not the position on screen: three captions are added as
            // levels 2, 1, 0 from left to right.
            button.OnClick.Set(() => tapped(level));
            // Inserting at the front undoes the reversal, so a button's index here equals its
            // level, which Mark relies on.
            LevelButtonList.Insert(0, button);
        }
        bar.Visible = captions.Count > 0;
        // Scrolls to the far end, where the structure itself stands.
        glist.Scroller!.PercentAcross = 1;
    }

    public void Mark(int level)
    {
        foreach (var (place, button) in LevelButtonList.Index()) button.Selected = place == level;
    }

    public void Dispose() => Tick.RemoveFrameLateInvoke(KeepBetweenPanels);

    private void KeepBetweenPanels()
    {
        if (!bar.IsShown || bar.Ui is not { } ui) return;
        var (left, right) = ui.Room.Row;
        bar.X = left;
        glist.MostSize = glist.MostSize with { X = Math.Max(0, right - left - bar.Padding.Left) };
    }
}
