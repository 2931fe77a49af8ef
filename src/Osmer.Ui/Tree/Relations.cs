namespace Osmer.Ui;

/// <summary>Ties objects to their parent or to a sibling, so that they follow its edges.</summary>
internal static class Relations
{
    /// <summary>Ties the object to its parent, from where both stand now.</summary>
    public static void TieToParent(UiObject child, RelationKind kind)
    {
        var parent = child.Parent!;
        var (size, room) = (child.Size, parent.Size);
        var (x, y) = (child.X, child.Y);
        switch (kind)
        {
            case RelationKind.Size:
                child.Across = Place.Between(x, room.X - x - size.X);
                child.Down = Place.Between(y, room.Y - y - size.Y);
                break;
            case RelationKind.Width:
                child.Across = Place.Between(x, room.X - x - size.X);
                break;
            case RelationKind.Height:
                child.Down = Place.Between(y, room.Y - y - size.Y);
                break;
            case RelationKind.Right:
                child.Across = Place.At(x, child.Across.FixedLength).WithAnchor(1f, x + size.X - room.X);
                break;
            case RelationKind.Bottom:
                child.Down = Place.At(y, child.Down.FixedLength).WithAnchor(1f, y + size.Y - room.Y);
                break;
            case RelationKind.Centre:
                child.Across = Place.At(x, child.Across.FixedLength).WithAnchor(0.5f, x + size.X / 2f - room.X / 2f);
                break;
            case RelationKind.Middle:
                child.Down = Place.At(y, child.Down.FixedLength).WithAnchor(0.5f, y + size.Y / 2f - room.Y / 2f);
                break;
        }
    }

    /// <summary>Moves the children that are tied to a sibling which has moved.</summary>
    public static void Apply(UiComponent parent)
    {
        foreach (var child in parent.Children)
        {
            if (child.Ties is null) continue;
            foreach (var tie in child.Ties) tie.Follow(child);
        }
    }
}
