using System.Numerics;
using Osmer.Ui;

namespace Osmer.Courseware;

/// <summary>Starts the tweens by which pictures come and go.</summary>
public sealed class AnimationFactory(Tweens tweens)
{
    private const int Sweeps = 100;

    public void ExcuteAppearAnim(AnimationTypeProperty property) => ExcuteFadeAnim(property);

    public void ExcuteWipeAnim(AnimationTypeProperty property) => ExcuteFadeAnim(property);

    public void ExcuteFadeAnim(AnimationTypeProperty property) => Run(property, Ease.Linear, part => property.uiRectTrans.Alpha = part);

    public void ExcuteScaleFadeAnim(AnimationTypeProperty property) =>
        Run(property, Ease.OutCubic, part => property.uiRectTrans.Alpha = property.uiRectTrans.Scale = part);

    public void ExcuteFlyEnterAnim(AnimationTypeProperty property, DirectionType directType)
    {
        var startPos = property.ConvertFlyDirection(directType);
        Run(property, Ease.Linear, part => property.uiRectTrans.Shift = startPos * (1 - part));
    }

    /// <summary>Fades a picture out where it stands.</summary>
    public void BackExcuteFadeAnim(AnimationTypeProperty property)
    {
        var (picture, from) = (property.uiRectTrans, property.uiRectTrans.Alpha);
        tweens.Stop(picture);
        Run(property, Ease.Linear, part => picture.Alpha = from * (1 - part));
    }

    /// <summary>Sweeps an object from one side of a centre to the other, again and again; a negative range goes leftwards.</summary>
    public Tween ExcuteLoopHorizontalAnim(UiObject rectTrans, float rangeValue, Vector3 center, float loopTime) =>
        tweens.Value(rectTrans, center.X - rangeValue, center.X + rangeValue, loopTime, x => rectTrans.Shift = rectTrans.Shift with { X = x }).With(Ease.Linear).Repeat(Sweeps);

    private void Run(AnimationTypeProperty property, Ease ease, Action<float> apply)
    {
        // The first picture must not wait for the tween's first turn.
        apply(property.modetime > 0 ? 0 : 1);
        if (property.modetime > 0) tweens.Value(property.uiRectTrans, 0f, 1f, property.modetime, apply).With(ease);
    }
}
