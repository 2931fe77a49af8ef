using System.Numerics;

namespace Osmer.Content.Acupuncture;

/// <summary>Where a needle enters the skin and how deep it goes.</summary>
/// <param name="Meets">The part that must be spared and that no way leads past; none when all is well.</param>
internal sealed record NeedleWay(Vector3 Entry, Vector3 Tip, string? Meets = null)
{
    public float Length => Vector3.Distance(Entry, Tip);

    public Vector3 Direction => Vector3.Normalize(Tip - Entry);

    public NeedleWay Longer(float by) => by > 0 ? this with { Tip = Tip + Direction * by } : this;

    /// <summary>How far a place is from it.</summary>
    public float Away(Vector3 place) => Vector3.Distance(place, Entry + Direction * Math.Clamp(Vector3.Dot(place - Entry, Direction), 0, Length));
}
