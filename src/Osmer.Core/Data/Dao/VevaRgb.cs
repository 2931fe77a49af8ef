/*
 * Joins a box from veva_rgb_split_img with the muscle texts from veva_rgb in one record, which
 * can't change after creation. ResBzjgDaoImpl.queryVevaRgb runs the join and calls Read for the
 * one row it keeps. The properties of the box are inherited from VevaRgbSplitImg, but Read fills
 * them here together with the others.
 */
namespace Osmer.Core.Data;

/// <summary>An origin or insertion with all that is known of its muscle.</summary>
public sealed record VevaRgb : VevaRgbSplitImg
{
    public string mod_name { get; init; } = "";
    public string ch_name { get; init; } = "";
    public string en_name { get; init; } = "";
    public string qr { get; init; } = "";
    public string qb { get; init; } = "";
    public string qg { get; init; } = "";
    public string zr { get; init; } = "";
    public string zb { get; init; } = "";
    public string zg { get; init; } = "";
    public string start_desc { get; init; } = "";
    public string stop_desc { get; init; } = "";
    public string camera_params { get; init; } = "";
    public string load_model_list { get; init; } = "";
    public string start_model { get; init; } = "";
    public string stop_model { get; init; } = "";
    /// <summary>
    /// Has no column of its own: Read fills it from s_load_model_list or q_load_model_list.
    /// </summary>
    public string sq_load_model_list { get; init; } = "";

    /// <summary>
    /// The row must come from a select of both tables. Where they share a column name, DbRows keeps
    /// the first, so the box wins over the muscle. The caller decides isInsertion by the code it
    /// asked for: one that starts with "H_" takes s_load_model_list, any other q_load_model_list.
    /// </summary>
    internal static VevaRgb Read(DbRow row, bool isInsertion) => new()
    {
        split_id = row.Plain(nameof(split_id)),
        split_name = row.Plain(nameof(split_name)),
        x = row.Plain(nameof(x)),
        y = row.Plain(nameof(y)),
        width = row.Plain(nameof(width)),
        rgb = row.Plain(nameof(rgb)),
        split_type = row.Plain(nameof(split_type)),
        material_name = row.Plain(nameof(material_name)),
        pengzhuangkuang = row.Plain(nameof(pengzhuangkuang)),
        mod_name = row.Plain(nameof(mod_name)),
        ch_name = row.Plain(nameof(ch_name)),
        en_name = row.Plain(nameof(en_name)),
        qr = row.Plain(nameof(qr)),
        qb = row.Plain(nameof(qb)),
        qg = row.Plain(nameof(qg)),
        zr = row.Plain(nameof(zr)),
        zb = row.Plain(nameof(zb)),
        zg = row.Plain(nameof(zg)),
        start_desc = row.Plain(nameof(start_desc)),
        stop_desc = row.Plain(nameof(stop_desc)),
        camera_params = row.Plain(nameof(camera_params)),
        load_model_list = row.Plain(nameof(load_model_list)),
        start_model = row.Plain(nameof(start_model)),
        stop_model = row.Plain(nameof(stop_model)),
        sq_load_model_list = row.Plain(isInsertion ? "s_load_model_list" : "q_load_model_list"),
    };
}
