namespace Osmer.Information;

/// <summary>The landmarks, structures or form parts of a bone.</summary>
public sealed class BZJGXTContent : Content
{
    public List<BZJGXT>? BZJGXTList;
}
