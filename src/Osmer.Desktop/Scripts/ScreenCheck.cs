using System.Numerics;
using Osmer.Core.Languages;
using Osmer.Engine;
using Osmer.Ui;

namespace Osmer.Desktop.Scripts;

/// <summary>Finds texts that nobody can read where they stand: outside the window, under the bars of the device, cut off, or in another language.</summary>
internal static class ScreenCheck
{
    /// <summary>In design units; letters don't fill their line.</summary>
    private const float Slack = 6;

    public static IEnumerable<string> Find(UiSystem ui)
    {
        ui.Update();
        var isEnglish = MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN;
        foreach (var text in ui.Pages.Descendants().Concat(ui.Panels.Root.Descendants()).OfType<UiText>().Where(IsSeen))
        {
            var (start, end) = (text.ToRoot(Vector2.Zero), text.ToRoot(text.Size));
            if (!IsInside(ui.Room.Safe, start, end)) yield return $"outside: {Describe(text)} {start:0} {end:0}";
            else if (text.TextHeight > text.Height + Slack || (!text.Wraps && text.TextWidth > text.Width + Slack)) yield return $"cut off: {Describe(text)}";
            if (isEnglish && text.Text.Any(letter => letter is >= '\u4E00' and <= '\u9FFF')) yield return $"Chinese: {Describe(text)}";
        }
    }

    /// <summary>What a list has scrolled away is where it belongs.</summary>
    private static bool IsSeen(UiText text)
    {
        if (text.Text.Trim().Length == 0 || !text.IsShown) return false;
        for (UiObject? node = text; node is not null; node = node.Parent)
            if (node.Alpha == 0 || node is UiComponent { Scroller: not null }) return false;
        return true;
    }

    private static bool IsInside(Rect room, Vector2 start, Vector2 end) =>
        start.X >= room.X - Slack && start.Y >= room.Y - Slack && end.X <= room.Right + Slack && end.Y <= room.Top + Slack;

    private static string Describe(UiText text)
    {
        var path = text.Name;
        for (var node = text.Parent; node?.Parent is not null; node = node.Parent)
            if (node.Name.Length > 0) path = $"{node.Name}/{path}";
        return $"{path} “{text.Text}”";
    }
}
