using Osmer.Core.Data;
using Osmer.Core.Util;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>Says in a line what is cut, alone or selected in a snapshot, by which people tell those of one view apart.</summary>
internal static class SavedState
{
    private const int SelectedText = 2713, AloneText = 2714, CutText = 2715, MoreText = 2716;

    /// <summary>More parts than these are a region, and nothing that stands alone.</summary>
    private const int MostAlone = 3;

    /// <summary>Empty when the view is as it always begins.</summary>
    public static string Describe(allMarkCompress shot)
    {
        List<modelState> parts = shot.mdatas ?? [], shown = parts.FindAll(part => part.FindStateIndex() is not (0 or null)), selected = shown.FindAll(part => part.IsSelected);
        if (shown.FindAll(part => part.T.Split(',') is [_, _, "1", _]) is [_, ..] cut) return Say(CutText, cut);
        if (shown.Count > 0 && shown.Count < parts.Count && shown.Count <= Math.Max(selected.Count, MostAlone)) return Say(AloneText, shown);
        return selected.Count > 0 ? Say(SelectedText, selected) : "";
    }

    private static string Say(int text, List<modelState> parts)
    {
        List<string> names = [.. parts.Select(part => SideNames.WithSide(PartWords.Of(part.N).Name, part.N)).Where(name => name.Length > 0).Distinct()];
        if (names.Count == 0) return "";
        var all = names.Count == 1 ? names[0] : string.Format(Tell.Text(MoreText), names[0], names.Count - (SideNames.HasChinese(names[0]) ? 0 : 1));
        return string.Format(Tell.Text(text), all);
    }
}
