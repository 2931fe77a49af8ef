/*
 * Holds one pelvic floor animation, with its cameras, texts and model names, as plain texts that
 * start empty. No property is marked as the primary key, unlike in many of the neighbouring
 * records.
 */
namespace Osmer.Core.Data;

/// <summary>An animation of the pelvic floor.</summary>
public sealed record veva_gupen_animation
{
    /// <summary>
    /// A text here, while veva_yoga_description has a whole number under the same name.
    /// </summary>
    public string am_id { get; set; } = "";
    public string am_no { get; set; } = "";
    public string am_ch_name { get; set; } = "";
    public string camera_params_L { get; set; } = "";
    public string camera_params_R { get; set; } = "";
    public string range { get; set; } = "";
    public string am_unit { get; set; } = "";
    public string am_type_text { get; set; } = "";
    public string description { get; set; } = "";
    /// <summary>
    /// This and the other lists are single texts; whoever uses them has to split them.
    /// </summary>
    public string suoduanji_list { get; set; } = "";
    public string yanchangji_list { get; set; } = "";
    public string other_model_list { get; set; } = "";
    public string am_start_text { get; set; } = "";
    public string am_end_text { get; set; } = "";
    public string guanzhuangmian_model_name { get; set; } = "";
    public string shizhuangmian_model_name { get; set; } = "";
    public string shuipingmian_model_name { get; set; } = "";
    public string url { get; set; } = "";
    public string tpose { get; set; } = "";
}
