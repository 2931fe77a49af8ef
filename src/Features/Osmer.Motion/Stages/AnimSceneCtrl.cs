/*
 * Plays the first stage of the analysis that a noun's number names: Enter finds its timeline and
 * record, binds the tracks, shows the pose's parts and starts the base class's polling timer,
 * which Exit cancels through the kept player.
 */
namespace Osmer.Motion;

/// <summary>Plays the first stage of an analysis that was opened without its scene.</summary>
public sealed class AnimSceneCtrl : AnimBaseCtrl
{
    private const string TrackName = "gupen_take";

    private TimelinePlayer? pad;

    public static AnimSceneCtrl Instance => ViewerContext.Current.Shared<AnimSceneCtrl>();

    public void Enter(veva_noun vevaNoun)
    {
        var record = VevaAnimInfoDefined.GetInstance().GetAnimInfoByAmNo(vevaNoun.nounNo);
        // Kept even when the record has no stage, so Exit then still pauses it.
        pad = Timelines.FindSet(vevaNoun.nounNo, null)?.Get<TimelinePlayer>();
        if (pad is null || record is not { StageDefinitions: [var first, ..] })
        {
            osmer_log.error_log($"timeline资产---{pad}---动画信息---{record}");
            return;
        }

        Timelines.BindTracks(pad, record.TposeNameList, [TrackName]);
        foreach (var part in Timelines.FindSet(record.TposeNameList.FirstOrDefault(""), null)?.Get<BlueformData>()?.models ?? []) part.BecomeSingleDisplay();
        // Without a loop the play rests at EndTime; a loop jumps back to StartTime.
        AnimPlay(pad, first.StartTime, first.EndTime, record.IsLoop == 1, true);
    }

    public void Exit()
    {
        if (pad is not null) AnimPause(pad);
        pad = null;
    }
}
