/*
 * Carries one landmark row to the callers of ResBzjgDaoImpl as texts that can't change after
 * creation. Read builds it from a row of veva_bzjg, taking each column by the name of its
 * property. Numbers such as the id become texts as well, and double quotes are removed from each
 * value.
 */
namespace Osmer.Core.Data;

/// <summary>A landmark on one of its bones, as the host gets it; all rows of a landmark share its colour code.</summary>
public sealed record VevaBzjg
{
    public string id { get; init; } = "";
    public string sm_name { get; init; } = "";
    /// <summary>
    /// Read leaves this null, as it does img_url, res_fy_id and add_time; only the nullable
    /// properties are skipped. Code that needs them must fill them itself, for example through a
    /// with expression.
    /// </summary>
    public string? sm_name_list { get; init; }
    public string sm_ch_name { get; init; } = "";
    public string sm_en_name { get; init; } = "";
    public string model_no { get; init; } = "";
    public string? img_url { get; init; }
    public string r { get; init; } = "";
    public string g { get; init; } = "";
    public string b { get; init; } = "";
    public string description { get; init; } = "";
    public string camera_params { get; init; } = "";
    public string high_r { get; init; } = "";
    public string high_g { get; init; } = "";
    public string high_b { get; init; } = "";
    public string type { get; init; } = "";
    public string? res_fy_id { get; init; }
    public string rgb { get; init; } = "";
    public string split_name { get; init; } = "";
    public string pengzhuangkuang { get; init; } = "";
    public string kong_color { get; init; } = "";
    public string load_model_list { get; init; } = "";
    public string? add_time { get; init; }

    /// <summary>
    /// The nameof calls tie property and column together: renaming a property changes the column
    /// that is asked for. A column missing in the result gives an empty text and one line in the
    /// log, not an exception.
    /// </summary>
    internal static VevaBzjg Read(DbRow row) => new()
    {
        id = row.Plain(nameof(id)),
        sm_name = row.Plain(nameof(sm_name)),
        sm_ch_name = row.Plain(nameof(sm_ch_name)),
        sm_en_name = row.Plain(nameof(sm_en_name)),
        model_no = row.Plain(nameof(model_no)),
        r = row.Plain(nameof(r)),
        g = row.Plain(nameof(g)),
        b = row.Plain(nameof(b)),
        description = row.Plain(nameof(description)),
        camera_params = row.Plain(nameof(camera_params)),
        high_r = row.Plain(nameof(high_r)),
        high_g = row.Plain(nameof(high_g)),
        high_b = row.Plain(nameof(high_b)),
        type = row.Plain(nameof(type)),
        rgb = row.Plain(nameof(rgb)),
        split_name = row.Plain(nameof(split_name)),
        pengzhuangkuang = row.Plain(nameof(pengzhuangkuang)),
        kong_color = row.Plain(nameof(kong_color)),
        load_model_list = row.Plain(nameof(load_model_list)),
    };
}
