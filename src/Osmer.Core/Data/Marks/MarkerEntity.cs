using Newtonsoft.Json;

namespace Osmer.Core.Data;

/// <summary>A mark: a teaching view that a user has saved.</summary>
public sealed class MarkerEntity
{
    public string? mkNo;
    public string? title;
    public string? note;
    public string? labels;
    public string? iconUrl;
    public string? nounNo;
    public int width;
    public int height;

    /// <summary>The compact snapshot of the view.</summary>
    public string? markData;
    public string? btnType;
    public List<MarkerViewEntity> markerViews = [];
    public List<MarkerDrawEntity> markerDraws = [];
    public List<MarkerImgEntity> markerImgs = [];
    public MarkerCutEntity? markerCuts;
    public string? business;

    /// <summary>Tells the server that a mark which is sent once more, because no answer came, is the same; only new marks need it.</summary>
    [JsonIgnore]
    public string SaveKey { get; init; } = Guid.NewGuid().ToString("N");

    /// <summary>Another record with the same values; the lists are shared.</summary>
    public MarkerEntity Copy() => (MarkerEntity)MemberwiseClone();
}
