namespace Osmer.Content.Parts;

/// <summary>The nerve or the artery of a muscle.</summary>
/// <param name="Parts">Itself, or the trunk from which its branch comes; none when the body has neither.</param>
/// <param name="Branch">The name of what reaches the muscle, where the body doesn't have that.</param>
public sealed record Supply(IReadOnlyList<PartEntry> Parts, Naming? Branch)
{
    public bool IsSharedWith(Supply other) => Branch == other.Branch && (Branch is not null || Parts.Intersect(other.Parts).Any());
}
