namespace Osmer.Core.Data;

/// <summary>The staged animations; each is handed out with its stages, their joints and ranges, and the joints' menus.</summary>
public sealed class VevaAnimInfoDefined() : RecordTable<VevaAnimInfoDefinition>("veva_anim_info")
{
    public static VevaAnimInfoDefined GetInstance() => Loaded<VevaAnimInfoDefined>();

    public VevaAnimInfoDefinition? GetAnimInfoByAmNo(string amNo) => First(animation => animation.AmNo == amNo);

    protected override VevaAnimInfoDefinition Record(DbRow row) => new()
    {
        AmNo = row["am_no"],
        AmChName = row["am_ch_name"],
        AmIconUrl = row["am_icon_url"],
        AmDescription = row["am_description"],
        StageNoList = row["stage_no_list"],
        AmStageVisible = row.Number("am_stage_visible"),
        IsSingleFrame = row.Number("is_single_frame"),
        IsPlay = row.Number("is_play"),
        IsLoop = row.Number("is_loop"),
        IsMirror = row.Number("is_mirror"),
        TposeList = row["tpose_list"],
        TrackList = row["track_list"],
    };

    protected override VevaAnimInfoDefinition Own(VevaAnimInfoDefinition record) => record with
    {
        StageDefinitions = VevaAnimStageDefined.GetInstance().GetStageDefByStageNos(record.StageNoList.Split(',')),
        TposeNameList = [.. record.TposeList.Split(',')],
        TrackNameList = [.. record.TrackList.Split(',')],
    };
}
