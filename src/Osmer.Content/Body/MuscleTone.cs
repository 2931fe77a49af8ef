using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Muscles differ a little from each other in colour, which parts them for the eye; the pieces of one belly don't.</summary>
internal static class MuscleTone
{
    private const float Contrast = 0.14f;

    public static float Of(Part muscle) => 1 + Contrast * Rough.Noise(new Vector3((muscle.Belly ?? muscle.Name).Sum(letter => letter) * 0.37f, 0.5f, 0.5f));
}
