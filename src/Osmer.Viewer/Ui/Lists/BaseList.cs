/*
 * Makes a row for each record by copying itemObject into listContainer. InitUI takes the records
 * from GetInitListSource and either rebuilds the rows through InitList or refills them through
 * RefreshInfo. AddInfo makes a single row, and DestroyItem is the way out for each row that is
 * removed or cleared. Row events are attached as a row is added and follow the enabling and
 * disabling of the list.
 */
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>
/// A scrolling list with one row for each record, copied from "Viewport/Content/Default" unless told otherwise.
/// Nothing in this program carries it; scenes and panels that authors make can.
/// </summary>
public abstract class BaseList<T, U> : Component where T : BaseListItem<U>, new()
{
    /// <summary>What stays free below the list.</summary>
    private const float BottomRoom = 42f;

    /// <summary>
    /// Null until the first InitList, and AddInfo does nothing until then; a cleared list is empty,
    /// not null.
    /// </summary>
    private List<T>? _items;
    private bool _isInit;

    public Entity? itemObject { get; set; }

    public PanelRect? listContainer { get; set; }

    public PanelScroll? scrollPanel { get; set; }

    /// <summary>Whether <see cref="InitUI"/> makes all rows anew each time.</summary>
    protected bool _isClear { get; set; } = true;

    public IReadOnlyList<T> GetItems() => _items ?? [];

    [Offered]
    public virtual void Init(object? data)
    {
    }

    /// <summary>
    /// The first call builds the rows. Later calls build them anew too, unless a subclass has set
    /// _isClear to false; then the existing rows get the new records.
    /// </summary>
    [Offered]
    public virtual void InitUI()
    {
        if (_isInit && !_isClear) RefreshInfo(GetInitListSource());
        else InitList(GetInitListSource());
        _isInit = true;
    }

    public virtual void InitList(IEnumerable<U> list)
    {
        ClearItems();
        FindParts();
        _items = [];
        foreach (var info in list) AddInfo(info, false);
    }

    [Offered]
    public virtual void InitListWithCache(IEnumerable<U> list) => InitList(list);

    public virtual void AddInfo(U info, bool immediately)
    {
        if (_items is null) return;
        if (listContainer is null || itemObject is null) throw new InvalidOperationException($"The list '{Entity}' has no container, or no row in it to copy.");
        var item = UITools.AddChild(listContainer.Entity, itemObject).GetOrAdd<T>();
        // The order matters to subclasses: OnItemAdding sees the row before it has its index and
        // record, OnItemAdded when it is complete. The index is read before the row joins the
        // list, so the first row gets 0.
        OnItemAdding(item);
        item.index = _items.Count;
        _items.Add(item);
        item.Init(info);
        AddItemEvent(item);
        OnItemAdded(item);
    }

    /// <summary>Gives the rows that are there new records, in their order.</summary>
    public virtual void RefreshInfo(IEnumerable<U> list)
    {
        // Zip stops at the shorter side and no row is made or removed: 5 rows with 3 records leave
        // the last two as they were.
        foreach (var (item, info) in GetItems().Zip(list))
        {
            item.Init(info);
            item.AddEvent();
        }
    }

    [Offered]
    public void RefreshAllItems() => _items?.ForEach(item => item.UpdateUI());

    public virtual T? GetItem(U info) => _items?.Find(item => EqualityComparer<U>.Default.Equals(item.Info, info));

    [Offered]
    public virtual void RemoveInfo(U info, bool immediately)
    {
        if (GetItem(info) is { } item) RemoveInfo(item, immediately);
    }

    [Offered]
    public virtual void RemoveInfo(T item, bool immediately)
    {
        // A row that isn't in this list is left alone.
        if (_items?.Remove(item) == true) DestroyItem(item, immediately);
    }

    public virtual void ClearItems()
    {
        // An override of DestroyItem must not change _items, as ForEach throws when its list is
        // modified on the way.
        _items?.ForEach(item => DestroyItem(item, false));
        _items?.Clear();
    }

    /// <summary>At the end of the frame, gives the list the height that those before it leave in its parent.</summary>
    public void RefreshLayout() => Tick.StartTasklingInvoke(FitAtEndOfFrame());

    protected abstract IEnumerable<U> GetInitListSource();

    protected virtual void OnItemAdding(T item)
    {
    }

    protected virtual void OnItemAdded(T item)
    {
    }

    protected virtual void AddItemEvent(T item)
    {
        // Removed first so that a row which already has its events, as when the list is enabled,
        // doesn't get them twice.
        item.RemoveEvent();
        item.AddEvent();
        item.UpdateLayoutAction = RefreshLayout;
    }

    protected virtual void RemoveItemEvent(T item)
    {
        item.RemoveEvent();
        item.UpdateLayoutAction = null;
    }

    protected virtual void DestroyItem(T item, bool immediately)
    {
        RemoveItemEvent(item);
        // Takes the row out of the container before either kind of destruction, so it no longer
        // counts among the children.
        item.Entity.SetParent(null);
        if (immediately) item.Entity.DestroyNow();
        else AssetManagerForUIPanel.Destroy(item.Entity);
    }

    protected override void OnCreated() => FindParts();

    protected override void OnEnabled() => _items?.ForEach(AddItemEvent);

    protected override void OnDisabled() => _items?.ForEach(RemoveItemEvent);

    /// <summary>
    /// Fills only what is still null, so parts set from outside are kept. InitList calls it again
    /// for parts that weren't there at creation.
    /// </summary>
    private void FindParts()
    {
        scrollPanel ??= Entity.Get<PanelScroll>();
        listContainer ??= Entity.Find("Viewport/Content")?.Get<PanelRect>();
        itemObject ??= listContainer?.Entity.Find("Default");
    }

    private IEnumerator<Step?> FitAtEndOfFrame()
    {
        yield return Step.AfterFrame;
        // The list may have been destroyed or detached while this waited for the end of the frame.
        if (scrollPanel is not { IsDestroyed: false } scroll || scroll.Entity.Parent?.Get<PanelRect>() is not { } parent) yield break;
        parent.LayoutNow();
        // Counts only the active siblings that stand before the list; those after it take nothing
        // off.
        var before = parent.Entity.Children.TakeWhile(child => child != scroll.Entity).Where(child => child.ActiveSelf);
        // In a parent 800 high with siblings of 100 and 58 above, 800 - 158 - 42 leaves 600. Too
        // little room gives 0, not a negative height.
        scroll.Node.Height = Math.Max(0f, parent.Height - before.Sum(child => child.Get<PanelRect>()?.Height ?? 0f) - BottomRoom);
    }
}
