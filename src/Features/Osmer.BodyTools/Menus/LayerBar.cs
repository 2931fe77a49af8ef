/*
 * Builds the row or column of system buttons and fits it into the room that other panels leave.
 * Callers add items, then call ShowEnds, and set the callbacks on the returned LayerItem objects.
 * Changes to the content only clear fittedTo; the late frame callback Follow then measures again
 * and moves the stepper along with its item. Dispose has to be called to end the frame callback
 * and the language listener.
 */
using System.Numerics;
using Osmer.Ui;

namespace Osmer.BodyTools;

/// <summary>The bar of body systems as it is seen, in scenes and in the views without one. It keeps clear of the other panels.</summary>
public sealed class LayerBar : IDisposable
{
    public const string Package = "3DRightMenu";

    private const string SubBtnURL_H = "ui://dqm3yvpyu1c8e";
    private const string SubBtnURL_V = "ui://dqm3yvpyhdri1";
    private const float Clearance = 24;

    private readonly UiComponent panel;
    private readonly UiList RightList;
    private readonly LayerStepper stepper;
    private readonly bool isHorizontal;
    private readonly List<LayerItem> items = [];
    /// <summary>
    /// The room and window of the last fit. Null never equals a measured pair, so it forces a new
    /// fit.
    /// </summary>
    private (Rect Room, Vector2 Window)? fittedTo;

    public LayerBar(UiComponent panel, bool isHorizontal)
    {
        (this.panel, this.isHorizontal) = (panel, isHorizontal);
        Content = panel.Require<UiComponent>("content");
        RightList = Content.Require<UiList>("n0");
        stepper = new LayerStepper(panel.Require<UiComponent>("n7"), isHorizontal);
        Tick.AddFrameLateInvoke(Follow);
        MultiLanguageSystem.Instance.AddUpdateListener(FitAgain);
    }

    public event Action? ScrolledAway { add => stepper.ScrolledAway += value; remove => stepper.ScrolledAway -= value; }

    public UiComponent Content { get; }

    /// <summary>Only the landscape layout has it here.</summary>
    public UiObject? Home => panel.GetChild("firstPage");

    public LayerItem? OpenItem => stepper.Item;

    public static string ComponentName(bool isHorizontal) => isHorizontal ? "3DRightMenu_H" : "3DRightMenu_V";

    public LayerItem Add(int id, string title, string icon)
    {
        var button = (UiButton)RightList.AddItemFromPool(isHorizontal ? SubBtnURL_H : SubBtnURL_V);
        (button.Name, button.Data, button.Title, button.Icon) = ($"system{id}", id, title, icon);
        var item = new LayerItem(button);
        button.OnClick.Set(() => item.Clicked?.Invoke());
        items.Add(item);
        FitAgain();
        return item;
    }

    /// <summary>Says what stands beside the items; a bar without anything is not seen.</summary>
    public void ShowEnds(bool hasHome, bool hasTree)
    {
        Home?.Visible = hasHome;
        Content.Require<UiObject>("tree").Visible = hasTree;
        Content.Visible = items.Count > 0 || hasTree;
        FitAgain();
    }

    public void Open(LayerItem item)
    {
        // The item is scrolled into view first, because the stepper closes itself when the middle
        // of its item lies outside the list.
        RightList.Scroller?.Show(item.Button);
        stepper.Open(item);
    }

    public void Close() => stepper.Close();

    public void Dispose()
    {
        Tick.RemoveFrameLateInvoke(Follow);
        MultiLanguageSystem.Instance.RemoveUpdateListener(FitAgain);
    }

    /// <summary>
    /// Only marks the fit as stale. Measuring waits for Follow, so titles that other language
    /// listeners change after this call are still taken into account.
    /// </summary>
    private void FitAgain() => fittedTo = null;

    private void Follow()
    {
        if (!panel.IsShown || panel.Ui is not { } ui) return;
        var room = ui.Room.Docked;
        var window = ui.Size with { X = ui.Room.OpenWidth };
        if ((room, window) != fittedTo)
        {
            fittedTo = (room, window);
            if (isHorizontal) FitRow(ui.Room);
            else FitColumn(room.Top);
        }
        // Runs in each frame the panel is shown, even without a new fit, since the list may have
        // scrolled; it comes after the fit so that it uses the new positions.
        stepper.Follow();
    }

    /// <summary>Centred on the window as far as the side panels allow. Short of room the captions go first, then the items scroll.</summary>
    private void FitRow(FreeRoom room)
    {
        var (left, right) = room.Row;
        // Lifts the earlier limit so that the content is measured at its natural width, with
        // captions.
        RightList.MostSize = new Vector2(float.PositiveInfinity);
        ShowCaptions(true);
        if (Content.Width > right - left) ShowCaptions(false);
        // The list gets what the rest of the content leaves: with 800 of room and content of 1000,
        // of which the list takes 900, the limit is 800 - 100 = 700.
        RightList.MostSize = RightList.MostSize with { X = Math.Max(0, right - left - (Content.Width - RightList.Width)) };
        Content.X = room.CentreRow(Content.Width);
    }

    /// <summary>
    /// The end is in root coordinates, so it is converted to the panel's before the content's own
    /// offset is taken off.
    /// </summary>
    private void FitColumn(float end)
    {
        var room = panel.FromRoot(new Vector2(0, end - Clearance)).Y - Content.Y;
        RightList.MostSize = RightList.MostSize with { Y = Math.Max(0, room - (Content.Height - RightList.Height)) };
    }

    private void ShowCaptions(bool areShown)
    {
        var page = areShown ? 0 : 1;
        Content.RequireController("Room").SelectedIndex = page;
        foreach (var item in items)
        {
            item.Button.RequireController("Room").SelectedIndex = page;
            // The title moves to the tip while the caption is hidden.
            item.Button.Tip = areShown ? "" : item.Button.Title;
        }
    }
}
