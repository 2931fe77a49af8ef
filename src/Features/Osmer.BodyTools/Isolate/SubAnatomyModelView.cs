using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>Shows some parts of another view alone, in the middle and as large as the room allows, and takes them apart.</summary>
public class SubAnatomyModelView(BaseOsmerScene scene, Vector3 location, AnatomyModelView? parent, string submodellist, string sceneType, bool singleModel)
    : FullAnatomyModelView(scene, location, parent, submodellist, sceneType)
{
    private const float MoveSeconds = 0.5f;

    /// <summary>The body shrinks to this share of its size, to make room for the parts.</summary>
    private const float ExplodedSize = 0.5f;

    private Vector3 boomCenter;
    private Vector3 startScale;
    private Vector3 startFirstPosition;
    private Vector3 startSecondPosition;
    private bool isFitted;
    private Explosion? explosion;
    private Tween? movement;

    /// <summary>The parts have begun to fly apart, or to come together.</summary>
    public event Action? BoomChanged;

    /// <summary>What was isolated is one thing for the user.</summary>
    public bool isSingleModel { get; } = singleModel;

    public bool isBoomFlag { get; private set; }

    /// <summary>The fit has ended and nothing moves.</summary>
    public override bool IsAtRest => isFitted && movement is not { IsDone: false };

    /// <summary>Whether the parts have flown apart.</summary>
    public override object? Kept
    {
        get => isBoomFlag ? true : null;
        set
        {
            if (value is true) BoomAll(false);
        }
    }

    private Transform Body => ModelOperatorHandle!.newEntita.Transform;

    private Transform Models => ModelOperatorHandle!.modelParent.Transform;

    private Tweens Tweens => Scene.SceneRoot.World.Tweens;

    /// <summary>Gathers the parts at once and fits them anew; of the parent's camera only the side from which it looked is kept.</summary>
    public override void ResetCamera()
    {
        movement?.Stop();
        explosion?.Spread(0);
        explosion = null;
        SetBoomFlag(false);
        base.ResetCamera();
        RoomFit.Of(Body.Entity.World)?.Show(Body, Framing.None);
        Body.LocalScale = Vector3.One;
        Body.Position = new Vector3(0, 0, BodyMotion.StandardDepth);
        osmer_log.osmer_write_log("computing the rotation center");
        // Not the middle between the parts' centres: a long bone beside a small one would leave the screen at one end.
        boomCenter = Models.ToLocal(GetBounds().Centre);
        Models.LocalPosition = -boomCenter;
        isFitted = false;
        BoxControll.instance.isNeedRecord = true;
        BoxControll.instance.StartTrigger(this);
    }

    /// <summary>Who knows how the body stood doesn't want it to grow to that first.</summary>
    public override void ChangeCamera(touch_params Params)
    {
        base.ChangeCamera(Params);
        if (!isFitted && Body.LocalScale != Vector3.One) BoxControll.instance.EndTrigger();
    }

    public override void Exit()
    {
        movement?.Stop();
        base.Exit();
    }

    /// <summary>Notes how the body stands at the end of the fit; exploding begins there, and gathering ends there.</summary>
    public void SaveDataForBooM()
    {
        (startScale, startFirstPosition, startSecondPosition) = (Body.LocalScale, Body.LocalPosition, Models.LocalPosition);
        isFitted = true;
    }

    /// <summary>Explodes the parts, or with true gathers them; unless they are at rest, nothing happens.</summary>
    public void BoomAll(bool isBoomBack)
    {
        if (!IsAtRest || isBoomFlag != isBoomBack) return;
        movement = isBoomBack ? Gather(explosion!) : Explode(explosion = new Explosion(this, boomCenter));
        SetBoomFlag(!isBoomBack);
    }

    // The movements are the view's, not the body's: a hand that turns the body stops those, and would leave it torn.
    private TweenSequence Explode(Explosion parts)
    {
        (Body.LocalScale, Body.LocalPosition, Models.LocalPosition) = (startScale, startFirstPosition, startSecondPosition);
        return Tweens.Sequence(this)
            .Append(Tweens.Value(this, startScale, startScale * ExplodedSize, MoveSeconds, scale => Body.LocalScale = scale))
            .Append(Tweens.Value(this, 0f, 1f, MoveSeconds, parts.Spread));
    }

    private TweenSequence Gather(Explosion parts) => Tweens.Sequence(this)
        .Append(Tweens.Value(this, 1f, 0f, MoveSeconds, parts.Spread))
        .Append(Tweens.Start(this, MoveSeconds, PrepareReturn))
        .Call(() => (Models.LocalPosition, explosion) = (startSecondPosition, null));

    private Action<float> PrepareReturn()
    {
        var (scale, position) = (Body.LocalScale, Body.LocalPosition);
        return share => (Body.LocalScale, Body.LocalPosition) = (Vector3.Lerp(scale, startScale, share), Vector3.Lerp(position, startFirstPosition, share));
    }

    private void SetBoomFlag(bool isExploded)
    {
        if (isBoomFlag == isExploded) return;
        isBoomFlag = isExploded;
        BoomChanged?.Invoke();
    }
}
