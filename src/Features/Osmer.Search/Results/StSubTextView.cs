using Osmer.Ui;

namespace Osmer.Search;

/// <summary>Results as a plain list of names.</summary>
public sealed class StSubTextView : BaseScrollTabSubView
{
    protected override void Render(int index, UiButton cell)
    {
        FoundLetters.Show(cell.Require<UiText>("Text"), currentList[index].NameWithSide(), Results.Keyword);
        cell.Require<UiText>("detail").Text = currentList[index].Detail;
        cell.RequireController("kind").SelectedPage = "leaf";
    }
}
