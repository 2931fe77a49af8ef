/*
 * Maps rows of veva_jg_tantou_info to records, from which JGCSTantouDef fills each position's def
 * and finds a position by its animation's view.
 */
namespace Osmer.Special;

/// <summary>The information of all positions.</summary>
public sealed class JGCSTantouInfoDef() : RecordTable<JGCSTanInfoDefinition>("veva_jg_tantou_info")
{
    public static JGCSTantouInfoDef GetInstance() => Loaded<JGCSTantouInfoDef>();

    /// <summary>
    /// Matches on jg_tantou_no alone, so a position whose def is still null will do, as when
    /// JGCSTantouDef.Own asks.
    /// </summary>
    public JGCSTanInfoDefinition? GetInfoById(JGCSTanTouDefinition? position) => position is null ? null : First(info => info.jg_tantou_no == position.jg_tantou_no);

    protected override JGCSTanInfoDefinition Record(DbRow row) => new(
        row.Number("id"), row["name"], row["jg_tantou_no"], row["jg_descrip_img_url"], row["jg_description"], row["jg_shengxiangtu_img_url"],
        row["jg_shengxiangtu_description"], row["jg_location_video_url"], row["default_name"], row["am_no"]);

    protected override JGCSTanInfoDefinition Own(JGCSTanInfoDefinition record) => record;
}
