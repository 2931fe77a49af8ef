/*
 * Base of the result pages: it splits the rows of a ResultSet into sub-groups and shows the chosen
 * one. InstanceRequest builds the groups and selects the first; SelectGroup then calls
 * RefreshRender, which sets the number of lines and so has Render draw the cells. Subclasses
 * decide how a cell looks, what a tap does and which rows stay in a group. Results has to be set
 * before InstanceRequest, and the members that read the chosen group work only after it.
 */
using Osmer.Ui;

namespace Osmer.Search;

/// <summary>The results of one category in a list that keeps only the visible cells, below a bar of their sub-groups.</summary>
public abstract class BaseScrollTabSubView : UiComponent
{
    private List<SubGroup> groups = [];

    public string tabKey { get; set; } = "";

    public ResultSet Results { get; set; } = new([], "", SearchType.All, "");

    /// <summary>How many results its tab tells of: what the view below repeats counts once.</summary>
    public int Count => Results.Rows.DistinctBy(row => (row.ResName, row.ResNo, row.ResType == "model_single" ? "" : row.AppName)).Count();

    public SearchTagViewType searchTagViewType { get; set; }

    public int selectGroupIndex { get; private set; }

    protected UiList contentList => Require<UiList>("contentList");

    /// <summary>The rows of the chosen sub-group.</summary>
    protected List<SearchResDefinition> currentList => groups[selectGroupIndex].Rows;

    protected bool IsLocalGroup => groups[selectGroupIndex].IsLocal;

    /// <summary>
    /// Null on pages whose layout has no bar; those are treated as one undivided group.
    /// </summary>
    private UiList? groupList => Find<UiList>("groupView/n1");

    public override void ConstructFromResource()
    {
        contentList.ItemRenderer = (index, cell) => Render(index, (UiButton)cell);
        contentList.OnClickItem.Add(click => Tap(click.Index));
        groupList?.ItemRenderer = (index, cell) => ((UiButton)cell).Title = groups[index].Label;
        groupList?.OnClickItem.Add(click => SelectGroup(click.Index));
    }

    /// <summary>Fills the page, beginning with its first sub-group.</summary>
    public virtual void InstanceRequest()
    {
        // Among the other categories the bar is left out, except on the structure page, which
        // keeps its sub-groups there too.
        var isUndivided = groupList is null || (searchTagViewType == SearchTagViewType.ComprehensiveStyle && this is not StSubStructView);
        groups = isUndivided ? [new SubGroup("", Results.Rows, false)] : MakeGroups();
        groupList?.ItemCount = groups.Count;
        // A single group gets a bar only if a row names a group: rows that all have an empty
        // MoudleName need no lone "other" button, while a lone named group is still worth showing.
        groupList?.Parent!.Visible = !isUndivided && (groups.Count > 1 || Results.Rows.Exists(row => row.MoudleName.Length > 0));
        SelectGroup(0);
    }

    public virtual void RefreshRender() => contentList.ItemCount = currentList.Count;

    protected abstract void Render(int index, UiButton cell);

    protected virtual void Tap(int index) => PhoneSubContentAction(currentList[index], islocalView: false);

    protected void PhoneSubContentAction(SearchResDefinition item, bool islocalView) => ResultActions.Run(item, Results.SearchType, islocalView);

    /// <summary>For desktop hosts, where a landmark's view can be copied to a slide.</summary>
    [Offered]
    protected void PCSubContentAction(SearchResDefinition item, bool islocalView) => ResultActions.Run(item, Results.SearchType, islocalView, PPTRkeyMode.CopyPTT);

    protected void ShowRow(UiButton cell, SearchResDefinition row, string detail)
    {
        FoundLetters.Show(cell.Require<UiText>("Text"), row.NameWithSide(), Results.Keyword);
        var beside = cell.Require<UiText>("detail");
        (beside.Text, beside.Visible) = (detail, detail.Length > 0);
    }

    /// <summary>Whether a row is shown in the sub-group that it names.</summary>
    protected virtual bool StaysInGroup(SearchResDefinition row) => true;

    /// <summary>
    /// Two fixed keys and the empty one get a text in the current language; any other key is shown
    /// as it came.
    /// </summary>
    private static string LabelOf(string group) => group switch
    {
        SearchResDefined.Male => SearchTexts.Of(SearchTexts.Male),
        SearchResDefined.Female => SearchTexts.Of(SearchTexts.Female),
        "" => SearchTexts.Of(SearchTexts.Other),
        _ => group,
    };

    private List<SubGroup> MakeGroups()
    {
        // Groups stand in the order in which their first row came.
        List<SubGroup> all = [.. Results.Rows.GroupBy(row => row.MoudleName).Select(group => new SubGroup(LabelOf(group.Key), [.. group.Where(StaysInGroup)], false))];
        // The rows of the view below are repeated in a group of their own at the front, and also
        // stay in the group they name. That is why Count goes by distinct results.
        if (Results.LocalModelName.Length > 0 && Results.Rows.FindAll(row => row.AppId == Results.LocalModelName) is { Count: > 0 } local)
            all.Insert(0, new SubGroup(SearchTexts.Of(SearchTexts.ThisView), local, true));
        return all;
    }

    private void SelectGroup(int index)
    {
        // The old cells go before the index changes, so none is drawn with an index that belonged
        // to the other group. RefreshRender comes last, since it reads the rows through
        // selectGroupIndex.
        contentList.ItemCount = 0;
        contentList.Scroller!.Position = default;
        selectGroupIndex = index;
        groupList?.SelectedIndex = index;
        RefreshRender();
    }

    private sealed record SubGroup(string Label, List<SearchResDefinition> Rows, bool IsLocal);
}
