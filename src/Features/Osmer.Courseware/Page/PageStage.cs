using System.Numerics;
using Osmer.Ui;

namespace Osmer.Courseware;

/// <summary>Holds the controls that elements lay on their page: above its pictures, below the menus.</summary>
public sealed class PageStage(UiComponent panel)
{
    private readonly UiComponent page = panel.Require<UiComponent>("Page");
    private readonly UiText turnHint = panel.Require<UiText>("TurnHint");

    public bool IsShown => panel.Visible;

    public UiComponent Films { get; } = panel.Require<UiComponent>("Films");

    public UiComponent VqaTopCanvas { get; } = panel.Require<UiComponent>("VqaTopCanvas");

    /// <summary>At the page's lower edge, one above the other.</summary>
    public UiComponent SoundBars => page.Require<UiComponent>("SoundBars");

    public static T Create<T>(UiComponent parent, string template) where T : UiObject => (T)parent.AddChild(UIManager.Ui.Packages.Create("Courseware", template));

    /// <summary>Lays a control over pixels of the screen, counted from the bottom left.</summary>
    /// <param name="pixelsPerUnit">For one that grows with its page; others are as large as the rest of the interface.</param>
    public static void Place(UiObject control, Rect place, float? pixelsPerUnit = null)
    {
        var ui = UIManager.Ui;
        var unit = pixelsPerUnit ?? ui.Scale;
        (control.Pivot, control.Scale) = (Vector2.Zero, new Vector2(unit / ui.Scale));
        (control.Position, control.Size) = (ui.PageFromScreen(new Vector2(place.X, place.Top)), new Vector2(place.Width, place.Height) / unit);
    }

    /// <summary>Each frame, for the window may change.</summary>
    public void Follow(bool isPageSeen)
    {
        panel.Visible = isPageSeen;
        Place(page, PPTGlobal.PageWindow);
        turnHint.Visible = PPTGlobal.SLIDE_WIDTH < PPTGlobal.SLIDE_Height && !PPTGlobal.scaleisHeight;
    }
}
