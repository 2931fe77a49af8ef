/*
 * Shows the text of a menu item in the bar's text pane. The constructor takes the named parts from
 * the panel and makes the close button hide the pane before it calls the owner back, so the owner
 * finds it inactive.
 */
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>The pane in which the bar shows a text.</summary>
public sealed class TextContent
{
    /// <summary>The keys inside an acupoint's introduction, from "meridian" to "properties".</summary>
    private const int FirstKeyText = 70, KeyCount = 5;

    private readonly UiComponent pane, scrolled;
    private readonly UiText heading, content;

    internal TextContent(PanelParts parts, Action closed)
    {
        (pane, scrolled) = (parts.Require<UiComponent>("textContent"), parts.Require<UiComponent>("TextScroll"));
        (heading, content) = (parts.Require<UiText>("Heading"), parts.Require<UiText>("Content"));
        parts.Require<UiButton>("CloseBtn").OnClick.Add(() =>
        {
            close();
            closed();
        });
    }

    public bool active => pane.Visible;

    public string Text => content.Text;

    public void initData(KWTMMenuItem item)
    {
        heading.Text = item.data.Key;
        content.Text = string.Join('\n', item.Row.PlainText("content").TrimEnd().Split('\n').Select(WithMutedKey));
        scrolled.Scroller!.Position = default;
        pane.Visible = item.isChoosed;
    }

    public void close() => pane.Visible = false;

    /// <summary>
    /// Tries texts 70 to 74 in turn, in the present language, and wraps the first that begins the
    /// line: with the key "Site", "Site: wrist" becomes "[muted]Site[-]: wrist". An empty text must
    /// be passed over, for every line starts with it.
    /// </summary>
    private static string WithMutedKey(string line) =>
        Enumerable.Range(FirstKeyText, KeyCount)
            .Select(MultiLanguageSystem.Instance.GetTxtContent)
            .FirstOrDefault(key => key.Length > 0 && line.StartsWith(key, StringComparison.Ordinal)) is { } found
            ? $"[muted]{found}[-]{line[found.Length..]}"
            : line;
}
