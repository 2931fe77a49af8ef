using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>Fills the rows by which lists offer acupoints.</summary>
internal static class PointRows
{
    /// <summary>A row is named after its sphere, for in English several points have one title.</summary>
    public static UiButton Fill(UiObject item, string sphere, string title)
    {
        var row = (UiButton)item;
        (row.Name, row.Title) = (sphere, title);
        row.GetChild<UiText>("code")?.Text = MenuEntries.CodeOf(sphere);
        return row;
    }
}
