using System.Numerics;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Models;

/// <summary>
/// Leads the eye from one picture of the body to the next: what was there stays until the new body stands, then it fades
/// while the camera travels. Body and pose are at their end from the first moment on.
/// </summary>
internal sealed class PicturePassage(Camera camera)
{
    public static readonly float Seconds = Design.Seconds("page");
    private static readonly float FadeSeconds = Design.Seconds("cover");

    /// <summary>A body that stands still for so many frames has found its place.</summary>
    private const int StillFrames = 2;

    /// <summary>A way on which things would grow more is no way, but a flicker.</summary>
    private const float MostGrowth = 40;

    /// <summary>How the body looks to stand, also while the camera travels, and how it did before the change that is under way.</summary>
    private BodyStance? seen, start;
    private Matrix4x4 place;
    private bool isHeld, isLeaving;

    /// <summary>A page without a body stands before the kept picture, which people have long forgotten.</summary>
    private bool isBehindPage;
    private int still;

    /// <summary>The picture stands still, or goes where the next body will be: whoever frames the present one has to wait.</summary>
    public bool IsBusy => isHeld || isLeaving;

    /// <summary>The body is seen where it stands.</summary>
    public bool IsOver => !IsBusy && camera.Travel.IsIdentity;

    /// <summary>The last change began where nobody saw a body, so there is no way for the eye to follow.</summary>
    public bool IsFromGround { get; private set; }

    /// <summary>Nobody sees the body: the loading cover lies over it.</summary>
    public static bool IsCovered => ProductLoadingManager.Instance.HidesBody;

    private static bool IsRunning => FrontView.OwnScene is not { State: not OsmerSceneState.Run };

    private World World => camera.World;

    /// <summary>In a view without a scene a section has the place of the body, which isn't on its way.</summary>
    private static bool IsBodyAway(Transform? models) => models is { Entity.ActiveInHierarchy: false } && FrontView.OwnScene is null;

    /// <summary>The body in front is another one, or has been given another pose.</summary>
    public void Begin()
    {
        isLeaving = false;
        if (IsCovered || isHeld) return;
        if (World.Kept.IsSceneEmpty)
        {
            // Nothing is there that could fade, but the camera may still be on the way on which the last body has left.
            Stop();
            return;
        }

        (isHeld, still, start, IsFromGround) = (true, 0, seen, false);
        World.Kept.Take();
        Stop();
    }

    /// <summary>The same body has been given another pose, from which it goes on by itself: the eye follows it from where it was.</summary>
    public void GoOn(Transform models)
    {
        if (IsCovered || IsBusy) return;
        place = models.LocalToWorld;
        if (StanceOf(place) is { } to) Travel(models, seen, to);
    }

    /// <summary>Comes after all that moves the body in a frame.</summary>
    /// <param name="models">What holds the parts in front; none while no body is there.</param>
    /// <param name="goesItsWay">The body won't stand still soon, and its way is worth seeing.</param>
    public void Follow(Transform? models, bool goesItsWay)
    {
        if (IsCovered) Drop();
        else if (World.Input.IsBusy && !isHeld && !camera.Travel.IsIdentity) Stop();
        var now = models?.LocalToWorld ?? default;
        still = now == place ? still + 1 : 0;
        place = now;
        // A page without a body covers the picture, and uncovers it as it slides away.
        var awaitsBody = models is null && FrontView.OwnScene is not null;
        if (awaitsBody && FrontView.Current is null) isBehindPage = FrontView.OwnScene is { IsStarting: false, IsLeaving: false };
        else if (isBehindPage) LeavePageAtOnce();
        if (isHeld && !awaitsBody && (goesItsWay || still >= StillFrames) && !World.AwaitsPicture && IsRunning)
        {
            if (!World.Kept.IsSceneEmpty) Arrive(models);
            else if (FrontView.Current?.Anatomy is { IsEmpty: true } || IsBodyAway(models)) Arrive(null);
        }
        if (!isHeld && models is not null && camera.Travel.IsIdentity) seen = StanceOf(now);
    }

    /// <summary>The page in front slides away: its body goes ahead to where it has its place in the one below. False when it can't, or is on its way.</summary>
    public bool Leave(Transform models, Transform below)
    {
        if (isLeaving || isHeld || IsCovered || FrontView.OwnScene is not { IsLeaving: true } scene || !models.Entity.IsBelow(scene.SceneRoot)) return false;
        isLeaving = true;
        return StanceOf(below.LocalToWorld) is { } to && Travel(models, seen, to);
    }

    private static BodyStance? StanceOf(Matrix4x4 place) =>
        Matrix4x4.Decompose(place, out var scale, out var rotation, out var position) && scale.X > 0 && MathF.Abs(scale.X - scale.Y) < scale.X / 100
            ? new BodyStance(position, rotation, scale.X)
            : null;

    /// <summary>The page hasn't slid away, but made room for another view, which comes out of the empty ground behind it.</summary>
    private void LeavePageAtOnce()
    {
        (isBehindPage, start, IsFromGround) = (false, null, true);
        if (isHeld) World.Kept.Take();
    }

    private void Arrive(Transform? models)
    {
        isHeld = false;
        World.Tweens.Value(this, 1f, 0f, FadeSeconds, share => World.Kept.Share = share).With(Ease.InOutQuad);
        if (models is not null && StanceOf(place) is { } to) Travel(models, start, to);
    }

    /// <summary>Has the models look as if they went from one stance to another, wherever they stand.</summary>
    private bool Travel(Transform models, BodyStance? origin, BodyStance to)
    {
        if (origin is not { } from || from == to || !Matrix4x4.Invert(place, out var back)) return false;
        if (MathF.Max(from.Scale / to.Scale, to.Scale / from.Scale) > MostGrowth) return false;
        var (middle, end) = (models.ToLocal(Bounds.Of(models.Entity).Centre), StanceOf(place));
        World.Tweens.Value(this, 0f, 1f, Seconds, share =>
        {
            var now = from.Towards(to, middle, share);
            seen = now;
            camera.Travel = share == 1 && to == end ? Matrix4x4.Identity : back * now.ToMatrix();
        }).With(Ease.InOutQuad);
        return true;
    }

    /// <summary>The picture is where the body is, as when a hand wants to move that.</summary>
    private void Stop()
    {
        World.Tweens.Stop(this);
        camera.Travel = Matrix4x4.Identity;
        if (!isHeld) World.Kept.Share = 0;
    }

    private void Drop()
    {
        if (!isHeld && camera.Travel.IsIdentity && World.Kept.Share == 0) return;
        (isHeld, seen) = (false, null);
        Stop();
    }
}
