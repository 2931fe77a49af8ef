/*
 * Holds the children and controllers of a node in the interface tree and passes refreshing,
 * painting, hits, language changes and disposal down to them. Lookups and copying go by the
 * children list, painting and hits by InDrawingOrder, a cached order sorted by SortingOrder.
 * AddChildAt, SetChildIndex and RemoveChild change the list and then call OnChildrenChanged, which
 * drops that cache and invalidates the layout.
 */
using System.Numerics;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>An object with children: a panel, a row of buttons, a part of another component.</summary>
public partial class UiComponent : UiObject
{
    private List<UiObject> children = [];
    private List<UiObject>? drawingOrder;
    private List<UiController> controllers = [];

    public IReadOnlyList<UiObject> Children => children;

    public int ChildCount => children.Count;

    public IReadOnlyList<UiController> Controllers => controllers;

    /// <summary>The address by which a package made the component.</summary>
    public string Address { get; internal set; } = "";

    /// <summary>While it is shown, the keys stay in it.</summary>
    public bool IsModal { get; set; }

    /// <summary>Closes the component; Escape calls it when nothing was opened later.</summary>
    public virtual Action? Escape { get; set; }

    /// <summary>
    /// The sort is stable, so equal orders keep their place in the list: orders 0, 1, 0 paint the
    /// first, third and second child. With only zeros the children list itself is returned, so
    /// callers must not change the result.
    /// </summary>
    internal List<UiObject> InDrawingOrder => drawingOrder ??= children.TrueForAll(child => child.SortingOrder == 0)
        ? children
        : [.. children.OrderBy(child => child.SortingOrder)];

    /// <summary>Called once, when a package has made the component and all its children.</summary>
    public virtual void ConstructFromResource()
    {
    }

    /// <summary>Finds a child, also in rows and columns without a name, which only arrange them; names may hold blanks and Chinese.</summary>
    public UiObject? GetChild(string name)
    {
        foreach (var child in children)
            if (child.Name == name) return child;
        // Direct children were tried first, so they win over the same name inside a nameless
        // group. The exact type check leaves out subclasses, whose insides stay closed to this
        // search.
        foreach (var child in children)
            if (child is UiComponent { Name: "" } group && group.GetType() == typeof(UiComponent) && group.GetChild(name) is { } found) return found;
        return null;
    }

    public T? GetChild<T>(string name) where T : UiObject => GetChild(name) as T;

    /// <summary>A child that the component must have.</summary>
    public T Require<T>(string name) where T : UiObject =>
        GetChild<T>(name) ?? throw new InvalidOperationException($"The component {Address} has no {typeof(T).Name} '{name}'.");

    public UiController RequireController(string name) =>
        GetController(name) ?? throw new InvalidOperationException($"The component {Address} has no controller '{name}'.");

    /// <summary>Finds "A/B/C" below this component.</summary>
    public UiObject? Find(string path)
    {
        var slash = path.IndexOf('/');
        if (slash < 0) return GetChild(path);
        var (first, rest) = (path[..slash], path[(slash + 1)..]);
        // For "A/B/C" each direct child A is asked for "B/C", and the next A gets its turn when
        // one fails. Nameless groups are looked through only for the last part, by GetChild.
        foreach (var child in children)
            if (child.Name == first && child is UiComponent component && component.Find(rest) is { } found) return found;
        return null;
    }

    public T? Find<T>(string path) where T : UiObject => Find(path) as T;

    /// <summary>All objects below this one, each before its children.</summary>
    public IEnumerable<UiObject> Descendants()
    {
        // The walk is lazy and runs over the live lists, so changing them during it makes the
        // enumerator throw. UiController.MoveLooks relies on this order to pair a template with
        // its copy.
        foreach (var child in children)
        {
            yield return child;
            if (child is not UiComponent component) continue;
            foreach (var below in component.Descendants()) yield return below;
        }
    }

    public UiObject GetChildAt(int index) => children[index];

    public int GetChildIndex(UiObject child) => children.IndexOf(child);

    public UiObject AddChild(UiObject child) => AddChildAt(child, child.Parent == this ? children.Count - 1 : children.Count);

    public UiObject AddChildAt(UiObject child, int index)
    {
        if (child.Parent == this)
        {
            SetChildIndex(child, index);
            return child;
        }

        // Checked before the child leaves its old parent, so a refused call changes nothing.
        if (child == this || IsBelow(child)) throw new InvalidOperationException($"{child} can't hang below itself.");
        child.RemoveFromParent();
        var before = child.Ui;
        child.Parent = this;
        children.Insert(Math.Clamp(index, 0, children.Count), child);
        if (before != child.Ui) child.OnUiChanged();
        child.Note(Changes.Place);
        OnChildrenChanged();
        if (child.Visible) child.OnCameOrWent();
        return child;
    }

