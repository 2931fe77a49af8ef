/*
 * Holds one structure's entry as plain text fields that can be set only while the record is made.
 * A field that isn't set is empty and not null. Two entries are equal when all their fields hold
 * the same text.
 */
namespace Osmer.Core.Data;

/// <summary>A structure as the earlier app's list has it. Nothing in this program reads one; it is there for later modules and hosts.</summary>
public sealed record App
{
    public string youke_use { get; init; } = "";

    public string platform { get; init; } = "";

    public string struct_state { get; init; } = "";

    public string fy_id { get; init; } = "";

    public string fy_name { get; init; } = "";

    public string Introduce { get; init; } = "";

    public string struct_id { get; init; } = "";

    /// <summary>
    /// Text like the rest: sorted as it stands, "10" comes before "9", so parse it first where the
    /// number counts.
    /// </summary>
    public string struct_sort { get; init; } = "";

    public string function_type { get; init; } = "";

    public string struct_sell_amount { get; init; } = "";

    public string visibel_identity { get; init; } = "";

    public string struct_name { get; init; } = "";

    public string struct_code { get; init; } = "";

    public string ab_path { get; init; } = "";

    public string xml_path { get; init; } = "";

    public string model_scope { get; init; } = "";

    public string app_type { get; init; } = "";

    public string app_id { get; init; } = "";

    public string app_version { get; init; } = "";

    public string update_flag { get; init; } = "";

    public string ab_list { get; init; } = "";

    /// <summary>
    /// No bool in spite of its name: unset it is "", so test it by comparing texts.
    /// </summary>
    public string isTablet { get; init; } = "";

    public string JumpState { get; init; } = "";

    public string signModelName { get; init; } = "";

    public string tissueModelName { get; init; } = "";

    public string interior_meridian { get; init; } = "";
}
