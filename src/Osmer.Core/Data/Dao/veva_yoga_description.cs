namespace Osmer.Core.Data;

/// <summary>What a yoga posture does for one muscle.</summary>
public sealed record veva_yoga_description
{
    public int am_id { get; set; }
    public string am_no { get; set; } = "";
    public string am_ch_name { get; set; } = "";
    public string jr_name { get; set; } = "";
    public string jr_description { get; set; } = "";
}
