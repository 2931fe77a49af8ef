using System.Numerics;
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>The place of a panel's object: between anchors of its parent, counted from the bottom left, y up.</summary>
public sealed class PanelRect : Component
{
    private PanelRect? copiedFrom;

    public PanelRect()
    {
    }

    internal PanelRect(UiObject node) => Node = node;

    /// <summary>The drawn object.</summary>
    public UiObject Node { get; private set; } = null!;

    /// <summary>Draws the object in another layer than its entity's parent, as a menu is.</summary>
    public UiComponent? DrawnIn
    {
        get;
        set
        {
            field = value;
            UiSystem.Of(World).Panels.FollowAgain();
        }
    }

    /// <summary>The lower left anchor, as a share of the parent's size.</summary>
    public Vector2 AnchorMin
    {
        get => new(Node.Across.From, 1f - Node.Down.To);
        set
        {
            Node.Across = Node.Across with { From = value.X };
            Node.Down = Node.Down with { To = 1f - value.Y };
        }
    }

    public Vector2 AnchorMax
    {
        get => new(Node.Across.To, 1f - Node.Down.From);
        set
        {
            Node.Across = Node.Across with { To = value.X };
            Node.Down = Node.Down with { From = 1f - value.Y };
        }
    }

    /// <summary>The point of the object that stands at its position: (0, 0) is its lower left.</summary>
    public Vector2 Pivot
    {
        get => new(Node.Across.Pivot, 1f - Node.Down.Pivot);
        set
        {
            Node.Across = Node.Across with { Pivot = value.X };
            Node.Down = Node.Down with { Pivot = 1f - value.Y };
            Node.Pivot = new Vector2(value.X, 1f - value.Y);
        }
    }

    /// <summary>The pivot's distance from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => new(Node.Across.Offset, -Node.Down.Offset);
        set
        {
            Node.Across = Node.Across with { Offset = value.X };
            Node.Down = Node.Down with { Offset = -value.Y };
        }
    }

    /// <summary>The size; between two anchors, what the object is larger than their distance.</summary>
    public Vector2 SizeDelta
    {
        get => new(
            float.IsNaN(Node.Across.Length) ? Node.Width : Node.Across.Length,
            float.IsNaN(Node.Down.Length) ? Node.Height : Node.Down.Length);
        set
        {
            Node.Across = Node.Across with { Length = value.X };
            Node.Down = Node.Down with { Length = value.Y };
        }
    }

    /// <summary>The lower left corner's distance from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - SizeDelta * Pivot;
        set => SetOffsets(value, OffsetMax);
    }

    public Vector2 OffsetMax
    {
        get => AnchoredPosition + SizeDelta * (Vector2.One - Pivot);
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>The pivot's distance from the parent's pivot.</summary>
    public Vector2 LocalPosition
    {
        get
        {
            var own = Node.Position + Node.Size * new Vector2(Pivot.X, 1f - Pivot.Y);
            return (own - ParentPivot) * new Vector2(1f, -1f);
        }

        set => AnchoredPosition += value - LocalPosition;
    }

    public Vector2 Size => Node.Size;

    public float Width => Node.Width;

    public float Height => Node.Height;

    public Vector2 Scale
    {
        get => Node.Scale;
        set => Node.Scale = value;
    }

    private Vector2 ParentPivot
    {
        get
        {
            if (Node.Parent is not { } parent) return Vector2.Zero;
            var pivot = Entity.Parent?.Get<PanelRect>()?.Pivot ?? new Vector2(0.5f);
            return parent.Size * new Vector2(pivot.X, 1f - pivot.Y);
        }
    }

    /// <summary>The place of an entity; one that has none becomes a plain container, or what is given.</summary>
    public static PanelRect Of(Entity entity, Func<UiObject>? make = null)
    {
        if (entity.Get<PanelRect>() is { } known) return known;
        var node = make?.Invoke() ?? new UiComponent();
        node.Name = entity.Name;
        node.Ui = UiSystem.Of(entity.World);
        var rect = entity.AddComponent(new PanelRect(node));
        node.Ui.Panels.Add(rect);
        return rect;
    }

    public void SetAnchors(Vector2 min, Vector2 max)
    {
        AnchorMin = min;
        AnchorMax = max;
    }

    /// <summary>Puts sizes and places in order now, not at the end of the frame.</summary>
    public void LayoutNow() => UiSystem.Of(World).Update();

    public void SetAsFirstSibling() => Entity.SiblingIndex = 0;

    public void SetAsLastSibling()
    {
        Entity.SiblingIndex = int.MaxValue;
        // Panels at the top are drawn in the order in which they came, whatever holds their entities.
        if (Entity.Parent?.Get<PanelRect>() is null) Node.Parent?.AddChild(Node);
    }

    protected override void CopyFrom(Component source)
    {
        var template = (PanelRect)source;
        copiedFrom = template;
        // The copy of a parent has brought copies of its children along.
        var above = Entity.Parent?.Get<PanelRect>();
        Node = above?.copiedFrom is { } original && original == template.Entity.Parent?.Get<PanelRect>() && template.Node.Parent == original.Node
            ? ((UiComponent)above.Node).GetChildAt(((UiComponent)original.Node).GetChildIndex(template.Node))
            : template.Node.Copy();
        UiSystem.Of(World).Panels.Add(this);
    }

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        var size = max - min;
        SizeDelta = size;
        AnchoredPosition = min + size * Pivot;
    }
}
