namespace Osmer.Core.Data;

/// <summary>One label that is pinned on the body.</summary>
public sealed class MarkerViewLabelEntity
{
    public string? mvNo;

    /// <summary>Given by the server.</summary>
    public string? mvlId;

    /// <summary>The name in its box.</summary>
    public string? cnName;

    /// <summary>The part that it is pinned to.</summary>
    public string? smName;
    public string? introduction;

    /// <summary>Where its ball stood in the world.</summary>
    public string? ballCameraParams;

    /// <summary>Where its box stood, in pixels from the bottom left.</summary>
    public string? labelCameraParams;

    internal MarkerViewLabelEntity WithoutNumbers()
    {
        var copy = (MarkerViewLabelEntity)MemberwiseClone();
        (copy.mvNo, copy.mvlId) = ("", "");
        return copy;
    }
}
