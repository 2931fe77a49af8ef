/*
 * Turns the share of a run's time into the share of its way, which Tween.MoveTo hands to the
 * action that makes the change.
 */
namespace Osmer.Engine;

/// <summary>The curves of the eases, from 0 to 1.</summary>
public static class EaseCurves
{
    /// <summary>
    /// Lets OutBack climb to about 1.1, near share 0.58, before it settles at 1.
    /// </summary>
    private const float Overshoot = 1.70158f;

    /// <summary>
    /// The halves of InOutQuad and of InOutCubic both give 0.5 at share 0.5; Linear takes the last
    /// arm.
    /// </summary>
    public static float At(this Ease ease, float share) => ease switch
    {
        Ease.InQuad => share * share,
        Ease.OutQuad => 1f - (1f - share) * (1f - share),
        Ease.InOutQuad => share < 0.5f ? 2f * share * share : 1f - 2f * (1f - share) * (1f - share),
        Ease.InCubic => share * share * share,
        Ease.OutCubic => 1f - MathF.Pow(1f - share, 3f),
        Ease.InOutCubic => share < 0.5f ? 4f * share * share * share : 1f - 4f * MathF.Pow(1f - share, 3f),
        Ease.InSine => 1f - MathF.Cos(share * MathF.PI / 2f),
        Ease.OutSine => MathF.Sin(share * MathF.PI / 2f),
        Ease.InOutSine => 0.5f - 0.5f * MathF.Cos(share * MathF.PI),
        Ease.OutBack => 1f + (Overshoot + 1f) * MathF.Pow(share - 1f, 3f) + Overshoot * MathF.Pow(share - 1f, 2f),
        _ => share,
    };
}
