using System.Numerics;

namespace Osmer.Authoring;

/// <summary>
/// Tries the plainest gestures: one finger turns the first child of a model, two scale the model.
/// Nothing in this program carries it; scenes and panels that authors make can.
/// </summary>
public sealed class SimpleRotateScale(Transform model) : Component
{
    private Vector2 oldPos1, oldPos2, temPos1one;

    public float scaleSpeed { get; set; } = 1.025f;

    public float xSpeed { get; set; } = -10;

    protected override void OnUpdate()
    {
        if (World.Input.Touches is [var only]) Turn(only);
        else if (World.Input.Touches is [var one, var other] && (one.Phase == TouchPhase.Moved || other.Phase == TouchPhase.Moved)) Scale(one.Position, other.Position);
    }

    private void Turn(Touch touch)
    {
        if (touch.Phase == TouchPhase.Began) EngineLog.Write($"TEMPOSLONE:{temPos1one = touch.Position}");
        if (touch.Phase != TouchPhase.Moved) return;
        var angle = (touch.Position.X - temPos1one.X) * xSpeed * World.Clock.FrameTime;
        EngineLog.Write($"{angle}");
        if (model.Entity.Children is [var first, ..]) first.Transform.LocalRotation *= Angles.FromEuler(0, angle, 0);
        temPos1one = touch.Position;
    }

    private void Scale(Vector2 one, Vector2 other)
    {
        var factor = Vector2.Distance(one, other) > Vector2.Distance(oldPos1, oldPos2) ? scaleSpeed : 1 / scaleSpeed;
        model.LocalScale = new Vector3(model.LocalScale.X * factor);
        (oldPos1, oldPos2) = (one, other);
    }
}
