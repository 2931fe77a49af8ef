using System.Numerics;
using Osmer.Core.Languages;
using Osmer.Engine;
using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Scripts;

/// <summary>
/// Finds words that nobody can read where they stand:
/// outside the window, under the bars of the device, cut off, broken, beyond their button or frame, or Chinese in English screens.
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
        foreach (var node in ui.Pages.Descendants().Concat(ui.Panels.Root.Descendants()).Where(IsSeen))
        {
            var words = node switch { UiText text => text.Text, UiInput input => input.Prompt, _ => "" };
            if (words.Trim().Length > 0 && FaultOf(node, words, room) is { } fault) yield return $"{fault}: {PathOf(node)} “{words}”";
        }
    }

    private static string? FaultOf(UiObject node, string words, Rect room)
    {
        var (start, end) = (node.ToRoot(Vector2.Zero), node.ToRoot(node.Size));
        if (start.X < room.X - Slack || start.Y < room.Y - Slack || end.X > room.Right + Slack || end.Y > room.Top + Slack) return "outside";
        if (node is UiText text && (text.TextHeight > text.Height + Slack || (!text.Wraps && text.TextWidth > text.Width + Slack))) return "cut off";
        if (node is UiText { BreaksWord: true }) return "broken";
        if (node is UiText { StaysInFrame: false }) return "beyond its frame";
        var isEnglish = MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN && node.Name != SecondName;
        return isEnglish && words.Any(letter => letter is >= '\u4E00' and <= '\u9FFF') ? "Chinese" : null;
    }

    /// <summary>What a list has scrolled away is where it belongs.</summary>
    private static bool IsSeen(UiObject node)
    {
        if (!node.IsShown) return false;
        for (var above = node; above is not null; above = above.Parent)
            if (above.Alpha == 0 || above is UiComponent { Scroller: not null }) return false;
        return true;
    }

    private static string PathOf(UiObject node)
    {
        var path = node.Name;
        for (var above = node.Parent; above?.Parent is not null; above = above.Parent)
            if (above.Name.Length > 0) path = $"{above.Name}/{path}";
        return path;
    }
}
