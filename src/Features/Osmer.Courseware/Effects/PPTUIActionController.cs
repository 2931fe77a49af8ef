/*
 * Turns a step's mode into a call on the factory, which runs the tween on the picture. Entering
 * has an effect for each mode, leaving has one for all.
 */
using System.Numerics;
using Osmer.Ui;

namespace Osmer.Courseware;

/// <summary>Chooses the effect of a step.</summary>
public sealed class PPTUIActionController(Tweens tweens)
{
    private readonly AnimationFactory animFact = new(tweens);

    public void DoPPTAnimation(PPTAnimation pptAnimation, PagePicture uiRectTrans, bool isEnter)
    {
        // A step without an effect gets no time, so the factory applies the final state at once
        // and starts no tween.
        var property = new AnimationTypeProperty(uiRectTrans, pptAnimation.mode == AnimationType.NONE ? 0 : pptAnimation.modetime);
        if (!isEnter)
        {
            // The mode is ignored here: a picture that flew in still fades out in place, from
            // whatever alpha it has.
            animFact.BackExcuteFadeAnim(property);
            return;
        }

        // Has to come before the effect, which sets its own starting state; for a mode without a
        // case, this alone brings the picture.
        uiRectTrans.Reset(isShown: true);
        switch (pptAnimation.mode)
        {
            case AnimationType.APPEAR:
                animFact.ExcuteAppearAnim(property);
                break;
            case AnimationType.FLY:
                animFact.ExcuteFlyEnterAnim(property, pptAnimation.direction);
                break;
            case AnimationType.FADE:
                animFact.ExcuteFadeAnim(property);
                break;
            case AnimationType.FADEDZOOM:
                animFact.ExcuteScaleFadeAnim(property);
                break;
            case AnimationType.WIPE:
                animFact.ExcuteWipeAnim(property);
                break;
        }
    }

    public Tween DoGuideAnimation(UiObject rectTrans, float rangeValue, Vector3 center, float loopTime) =>
        animFact.ExcuteLoopHorizontalAnim(rectTrans, rangeValue, center, loopTime);
}
