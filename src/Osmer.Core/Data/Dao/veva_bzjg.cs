/*
 * Holds one landmark row in a form that can be changed, with a whole number as its key. VevaBzjg
 * is the read-only counterpart that ResBzjgDaoImpl hands out, with the id as a text. The two type
 * names differ only in case and underscore, so check which one a caller means.
 */
namespace Osmer.Core.Data;

/// <summary>A bony landmark or skin area with its colours, camera and texts.</summary>
public sealed record veva_bzjg
{
    [PrimaryKey]
    public int id { get; set; }

    public string sm_name { get; set; } = "";
    public string sm_ch_name { get; set; } = "";
    public string sm_en_name { get; set; } = "";
    public string model_no { get; set; } = "";
    public string img_url { get; set; } = "";
    public string r { get; set; } = "";
    public string g { get; set; } = "";
    public string b { get; set; } = "";
    public string description { get; set; } = "";
    public string camera_params { get; set; } = "";
    public string high_r { get; set; } = "";
    public string high_g { get; set; } = "";
    public string high_b { get; set; } = "";
    public string type { get; set; } = "";
    public string res_fy_id { get; set; } = "";
    /// <summary>
    /// Not unique: queryVevaBzjgsByPzk relies on several rows sharing one code.
    /// </summary>
    public string rgb { get; set; } = "";
    public string split_name { get; set; } = "";
    public string pengzhuangkuang { get; set; } = "";
    public string kong_color { get; set; } = "";
    public string add_time { get; set; } = "";
}
