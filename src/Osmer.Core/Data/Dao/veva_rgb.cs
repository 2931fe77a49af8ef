/*
 * Holds one muscle with the colours, models, cameras and texts of its two ends, keyed by mod_name.
 * ResBzjgDaoImpl.queryVevaRgb reads the table of the same name directly and returns a VevaRgb
 * instead.
 */
namespace Osmer.Core.Data;

/// <summary>Origin and insertion of a muscle, as colours on the bones.</summary>
public sealed record veva_rgb
{
    [PrimaryKey]
    public string mod_name { get; set; } = "";

    public string ch_name { get; set; } = "";
    public string en_name { get; set; } = "";
    public string load_model_list { get; set; } = "";
    public string stop_model { get; set; } = "";
    public string stop_highlight_model { get; set; } = "";
    public string stop_camera_params { get; set; } = "";
    public string start_model { get; set; } = "";
    public string start_highlight_model { get; set; } = "";
    public string start_camera_params { get; set; } = "";
    /// <summary>
    /// The parts of both colours are declared in the order r, b, g, so take them by name and not by
    /// position.
    /// </summary>
    public string qr { get; set; } = "";
    public string qb { get; set; } = "";
    public string qg { get; set; } = "";
    public string zr { get; set; } = "";
    public string zb { get; set; } = "";
    public string zg { get; set; } = "";
    public string start_desc { get; set; } = "";
    public string stop_desc { get; set; } = "";
    /// <summary>
    /// VevaRgb keeps only one of these two lists, in sq_load_model_list.
    /// </summary>
    public string s_load_model_list { get; set; } = "";
    public string q_load_model_list { get; set; } = "";
    public string camera_params { get; set; } = "";
}
