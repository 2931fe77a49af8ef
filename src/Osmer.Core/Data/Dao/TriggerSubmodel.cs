/*
 * Holds one trigger point as plain texts, keyed by trigger_id. Each text starts empty rather than
 * null, so a new record can be read before it is filled.
 */
namespace Osmer.Core.Data;

/// <summary>A trigger point with its muscles and its camera.</summary>
public sealed record TriggerSubmodel
{
    [PrimaryKey]
    public string trigger_id { get; set; } = "";

    public string en_name { get; set; } = "";
    public string ch_name { get; set; } = "";
    public string tenton_quyu { get; set; } = "";
    public string camera_params { get; set; } = "";
    public string trigger_no { get; set; } = "";
    public string noun_no { get; set; } = "";
    public string hide_muscle { get; set; } = "";
    public string height_muscle { get; set; } = "";
}
