namespace Osmer.Core.Data;

/// <summary>The packaged list of videos and of the structures that they belong to.</summary>
public sealed class VevaMenu
{
    public VevaVideo[] VideoList = [];
    public VevaMenuItem[] refList = [];
}
