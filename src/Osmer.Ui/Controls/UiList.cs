using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>A list whose items come from a pool and go back to it; it tells which item was clicked or chosen.</summary>
public class UiList : UiComponent
{
    private Dictionary<string, Stack<UiObject>> pool = [];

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
        get => ChildCount;
        set
        {
            while (ChildCount > value) RemoveChildToPoolAt(ChildCount - 1);
            while (ChildCount < value) AddItemFromPool();
            for (var i = 0; i < value; i++) ItemRenderer?.Invoke(i, GetChildAt(i));
        }
    }

    /// <summary>The first chosen item, or -1.</summary>
    public int SelectedIndex
    {
        get
        {
            for (var i = 0; i < ChildCount; i++)
                if (Children[i] is UiButton { Selected: true }) return i;
            return -1;
        }

        set
        {
            ClearSelection();
            if (value >= 0 && value < ChildCount) AddSelection(value);
        }
    }

    public IEnumerable<int> SelectedIndexes => Enumerable.Range(0, ChildCount).Where(index => Children[index] is UiButton { Selected: true });

    public void ClearSelection()
    {
        foreach (var child in Children)
            if (child is UiButton button) button.Selected = false;
    }

    public void AddSelection(int index, bool scrollToIt = false)
    {
        if (Children[index] is UiButton button) button.Selected = true;
        if (scrollToIt) ScrollToItem(index);
    }

    public void RemoveSelection(int index)
    {
        if (Children[index] is UiButton button) button.Selected = false;
    }

    public void SelectAll()
    {
        foreach (var child in Children)
            if (child is UiButton button) button.Selected = true;
    }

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
        if (index >= 0 && index < ChildCount) Scroller?.Show(GetChildAt(index), animated);
    }

    /// <summary>Makes the list as long as its first items, or all of them.</summary>
    public void ResizeToFit(int count = int.MaxValue)
    {
        var last = Math.Min(count, ChildCount) - 1;
        var isRow = Flow == Flow.Row;
        var end = last < 0 ? 0f : isRow ? GetChildAt(last).X + GetChildAt(last).Width : GetChildAt(last).Y + GetChildAt(last).Height;
        if (isRow) Width = end + Padding.Right;
        else Height = end + Padding.Bottom;
    }

    protected override void OnCopied(UiObject source)
    {
        base.OnCopied(source);
        pool = [];
    }

    protected override void OnEvent(EventKind kind, UiEvent happened)
    {
        base.OnEvent(kind, happened);
        if (kind != EventKind.Click) return;
        var item = happened.Target;
        while (item is not null && item.Parent != this) item = item.Parent;
        if (item is null) return;
        Choose(item);
        Raise(EventKind.ClickItem, new UiEvent(happened.Target) { Data = item, Position = happened.Position, ClickCount = happened.ClickCount });
    }

    private void Choose(UiObject item)
    {
        if (item is not UiButton chosen || Selection == SelectionKind.None) return;
        if (Selection == SelectionKind.Several)
        {
            // A toggle has turned itself already.
            if (chosen.Kind == ButtonKind.Push) chosen.Selected = !chosen.Selected;
            return;
        }

        foreach (var child in Children)
            if (child is UiButton button) button.Selected = button == chosen;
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
