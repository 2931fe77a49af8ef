using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Takes a body on a way of its own, so that a point or some parts of it come to where they are seen well.</summary>
public sealed class BodyGlide(Entity body, Entity models, LookedAtPoint lookedAt)
{
    private const float GlideTime = 0.9f;

    private Routine? way;

    /// <param name="view">Lets no hand move the body until it has arrived.</param>
    /// <param name="point">The point among the models.</param>
    /// <param name="arrived">Called only when nothing has stopped the body before.</param>
    public void Start(IPartsView view, Vector3 point, Action? arrived = null) => Start(view.SetModelOperator, point, arrived);

    /// <summary>The same for a body that belongs to no view.</summary>
    public void Start(Action<bool> setModelOperator, Vector3 point, Action? arrived = null) =>
        Go(
            setModelOperator, models.Transform.ToWorld(point),
            () =>
            {
                var goal = BodyMotion.FocusPosition(body.Transform, models.Transform, point);
                RoomFit.Of(body.World)?.SetGoal(body.Transform, BodyStance.Of(body.Transform) with { Position = goal });
                return body.World.Tweens.Move(body.Transform, goal, GlideTime);
            },
            arrived);

    /// <summary>Turns the body and brings some of its parts so close that they fill a share of the free room.</summary>
    /// <param name="setModelOperator">Lets no hand move the body until it has arrived.</param>
    /// <param name="parts">What is to be seen, all of it below the body.</param>
    /// <param name="rotation">How the body is turned in the end.</param>
    /// <param name="share">How much of the room the parts take; less leaves more to see around them.</param>
    /// <param name="turned">Called in every frame of the way.</param>
    /// <param name="arrived">Called only when nothing has stopped the body before.</param>
    public void ComeClose(Action<bool> setModelOperator, IReadOnlyCollection<Entity> parts, Quaternion rotation, float share, Action? turned = null, Action? arrived = null)
    {
        if (RoomFit.Of(body.World) is not { } fit) return;
        fit.LeavePose(body.Transform);
        if (fit.StanceFor(body.Transform, parts, rotation, share) is not { } aim) return;
        fit.LetGo(body.Transform);
        Go(
            setModelOperator, body.Transform.ToWorld(aim.Middle),
            () =>
            {
                fit.SetGoal(body.Transform, aim.Stance, (parts, aim.Middle, share));
                return Fly(body.Transform, aim.Stance, aim.Middle, GlideTime).OnUpdated(() => turned?.Invoke());
            },
            arrived);
    }

    /// <summary>Takes a body to another stance, while a point of its own goes there straight.</summary>
    public static Tween Fly(Transform body, BodyStance stance, Vector3 point, float seconds) => body.Entity.World.Tweens.Start(body, seconds, () =>
    {
        var start = BodyStance.Of(body);
        return share => start.Towards(stance, point, share).ApplyTo(body);
    });

    private void Go(Action<bool> setModelOperator, Vector3 looked, Func<Tween> start, Action? arrived)
    {
        way?.Stop();
        RoomFit.Of(body.World)?.LeavePose(body.Transform);
        lookedAt.Set(looked);
        body.World.Tweens.Stop(body.Transform);
        way = body.World.Routines.Start(body, Steps());

        IEnumerator<Step?> Steps()
        {
            var hasArrived = false;
            setModelOperator(false);
            yield return start().OnCompleted(() => hasArrived = true);
            RoomFit.Of(body.World)?.SetGoal(body.Transform, null);
            // Also when something else took the body over: hands must never stay locked out.
            setModelOperator(true);
            if (hasArrived) arrived?.Invoke();
        }
    }
}
