using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Takes a body on a way of its own, so that a point of it comes to the middle of the screen.</summary>
public sealed class BodyGlide(Entity body, Entity models, LookedAtPoint lookedAt)
{
    private const float GlideTime = 0.9f;

    private Routine? way;

    /// <param name="view">Lets no hand move the body until it has arrived.</param>
    /// <param name="point">The point among the models.</param>
    /// <param name="arrived">Called only when nothing has stopped the body before.</param>
    public void Start(IPartsView view, Vector3 point, Action? arrived = null) => Start(view.SetModelOperator, point, arrived);

    /// <summary>The same for a body that belongs to no view.</summary>
    public void Start(Action<bool> setModelOperator, Vector3 point, Action? arrived = null)
    {
        way?.Stop();
        lookedAt.Set(models.Transform.ToWorld(point));
        body.World.Tweens.Stop(body.Transform);
        way = body.World.Routines.Start(body, Go(setModelOperator, point, arrived));
    }

    private IEnumerator<Step?> Go(Action<bool> setModelOperator, Vector3 point, Action? arrived)
    {
        var hasArrived = false;
        setModelOperator(false);
        yield return body.World.Tweens
            .Move(body.Transform, BodyMotion.FocusPosition(body.Transform, models.Transform, point), GlideTime)
            .OnCompleted(() => hasArrived = true);
        // Also when something else took the body over: hands must never stay locked out.
        setModelOperator(true);
        if (hasArrived) arrived?.Invoke();
    }
}
