using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>What the browser shows below its tabs, made anew whenever a tab is chosen.</summary>
internal abstract class BrowserTab(UiComponent screen, string item) : BrowserRow(screen.Require<UiComponent>("ModelPanel"), item)
{
    protected static RightMainController Browser => RightMainController.Instance;

    /// <summary>The whole browser.</summary>
    protected UiComponent Screen { get; } = screen;

    protected UiComponent Content => Part<UiComponent>("Content");

    /// <summary>Takes all rows away, and with them the pictures that they wait for.</summary>
    protected void ClearRows()
    {
        Content.RemoveChildren(dispose: true);
        Content.Scroller!.Position = default;
    }
}
