namespace Osmer.Information;

/// <summary>Takes two entries with the same number for the same animation.</summary>
public sealed class AnimationListEquality : IEqualityComparer<Animation>
{
    public bool Equals(Animation? x, Animation? y) => x?.am_no == y?.am_no;

    public int GetHashCode(Animation? animation) => animation?.am_no.GetHashCode() ?? 0;
}
