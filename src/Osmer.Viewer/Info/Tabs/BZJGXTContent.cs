namespace Osmer.Viewer.Info;

/// <summary>The landmarks, structures or form parts of a bone.</summary>
public sealed class BZJGXTContent : Content
{
    public List<BZJGXT>? BZJGXTList;
}
