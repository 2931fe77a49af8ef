using System.Numerics;

namespace Osmer.Content.Acupuncture;

/// <summary>Where a needle enters the skin and how deep it goes.</summary>
/// <param name="Meets">The part that must be spared and that no way leads past; none when all is well.</param>
internal sealed record NeedleWay(Vector3 Entry, Vector3 Tip, string? Meets = null)
{
    public Vector3 Direction => Vector3.Normalize(Tip - Entry);
}