    /// <summary>
    /// The index counts in the list without the child: in a, b, c moving a to 1 gives b, a, c. An
    /// index out of range is clamped, and an object that is not a child is ignored.
    /// </summary>
    public void SetChildIndex(UiObject child, int index)
    {
        if (!children.Remove(child)) return;
        children.Insert(Math.Clamp(index, 0, children.Count), child);
        child.Note(Changes.Place);
        OnChildrenChanged();
    }

    public void RemoveChild(UiObject child, bool dispose = false)
    {
        if (child.Parent != this) return;
        children.Remove(child);
        child.Parent = null;
        // Without a parent the child still knows an interface, so AddChildAt can tell a move
        // within it from a change to another.
        child.Ui ??= Ui;
        Ui?.NoteGone(child);
        OnChildrenChanged();
        if (dispose) child.Dispose();
    }

    public void RemoveChildAt(int index, bool dispose = false) => RemoveChild(children[index], dispose);

    public void RemoveChildren(bool dispose = false)
    {
        while (children.Count > 0) RemoveChildAt(children.Count - 1, dispose);
    }

    public UiController? GetController(string name) => controllers.Find(controller => controller.Name == name);

    public void AddController(UiController controller)
    {
        controller.Owner = this;
        controllers.Add(controller);
    }

    public override void Dispose()
    {
        if (IsDisposed) return;
        base.Dispose();
        foreach (var child in children.ToArray()) child.Dispose();
    }

    internal override void OnUiChanged()
    {
        // The live list is walked here, so an override in a child must not add or remove its
        // siblings.
        foreach (var child in children) child.OnUiChanged();
    }

    internal override void OnLanguageChanged()
    {
        base.OnLanguageChanged();
        // What is said anew may add rows or take some away.
        foreach (var child in children.ToArray()) child.OnLanguageChanged();
    }

    internal virtual void OnScrolled() => Raise(EventKind.Changed);

    internal void ReorderDrawing()
    {
        drawingOrder = null;
        Note(Changes.Whole);
    }

    protected override void OnCopied(UiObject source)
    {
        base.OnCopied(source);
        var template = (UiComponent)source;
        // The copy needs a list of its own before it is filled, or its children would land in the
        // template.
        children = [];
        drawingOrder = null;
        controllers = [.. template.controllers.Select(controller => controller.CopyFor(this))];
        foreach (var child in template.children)
        {
            var copy = child.Copy();
            copy.Parent = this;
            children.Add(copy);
        }

        // Comes after the children and controllers are copied in template order, because objects
        // are paired by their position in Descendants and controllers by index.
        UiController.MoveLooks(template, this);
        CopyScroller();
    }

    /// <summary>
    /// An override must call the base, or a sorted drawing order would still paint a removed child
    /// and miss a new one.
    /// </summary>
    protected virtual void OnChildrenChanged()
    {
        ReorderDrawing();
        InvalidateLayout();
    }

    private protected override SKRectI RefreshBelow(SKRectI own, bool moved, DirtyRegion? dirty)
    {
        // With the scroll position at (0, 50) the children are shifted by -50 in y before the
        // component's own transform applies.
        var above = Scroller is null ? ToPixels : Matrix3x2.CreateTranslation(-Scroller.Position) * ToPixels;
        // A clipping component covers only its own rectangle. Otherwise the children's rectangles
        // are joined to it, and an unseen group with children starts from empty, so that it covers
        // just the rectangle around them.
        var covered = ClipsContent || IsSeen || ChildCount == 0 ? own : SKRectI.Empty;
        foreach (var child in children)
        {
            child.Refresh(above, moved, dirty);
            if (!ClipsContent && !child.Covered.IsEmpty) covered = covered.IsEmpty ? child.Covered : SKRectI.Union(covered, child.Covered);
        }

        return covered;
    }

    private protected override void PaintBelow(Painter painter, SKRectI part)
    {
        if (children.Count == 0) return;
        var clips = ClipsContent;
        if (clips)
        {
            painter.Canvas.Save();
            ClipTo(painter.Canvas);
        }

        // Only the children fade at the edges, not the ground below them.
        var fades = Scroller is { Fade: > 0f, CanMove: true };
        if (fades) painter.Canvas.SaveLayer(null);

        foreach (var child in InDrawingOrder) child.Paint(painter, part);
        if (!clips) return;
        if (fades)
        {
            SetMatrix(painter.Canvas);
            Scroller!.DrawFades(painter, ArrangedSize);
            painter.Canvas.Restore();
        }

        painter.Canvas.Restore();
    }

    private protected override UiObject? HitBelow(Vector2 pixel, bool takersOnly, Vector2 touchSize)
    {
        var order = InDrawingOrder;
        // Goes backwards through the painting order, so that of overlapping children the topmost
        // gets the hit.
        for (var i = order.Count - 1; i >= 0; i--)
            if (order[i].Hit(pixel, takersOnly, touchSize) is { } hit) return hit;
        return null;
    }
}
