using Osmer.Ui;

namespace Osmer.Search;

/// <summary>Results as a plain list of names.</summary>
public sealed class StSubTextView : BaseScrollTabSubView
{
    protected override void Render(int index, UiButton cell)
    {
        ShowRow(cell, currentList[index], currentList[index].Detail);
        cell.RequireController("kind").SelectedPage = "leaf";
    }
}
