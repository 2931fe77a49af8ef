using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Desktop.Scripts;

/// <summary>Finds the buttons that can be pressed now, each with a name by which a script does it.</summary>
internal sealed class ButtonsInSight(UiSystem ui)
{
    /// <summary>The entries of a list are much alike.</summary>
    private const int EntriesOfList = 3;

    /// <returns>Where each stands in its panel, which tells the same one in another view, and its name.</returns>
    public List<(string Place, string Name)> Find()
    {
        ui.Update();
        // Looking for names moves the lists.
        var positions = ui.Pages.Parent!.Descendants().OfType<UiComponent>().Select(node => node.Scroller).OfType<Scroller>().ToDictionary(scroller => scroller, scroller => scroller.Position);
        List<(string Place, string Name)> found = [.. FindMoving()];
        foreach (var (scroller, position) in positions) scroller.Position = position;
        return found;
    }

    private IEnumerable<(string Place, string Name)> FindMoving()
    {
        var listed = new Dictionary<UiObject, int>();
        foreach (var button in ui.Pages.Parent!.Descendants().OfType<UiButton>().Where(IsInSight).ToList())
        {
            var list = WithAbove(button).Skip(1).OfType<UiComponent>().FirstOrDefault(above => above.Scroller is not null);
            if (list is not null && (listed[list] = listed.GetValueOrDefault(list) + 1) > EntriesOfList) continue;
            List<string> path = [.. WithAbove(button).TakeWhile(above => above != FrontView.OwnScene?.UiManager.UIPageRoot).Select(above => above.Name)];
            if (NameOf(button, path) is { } name) yield return ($"{string.Join('/', path)} {button.Title}", name);
        }
    }

    /// <summary>The shortest that means no other.</summary>
    private string? NameOf(UiButton button, List<string> path)
    {
        var point = button.ToRoot(button.Size / 2f) * ui.Scale;
        IEnumerable<string> names = [path[0], button.Title, .. Enumerable.Range(2, path.Count - 1).Select(count => string.Join('/', path.Take(count).Reverse()))];
        return names.FirstOrDefault(name => name.Length > 0 && ui.FindPointOf(name) == point);
    }

    private bool IsInSight(UiObject node) =>
        node.IsShown && WithAbove(node).All(above => above.Enabled) && ui.Pointers.TargetAt(node.ToRoot(node.Size / 2f) * ui.Scale) is { } target && WithAbove(target).Contains(node);

    private static IEnumerable<UiObject> WithAbove(UiObject node)
    {
        for (var at = node; at is not null; at = at.Parent) yield return at;
    }
}
