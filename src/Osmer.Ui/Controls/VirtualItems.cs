/*
 * Keeps a window of children in the list: child i always shows item First + i. Setting Count
 * empties the list and the measured size, then calls Refresh, which measures a sample item, works
 * out the visible range from the scroll position, trims and fills both ends, and sets padding in
 * place of the missing items. Selection is kept by item number, so it outlasts the children that
 * show it.
 */
using System.Numerics;

namespace Osmer.Ui;

/// <summary>Keeps only those items of a long list alive that can be seen; all are of one size.</summary>
internal sealed class VirtualItems(UiList list)
{
    /// <summary>Rows kept ready beyond each edge.</summary>
    private const int Spare = 1;

    private readonly HashSet<int> selected = [];
    /// <summary>
    /// Taken before MakeRoom first overwrites the list's padding; adding to this copy keeps the
    /// room from piling up with each refresh.
    /// </summary>
    private Sides ownPadding = list.Padding;
    /// <summary>
    /// Zero means not measured yet, which makes the next Refresh measure when there are items.
    /// </summary>
    private Vector2 itemSize;
    private int count;
    private bool isRefreshing;

    /// <summary>The number of the first item that is alive.</summary>
    public int First { get; private set; }

    public IReadOnlyCollection<int> Selected => selected;

    public int Count
    {
        get => count;
        set
        {
            count = Math.Max(0, value);
            selected.RemoveWhere(index => index >= count);
            itemSize = Vector2.Zero;
            list.RemoveChildrenToPool();
            First = 0;
            Refresh();
        }
    }

    public void Select(int index, bool on)
    {
        if (on) selected.Add(index);
        else selected.Remove(index);
        // An item that isn't alive only has its number noted; Render sets its button when it comes
        // into view.
        if (index >= First && index < First + list.ChildCount && list.GetChildAt(index - First) is UiButton button) button.Selected = on;
    }

    /// <summary>Where an item stands, alive or not.</summary>
    public (Vector2 Place, Vector2 Size) BoxOf(int index)
    {
        var line = index / PerLine;
        var place = line * (Length + list.Gap);
        return list.Flow == Flow.Row
            ? (new Vector2(ownPadding.Left + place, 0f), itemSize)
            : (new Vector2(0f, ownPadding.Top + place), itemSize);
    }

    /// <summary>Renders the living items again.</summary>
    public void Render()
    {
        for (var i = 0; i < list.ChildCount; i++) Render(First + i, list.GetChildAt(i));
    }

    /// <summary>Makes the items that have come into view, and takes those away that have left it.</summary>
    public void Refresh()
    {
        if (isRefreshing || list.Ui is null) return;
        isRefreshing = true;
        try
        {
            if (itemSize == Vector2.Zero && count > 0) MeasureItem();
            // Removal comes before adding, so the pool gets rows back first. With 10 to 19 alive
            // and a range of 13 to 23, three leave the front and 20 to 22 join the end.
            var (first, end) = Range();
            while (list.ChildCount > 0 && First < first)
            {
                list.RemoveChildToPoolAt(0);
                First++;
            }

            while (list.ChildCount > 0 && First + list.ChildCount > end) list.RemoveChildToPoolAt(list.ChildCount - 1);
            // After a jump past all living items, filling starts at the new range instead of
            // making everything in between.
            if (list.ChildCount == 0) First = first;
            while (First > first) Add(--First, 0);
            while (First + list.ChildCount < end) Add(First + list.ChildCount, list.ChildCount);
            MakeRoom(first, end);
        }
        finally
        {
            isRefreshing = false;
        }
    }

    /// <summary>
    /// The last item in a line needs no gap, so one gap is added to the width: (320 + 10) / (100 +
    /// 10) gives 3.
    /// </summary>
    private int PerLine => list.Flow == Flow.Grid ? Math.Max(1, list.Columns > 0 ? list.Columns : (int)((list.ArrangedWidth + list.Gap) / Math.Max(1f, itemSize.X + list.Gap))) : 1;

    private float Length => list.Flow == Flow.Row ? itemSize.X : itemSize.Y;

    private (int First, int End) Range()
    {
        if (count == 0) return (0, 0);
        // At least 1, so that items without length don't lead to a division by zero.
        var pitch = Math.Max(1f, Length + list.Gap);
        var position = list.Scroller?.Position ?? Vector2.Zero;
        var from = list.Flow == Flow.Row ? position.X : position.Y;
        var view = list.Flow == Flow.Row ? list.ArrangedWidth : list.ArrangedHeight;
        // A list that has just become shorter is still scrolled as far as before.
        from = Math.Min(from, Math.Max(0f, (count + PerLine - 1) / PerLine * pitch - view));
        var firstLine = Math.Max(0, (int)(from / pitch) - Spare);
        var endLine = (int)MathF.Ceiling((from + view) / pitch) + Spare;
        return (Math.Min(count, firstLine * PerLine), Math.Min(count, endLine * PerLine));
    }

    /// <summary>Padding stands for the items that aren't there.</summary>
    private void MakeRoom(int first, int end)
    {
        var pitch = Length + list.Gap;
        var before = first / PerLine * pitch;
        // Part-filled lines count as whole: 100 items at 3 per line make 34 lines, so an end of 21
        // leaves 27 below.
        var after = ((count + PerLine - 1) / PerLine - (end + PerLine - 1) / PerLine) * pitch;
        list.Padding = list.Flow == Flow.Row
            ? ownPadding with { Left = ownPadding.Left + before, Right = ownPadding.Right + after }
            : ownPadding with { Top = ownPadding.Top + before, Bottom = ownPadding.Bottom + after };
    }

    private void Add(int index, int place)
    {
        var item = list.AddItemFromPool();
        list.SetChildIndex(item, place);
        Render(index, item);
    }

    private void Render(int index, UiObject item)
    {
        if (item is UiButton button) button.Selected = selected.Contains(index);
        list.ItemRenderer?.Invoke(index, item);
    }

    private void MeasureItem()
    {
        // Item 0 serves as the sample for all sizes and goes back to the pool before the range is
        // worked out.
        var item = list.AddItemFromPool();
        Render(0, item);
        itemSize = item.Measure(list.ArrangedWidth > 0f ? list.ArrangedWidth - ownPadding.Across : float.PositiveInfinity, float.PositiveInfinity);
        list.RemoveChildToPool(item);
    }
}
