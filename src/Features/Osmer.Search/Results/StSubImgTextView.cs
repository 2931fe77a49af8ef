/*
 * Draws results as picture cards, using the base class for grouping and taps; ShowCard is static
 * so that other pages can draw the same card.
 */
using Osmer.Ui;

namespace Osmer.Search;

/// <summary>Results as cards with a picture.</summary>
public sealed class StSubImgTextView : BaseScrollTabSubView
{
    internal static void ShowCard(UiButton cell, SearchResDefinition row, string keyword)
    {
        cell.Find<UiLoader>("picture/image")!.Url = row.ResIcon;
        FoundLetters.Show(cell.Require<UiText>("name"), row.ResName, keyword);
        // A row without a detail shows its SearchType instead.
        cell.Require<UiText>("detail").Text = row.Detail.Length > 0 ? row.Detail : row.SearchType;
    }

    protected override void Render(int index, UiButton cell) => ShowCard(cell, currentList[index], Results.Keyword);

    protected override void Tap(int index)
    {
        // Only taps on the video tab are counted, recognised by its label in the current language.
        if (tabKey == SearchTexts.Of(SearchTexts.Videos)) SearchServer.CountUserData(currentList[index].ResName, currentList[index]);
        base.Tap(index);
    }
}
