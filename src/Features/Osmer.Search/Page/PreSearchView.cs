/*
 * Shows one list of keywords, either history or hot ones, and passes taps on as events;
 * InstanceRequest fills it, and the owner does the searching or deleting.
 */
using Osmer.Ui;

namespace Osmer.Search;

/// <summary>Keywords under a heading; without any it takes no room.</summary>
public sealed class PreSearchView : UiComponent
{
    private List<string> listData = [];

    public event Action<string>? ClickPreSearchViewItem;

    public event Action? DeleteHistory;

    private UiList contentList => Require<UiList>("contentList");

    public override void ConstructFromResource()
    {
        contentList.ItemRenderer = (index, cell) => ((UiButton)cell).Title = listData[index];
        contentList.OnClickItem.Add(click => ClickPreSearchViewItem?.Invoke(listData[click.Index]));
        Require<UiButton>("delBtn").OnClick.Add(() => DeleteHistory?.Invoke());
    }

    public void InstanceRequest(PreSearchType type, List<string> data)
    {
        // The renderer and the click handler look keywords up here by index, so the list is
        // replaced before the count is.
        listData = data;
        Require<UiText>("title").Text = SearchTexts.Of(type == PreSearchType.History ? SearchTexts.History : SearchTexts.Hot);
        Require<UiButton>("delBtn").Visible = type == PreSearchType.History;
        contentList.ItemCount = data.Count;
        // An empty list hides the heading and button as well.
        Visible = data.Count > 0;
    }
}
