namespace Osmer.Core.Data;

/// <summary>One painted board of a mark.</summary>
public sealed class MarkerDrawEntity
{
    public string? drawId;
    public string? drawNo;
    public string? drawName;
    public string? drawDepth;

    /// <summary>Two rotations, three vectors and a depth, with "|" between them.</summary>
    public string? drawPostion;
    public string? iconUrl;
    public string? mkNo;
    public string? drawSort;

    /// <summary>The board's picture on the server, and on this device.</summary>
    public string? generateImgUrl;
    public string? loacalImgUrl;

    public MarkerDrawEntity Copy() => (MarkerDrawEntity)MemberwiseClone();
}
