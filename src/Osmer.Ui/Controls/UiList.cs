namespace Osmer.Ui;

/// <summary>A list whose items come from a pool and go back to it; it tells which item was clicked or chosen.</summary>
public class UiList : UiComponent
{
    private Dictionary<string, Stack<UiObject>> pool = [];
    private VirtualItems? unseen;

    public UiList() => Flow = Flow.Column;

    /// <summary>The component that new items are made as.</summary>
    public string ItemAddress { get; set; } = "";

    /// <summary>An object that new items are copied from, when there is no address.</summary>
    public UiObject? ItemTemplate { get; set; }

    public SelectionKind Selection { get; set; } = SelectionKind.Single;

    /// <summary>Fills in an item that comes into view or into use.</summary>
    public Action<int, UiObject>? ItemRenderer { get; set; }

    /// <summary>An item was clicked; it is the event's data.</summary>
    public Listeners OnClickItem => On(EventKind.ClickItem);

    /// <summary>How many items there are; setting it makes or removes some and renders all.</summary>
    public int ItemCount
    {
        get => unseen?.Count ?? ChildCount;
        set
        {
            if (unseen is not null)
            {
                unseen.Count = value;
                return;
            }

            while (ChildCount > value) RemoveChildToPoolAt(ChildCount - 1);
            while (ChildCount < value) AddItemFromPool();
            for (var i = 0; i < value; i++) ItemRenderer?.Invoke(i, GetChildAt(i));
        }
    }

    /// <summary>The first chosen item, or -1.</summary>
    public int SelectedIndex
    {
        get => SelectedIndexes.DefaultIfEmpty(-1).First();
        set
        {
            ClearSelection();
            if (value >= 0 && value < ItemCount) AddSelection(value);
        }
    }

    public IEnumerable<int> SelectedIndexes => unseen is not null
        ? unseen.Selected.Order()
        : Enumerable.Range(0, ChildCount).Where(index => Children[index] is UiButton { Selected: true });

    internal float ArrangedWidth => ArrangedSize.X;

    internal float ArrangedHeight => ArrangedSize.Y;

    /// <summary>Keeps only the items alive that can be seen: for long lists whose items are all of one size.</summary>
    public void MakeVirtual() => unseen ??= new VirtualItems(this);

    /// <summary>Renders all items that are alive again.</summary>
    public void RefreshItems()
    {
        if (unseen is not null) unseen.Render();
        else ItemCount = ItemCount;
    }

    /// <summary>The number of an item, counted over the whole list.</summary>
    public int ItemIndexOf(UiObject item) => GetChildIndex(item) is var index and >= 0 ? index + (unseen?.First ?? 0) : -1;

    public void ClearSelection()
    {
        foreach (var index in SelectedIndexes.ToList()) RemoveSelection(index);
    }

    public void AddSelection(int index, bool scrollToIt = false)
    {
        Select(index, true);
        if (scrollToIt) ScrollToItem(index);
    }

    public void RemoveSelection(int index) => Select(index, false);

    /// <summary>Appends an item, one that was used before when there is one.</summary>
    public UiObject AddItemFromPool(string? address = null) => AddChild(TakeFromPool(address ?? ItemAddress));

    public void RemoveChildToPool(UiObject child)
    {
        if (child.Parent != this) return;
        RemoveChild(child);
        var address = (child as UiComponent)?.Address ?? "";
        if (!pool.TryGetValue(address, out var items)) pool[address] = items = new Stack<UiObject>();
        items.Push(child);
    }

    public void RemoveChildToPoolAt(int index) => RemoveChildToPool(GetChildAt(index));

    public void RemoveChildrenToPool()
    {
        for (var i = ChildCount - 1; i >= 0; i--) RemoveChildToPoolAt(i);
    }

    public void ScrollToItem(int index, bool animated = false)
    {
        if (index < 0 || index >= ItemCount || Scroller is null) return;
        if (unseen?.BoxOf(index) is var (place, size)) Scroller.Show(place, size, animated);
        else Scroller.Show(GetChildAt(index), animated);
    }

    internal override void OnLanguageChanged()
    {
        base.OnLanguageChanged();
        ItemTemplate?.OnLanguageChanged();
        foreach (var item in pool.Values.SelectMany(items => items)) item.OnLanguageChanged();
    }

    internal override void OnScrolled()
    {
        unseen?.Refresh();
        base.OnScrolled();
    }

    protected override void OnResized() => unseen?.Refresh();

    protected override void OnCopied(UiObject source)
    {
        base.OnCopied(source);
        pool = [];
        unseen = null;
    }

    protected override void OnEvent(EventKind kind, UiEvent happened)
    {
        base.OnEvent(kind, happened);
        if (kind != EventKind.Click) return;
        var item = happened.Target;
        while (item is not null && item.Parent != this) item = item.Parent;
        if (item is null) return;
        Choose(item);
        Raise(EventKind.ClickItem, new UiEvent(happened.Target) { Data = item, Position = happened.Position, Index = ItemIndexOf(item) });
    }

    private void Choose(UiObject item)
    {
        if (item is not UiButton chosen || Selection == SelectionKind.None) return;
        var index = ItemIndexOf(item);
        if (Selection == SelectionKind.Several)
        {
            // A toggle has turned itself already.
            Select(index, chosen.Kind == ButtonKind.Push ? !chosen.Selected : chosen.Selected);
            return;
        }

        foreach (var other in SelectedIndexes.ToList())
            if (other != index) Select(other, false);
        Select(index, true);
    }

    private void Select(int index, bool on)
    {
        if (unseen is not null) unseen.Select(index, on);
        else if (Children[index] is UiButton button) button.Selected = on;
    }

    private UiObject TakeFromPool(string address)
    {
        if (pool.TryGetValue(address, out var items) && items.TryPop(out var used)) return used;
        if (address.Length > 0)
        {
            var made = Ui?.Packages.Create(address) ?? throw new InvalidOperationException($"{this} belongs to no interface yet.");
            // The pool finds it again by the words with which it was asked for.
            made.Address = address;
            return made;
        }

        return ItemTemplate?.Copy() ?? throw new InvalidOperationException($"{this} doesn't know what its items are: it needs an item.");
    }
}
