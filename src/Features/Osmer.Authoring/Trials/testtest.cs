using System.Numerics;

namespace Osmer.Authoring;

/// <summary>Tries turning an entity with the mouse about the place of its child. Nothing in this program carries it; scenes and panels that authors make can.</summary>
#pragma warning disable CS8981 // Whoever tries it out adds it by this name.
public sealed class testtest(Transform child) : Component
#pragma warning restore CS8981
{
    /// <summary>The mouse's movement counts in steps of ten pixels.</summary>
    private const float StepsPerPixel = 0.1f;

    private Vector2 before;

    public float OffsetX { get; set; }

    public float OffsetY { get; set; }

    public float speed { get; set; } = 6;

    public static Vector3 GetWorldPosition(Vector3 position, Vector3 eulerAngles) => Vector3.Transform(position, Angles.FromEuler(eulerAngles));

    public void RotateAround(Transform parent, Vector3 localPosition)
    {
        var offset = localPosition * parent.LocalScale.X;
        var pivot = parent.Position + GetWorldPosition(offset, parent.Euler);
        parent.Rotation = Angles.FromEuler(new Vector3(OffsetY, -OffsetX, 0) * speed) * parent.Rotation;
        parent.Position = pivot - GetWorldPosition(offset, parent.Euler);
    }

    protected override void OnUpdate()
    {
        var input = World.Input;
        var moved = (input.MousePosition - before) * StepsPerPixel;
        before = input.MousePosition;
        if (!input.MouseHeld(MouseButton.Left) || input.MousePressed(MouseButton.Left)) return;
        (OffsetX, OffsetY) = (moved.X, moved.Y);
        RotateAround(Transform, child.LocalPosition);
    }
}
