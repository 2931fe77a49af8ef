/*
 * Moves or resizes an object by as much as its sibling has changed since the last look. The
 * constructor records where the sibling stands; Follow, which Relations.Apply calls once the
 * children are arranged, adds the difference to the child and records the new state. What else has
 * moved the child in between is therefore kept.
 */
using System.Numerics;

namespace Osmer.Ui;

/// <summary>An object's tie to one of its siblings.</summary>
internal sealed class Tie(UiObject target, RelationKind kind)
{
    private Vector2 place = target.Position;
    private Vector2 size = target.Size;

    public UiObject Target { get; } = target;

    public RelationKind Kind { get; } = kind;

    public void Follow(UiObject child)
    {
        var (newPlace, newSize) = (Target.Position, Target.Size);
        var moved = newPlace - place;
        var grown = newSize - size;
        (place, size) = (newPlace, newSize);
        if (moved == Vector2.Zero && grown == Vector2.Zero) return;
        switch (Kind)
        {
            case RelationKind.Size:
                child.Size += grown;
                break;
            case RelationKind.Width:
                child.Width += grown.X;
                break;
            case RelationKind.Height:
                child.Height += grown.Y;
                break;
            case RelationKind.Left:
                child.X += moved.X;
                break;
            case RelationKind.Right:
                // The right edge shifts by both: a sibling moved by 10 and grown by 20 pushes the
                // child by 30, where Left gives 10 and Centre 20.
                child.X += moved.X + grown.X;
                break;
            case RelationKind.Top:
                child.Y += moved.Y;
                break;
            case RelationKind.Bottom:
                child.Y += moved.Y + grown.Y;
                break;
            case RelationKind.Centre:
                child.X += moved.X + grown.X / 2f;
                break;
            case RelationKind.Middle:
                child.Y += moved.Y + grown.Y / 2f;
                break;
        }
    }
}
