/*
 * Lists suggested names, passes the typed key along to FoundLetters for each row, and reports a
 * tapped name through ClickAssociationItem.
 */
using Osmer.Ui;

namespace Osmer.Search;

/// <summary>The names that are suggested for what is being typed.</summary>
public sealed class AssociationView : UiComponent
{
    private List<string> resultData = [];
    private string currentKey = "";

    public event Action<string>? ClickAssociationItem;

    private UiList contentList => Require<UiList>("contentList");

    public override void ConstructFromResource()
    {
        contentList.ItemRenderer = (index, cell) => FoundLetters.Show(((UiComponent)cell).Require<UiText>("text"), resultData[index], currentKey);
        contentList.OnClickItem.Add(click => ClickAssociationItem?.Invoke(resultData[click.Index]));
    }

    public void Show(string key, List<string> names)
    {
        contentList.Scroller!.Position = default;
        (currentKey, resultData) = (key, names);
        // Set after both fields, because the renderer reads them by index; a new count with the
        // old list could run past its end.
        contentList.ItemCount = names.Count;
    }
}
