namespace Osmer.Core.Data;

/// <summary>One image of a mark.</summary>
public sealed class MarkerImgEntity
{
    public string? imgId;
    public string? mkNo;
    public string? width;
    public string? height;
    public string? startIndex;
    public string? endIndex;
}
