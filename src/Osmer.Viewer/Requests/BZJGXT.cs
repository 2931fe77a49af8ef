/*
 * Carries one bony entry as plain text fields, filled from a database row by Read. Numbers such as
 * the colour parts stay text, so whoever calculates with them has to parse them.
 */
namespace Osmer.Viewer.Requests;

/// <summary>A landmark ("BZ"), structure ("JG") or form part ("XT") of a bone.</summary>
public sealed class BZJGXT
{
    /// <summary>
    /// Each field starts as empty text, so an instance made without Read holds no nulls.
    /// </summary>
    public string id = "";
    public string sm_name = "";
    public string sm_ch_name = "";
    public string sm_en_name = "";
    public string mode_no = "";
    public string r = "";
    public string g = "";
    public string b = "";
    public string description = "";
    public string camera_params = "";
    public string high_r = "";
    public string high_g = "";
    public string high_b = "";
    public string type = "";
    public string res_fy_id = "";
    public string img_url = "";

    /// <summary>
    /// The field names serve as column names through nameof, so renaming a field also changes the
    /// column that is read. A new field needs its own line here, or it stays empty.
    /// </summary>
    public static BZJGXT Read(RowMap row) => new()
    {
        id = row.Text(nameof(id)),
        sm_name = row.Text(nameof(sm_name)),
        sm_ch_name = row.Text(nameof(sm_ch_name)),
        sm_en_name = row.Text(nameof(sm_en_name)),
        mode_no = row.Text(nameof(mode_no)),
        r = row.Text(nameof(r)),
        g = row.Text(nameof(g)),
        b = row.Text(nameof(b)),
        description = row.Text(nameof(description)),
        camera_params = row.Text(nameof(camera_params)),
        high_r = row.Text(nameof(high_r)),
        high_g = row.Text(nameof(high_g)),
        high_b = row.Text(nameof(high_b)),
        type = row.Text(nameof(type)),
        res_fy_id = row.Text(nameof(res_fy_id)),
        img_url = row.Text(nameof(img_url)),
    };
}
