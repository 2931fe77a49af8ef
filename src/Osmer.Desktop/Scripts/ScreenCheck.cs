using System.Numerics;
using Osmer.Core.Languages;
using Osmer.Engine;
using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Scripts;

/// <summary>
/// Finds words that nobody can read where they stand (outside the window, under the bars of the device, cut off, broken, beyond their button
/// or frame, or Chinese in English screens), and controls that hang out of their panel or lie over each other. In lists that scroll it asks the
/// words alone, also those that are scrolled away: these only needn't lie in the window.
/// </summary>
internal static class ScreenCheck
{
    /// <summary>In design units; letters don't fill their line.</summary>
    private const float Slack = 6;

    /// <summary>The line under a structure's name is its name in the other language.</summary>
    private const string SecondName = "English";

    public static IEnumerable<string> Find(UiSystem ui)
    {
        ui.Update();
        // Buttons that have a row of their own stand above everything else.
        var (room, row) = (ui.Room.Safe, UIManager.IsHorizontal ? 0 : UIManager.TopRow);
        room = room with { Y = room.Y - row, Height = room.Height + row };
        foreach (var node in ui.Pages.Descendants().Concat(ui.Panels.Root.Descendants()).Where(IsThere))
        {
            var words = node switch { UiText text => text.Text, UiInput input => input.Prompt, _ => "" };
            if (words.Trim().Length > 0 && ((Scrolls(node) ? null : FaultOfPlace(node, room)) ?? FaultOf(node, words)) is { } fault) yield return $"{fault}: {PathOf(node)} “{words}”";
        }

        foreach (var fault in FaultsOfControls(ui)) yield return fault;
    }

    private static IEnumerable<string> FaultsOfControls(UiSystem ui)
    {
        var controls = ui.Pages.Descendants().Concat(ui.Panels.Root.Descendants()).Where(node => IsControl(node) && IsSeen(node)).ToLookup(node => TakerOf(ui, node));
        // What lies below another panel isn't meant to be pressed now; what lies below a control of its own panel never can be.
        foreach (var (taker, node) in controls.SelectMany(group => group, (group, node) => (group.Key, node)))
            if (taker is not null && IsControl(taker) && !Belong(taker, node) && PanelOf(taker) == PanelOf(node)) yield return $"under {PathOf(taker)}: {PathOf(node)}";

        var free = controls.SelectMany(group => group, (group, node) => (Taker: group.Key, Node: node)).Where(pair => pair.Taker is { } taker && Belong(taker, pair.Node)).Select(pair => (pair.Node, Box: BoxOf(pair.Node))).ToList();
        foreach (var (node, box) in free)
        {
            if (HangsOut(node, box)) yield return $"beyond its panel: {PathOf(node)}";
            foreach (var (other, _) in free.Where(other => !Belong(other.Node, node) && CutsInto(other.Box, box))) yield return $"partly under {PathOf(other)}: {PathOf(node)}";
        }
    }

    private static bool IsControl(UiObject node) => node is UiButton or UiInput or UiSlider;

    private static bool Belong(UiObject one, UiObject other) => one == other || one.IsBelow(other) || other.IsBelow(one);

    /// <summary>What a press on its middle would reach.</summary>
    private static UiObject? TakerOf(UiSystem ui, UiObject control) => ui.Pointers.TargetAt(control.ToRoot(control.Size / 2f) * ui.Scale);

    /// <summary>The nearest ground or edge around it.</summary>
    private static UiObject? PanelOf(UiObject control)
    {
        var panel = control.Parent;
        while (panel is not (null or UiComponent { Fill: not null } or UiComponent { Edge: not null })) panel = panel.Parent;
        return panel;
    }

    private static bool HangsOut(UiObject control, Rect box) => PanelOf(control) is { } panel && !Holds(BoxOf(panel), box);

    private static bool Holds(Rect outer, Rect inner) =>
        inner.X >= outer.X - Slack && inner.Y >= outer.Y - Slack && inner.Right <= outer.Right + Slack && inner.Top <= outer.Top + Slack;

    private static Rect BoxOf(UiObject node)
    {
        var (start, end) = (node.ToRoot(Vector2.Zero), node.ToRoot(node.Size));
        return new Rect(start.X, start.Y, end.X - start.X, end.Y - start.Y);
    }

    /// <summary>A small control may lie within a large one, as a field's own button does.</summary>
    private static bool CutsInto(Rect one, Rect other) => !Holds(one, other) && !Holds(other, one)
        && Math.Min(one.Right, other.Right) - Math.Max(one.X, other.X) > Slack && Math.Min(one.Top, other.Top) - Math.Max(one.Y, other.Y) > Slack;

    private static string? FaultOfPlace(UiObject node, Rect room) => Holds(room, BoxOf(node)) ? null : "outside";

    private static string? FaultOf(UiObject node, string words)
    {
        if (node is UiText text && (text.TextHeight > text.Height + Slack || (!text.Wraps && text.TextWidth > text.Width + Slack))) return "cut off";
        if (node is UiText { BreaksWord: true }) return "broken";
        if (node is UiText { StaysInFrame: false } && MovesWithFrame(node)) return "beyond its frame";
        var isEnglish = MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN && node.Name != SecondName;
        return isEnglish && words.Any(letter => letter is >= '\u4E00' and <= '\u9FFF') ? "Chinese" : null;
    }

    /// <summary>The button, ground or edge around words that scroll may lie outside of what scrolls, and then they end where they like.</summary>
    private static bool MovesWithFrame(UiObject words) =>
        Above(words).Skip(1).FirstOrDefault(above => above is UiButton or UiComponent { Scroller: not null } or UiComponent { Fill: not null } or UiComponent { Edge: not null })
            is not UiComponent { Scroller: not null };

    /// <summary>What a list has scrolled away is where it belongs.</summary>
    private static bool IsSeen(UiObject node) => IsThere(node) && !Scrolls(node);

    private static bool IsThere(UiObject node) => node.IsShown && !Above(node).Any(above => above.Alpha == 0);

    private static bool Scrolls(UiObject node) => Above(node).Any(above => above is UiComponent { Scroller: not null });

    /// <summary>The object itself and all that it stands in.</summary>
    private static IEnumerable<UiObject> Above(UiObject node)
    {
        for (var above = node; above is not null; above = above.Parent) yield return above;
    }

    private static string PathOf(UiObject node)
    {
        var path = node.Name;
        for (var above = node.Parent; above?.Parent is not null; above = above.Parent)
            if (above.Name.Length > 0) path = $"{above.Name}/{path}";
        return path;
    }
}
