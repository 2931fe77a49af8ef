/*
 * Holds one nerve with its models, camera and video address as plain texts, keyed by id.
 */
namespace Osmer.Core.Data;

/// <summary>A nerve of the entrapment views.</summary>
public sealed record veva_kaya_nerve
{
    [PrimaryKey]
    public string id { get; set; } = "";

    /// <summary>
    /// Not the key; veva_kaya_info has a property of the same name.
    /// </summary>
    public string nevel_no { get; set; } = "";
    public string ch_name { get; set; } = "";
    public string load_nerve { get; set; } = "";
    public string info { get; set; } = "";
    public string muscle { get; set; } = "";
    public string load_muscle { get; set; } = "";
    public string noun_no { get; set; } = "";
    public string camera_params { get; set; } = "";

    public string dingwei_video_url { get; set; } = "";
}
