namespace Osmer.Ui;

/// <summary>Knows what lies open over what: which panel has the keys, and what Escape closes.</summary>
public sealed class UiLayers
{
    private readonly UiSystem ui;

    internal UiLayers(UiSystem ui) => this.ui = ui;

    /// <summary>The topmost modal component, or none.</summary>
    public UiComponent? Modal => Reachable(ui.Root).OfType<UiComponent>().LastOrDefault(component => component.IsModal);

    /// <summary>What keys can get at: the topmost modal component and all that is drawn after it, else everything.</summary>
    internal IEnumerable<UiObject> InReach
    {
        get
        {
            var modal = Modal;
            return Reachable(ui.Root).SkipWhile(node => modal is not null && node != modal);
        }
    }

    /// <summary>Whether nothing modal keeps the keys from it.</summary>
    public bool Reaches(UiObject node) => Modal is null || InReach.Contains(node);

    /// <summary>Clicks the nearest button of this name: in the component, or beside it.</summary>
    internal static void Click(UiComponent from, string name)
    {
        for (var node = from; node is not null; node = node.Parent)
        {
            if (node.Descendants().OfType<UiButton>().FirstOrDefault(button => button.Name == name && button.IsShown) is not { } found) continue;
            found.Click();
            return;
        }
    }

    /// <summary>Closes what was opened last; false when nothing is open.</summary>
    internal bool CloseLast()
    {
        // Of those that came together, the upper one.
        var last = InReach.OfType<UiComponent>().Where(component => component.Escape is not null).Reverse().MaxBy(OpenedAt);
        last?.Escape!();
        return last is not null;
    }

    private static long OpenedAt(UiObject node) => Math.Max(node.ShownAt, node.Parent is { } parent ? OpenedAt(parent) : 0);

    /// <summary>All that is shown and takes input, from the lowest to the topmost.</summary>
    private static IEnumerable<UiObject> Reachable(UiComponent parent)
    {
        foreach (var child in parent.InDrawingOrder)
        {
            if (child is not { Visible: true, Touchable: true, Enabled: true }) continue;
            yield return child;
            if (child is not UiComponent component) continue;
            foreach (var below in Reachable(component)) yield return below;
        }
    }
}
