namespace Osmer.Content;

/// <summary>Ways from 0 to 1 that don't begin or end with a jerk.</summary>
internal static class Easing
{
    /// <summary>Begins and ends gently; what lies outside of 0 and 1 stays at them.</summary>
    public static float Soft(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }
}
