using System.Numerics;
using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>A menu with a column for each level of a tree: a pick opens the next column, and a picked leaf can be confirmed.</summary>
public abstract class BaseProgressiveListFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private const string PageName = "CFDSearchPage";
    private const int LeastColumns = 2;

    /// <summary>The colours of the first columns and of the lines on them; deeper ones look like the last.</summary>
    private static readonly (string Ground, string Line)[] LayerTags = [("T1:9", "T1:53"), ("T1:4", "T1:43"), ("T1:10", "T1:3")];

    /// <summary>The picked entry of each column.</summary>
    private readonly List<ProgressiveListItem> path = [];
    private List<ProgressiveListItem> topItems = [];
    private UiList MainList = null!;
    private UiButton confirm = null!;

    /// <summary>A leaf is picked.</summary>
    public bool IsSend
    {
        get;
        protected set
        {
            field = value;
            confirm.Enabled = value;
        }
    }

    /// <summary>The payload of the leaf that was picked last.</summary>
    public object? data { get; private set; }

    /// <summary>Grows by the depth of the tree's first branch whenever a tree is laid out.</summary>
    public int CurrentMaxLayer { get; protected set; }

    public ProgressiveListData? CurrentprogressiveListData { get; private set; }

    /// <summary>The name of the panel; set it before the panel is made.</summary>
    protected string objName { get; set; } = PageName;

    /// <summary>Whether it is open, and the names of the picked entries.</summary>
    public override object? Kept
    {
        get => (_currentGcomponent.Active, path.Select(item => item.Name).ToArray());
        set
        {
            if (value is not (bool isOpen, string[] names)) return;
            var items = topItems;
            foreach (var (column, name) in names.Index())
            {
                if (items.Find(item => item.Name == name) is not { } item) break;
                ColumnAt(column).SelectedIndex = items.IndexOf(item);
                Pick(item);
                items = item.Children ?? [];
            }

            if (isOpen) UiDisplay(true);
        }
    }

    protected UIGcomponentAgent _currentGcomponent { get; private set; } = null!;

    private UiComponent Panel => _currentGcomponent.TargetPanel;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        _currentGcomponent = CreateGcomponentAgent(PageName, isHorizontal ? "MainList_H" : "MainList_V", false);
        Panel.Name = objName;
        MainList = Panel.Require<UiList>("list");
        if (isHorizontal) _currentGcomponent.AddEvent("Masks", PanelEventType.Onclick, () => UiDisplay(false));
        _currentGcomponent.BindButton("back", () => UiDisplay(false));
        _currentGcomponent.BindButton("reset", ResetState);
        confirm = _currentGcomponent.BindButton("confirm", SelectConfirm);
        IsSend = false;
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) _currentGcomponent.Show();
        else _currentGcomponent.Hide();
    }

    /// <summary>The tree below a relation of the trigger points. Their table belongs to their feature, whose menus answer this.</summary>
    public virtual List<ProgressiveListItem> GetProgressiveListData(string parentName, CfdType cfdType) => [];

    public virtual void InitializePanelList(ProgressiveListData progressiveListData)
    {
        CurrentprogressiveListData = progressiveListData;
        Panel.Require<UiText>("title").Text = progressiveListData.PanelTitle;
        Panel.Require<UiText>("NavPrefix").Text = progressiveListData.CrumbNavigationPrefix;
        InitializeData(progressiveListData.ProgressiveListItem.Children ?? []);
    }

    public void InitializeData(List<ProgressiveListItem> list)
    {
        topItems = list;
        for (var level = list; level is [var first, ..]; level = first.Children) CurrentMaxLayer++;
        EngineLog.Write($"标题:{CurrentprogressiveListData?.PanelTitle},child.Layer:{CurrentMaxLayer}");
        ResetState();
    }

    /// <summary>Goes back to the first entry of the first column.</summary>
    public void ResetState()
    {
        path.Clear();
        path.AddRange(topItems.Take(1));
        RenderItemList(0, topItems).SelectedIndex = 0;
        ShowPath();
        IsSend = false;
    }

    protected virtual void SelectConfirm() => UiDisplay(false);

    private void onClickItem(UiEvent context)
    {
        var item = (ProgressiveListItem)((UiObject)context.Data!).Data!;
        Pick(item);
        item.OnItemClick?.Invoke();
    }

    private void Pick(ProgressiveListItem item)
    {
        path.RemoveRange(item.Layer, path.Count - item.Layer);
        path.Add(item);
        ShowPath();
        IsSend = item.Children is null or [];
        if (IsSend) data = item.data;
    }

    /// <summary>Writes the crumbs, and ends the columns with the children of the last pick.</summary>
    private void ShowPath()
    {
        Panel.Require<UiText>("NavContent").Text = string.Join('/', path.Select(item => item.Name));
        var next = Math.Max(1, path.Count);
        var children = path.LastOrDefault()?.Children ?? [];
        var columns = Math.Max(LeastColumns, children.Count > 0 ? next + 1 : next);
        for (var column = next; column < MainList.ChildCount; column++) Empty(column);
        MainList.ItemCount = columns;
        if (next < columns) RenderItemList(next, children);
    }

    private UiList RenderItemList(int index, List<ProgressiveListItem> items)
    {
        MainList.ItemCount = Math.Max(MainList.ItemCount, index + 1);
        var (ground, line) = LayerTags[Math.Min(index, LayerTags.Length - 1)];
        var list = Empty(index);
        list.Parent!.Require<UiShape>("bg").Tag = ground;
        list.OnClickItem.Set(onClickItem);
        foreach (var item in items)
        {
            (item.Layer, item.NextLayerRefresh) = (index, true);
            var button = (UiButton)list.AddItemFromPool();
            (button.Name, button.Data, button.Selected) = (item.Name, item, false);
            button.Require<UiText>("name").Text = item.Name;
            button.Require<UiShape>("n4").Tag = line;
            button.Require<UiObject>("n5").Visible = item.Children is [_, ..];
        }

        return list;
    }

    private UiList ColumnAt(int column) => ((UiComponent)MainList.GetChildAt(column)).Require<UiList>("list");

    private UiList Empty(int column)
    {
        var list = ColumnAt(column);
        foreach (var button in list.Children) ((ProgressiveListItem)button.Data!).NextLayerRefresh = false;
        list.RemoveChildrenToPool();
        list.Scroller!.Position = Vector2.Zero;
        return list;
    }
}
