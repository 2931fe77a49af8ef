using Osmer.Viewer.Loader;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>Finds the timeline of an animation among the loaded sets, and binds its tracks to the objects that they move.</summary>
public static class Timelines
{
    /// <summary>The player, bound and waiting; nothing when it or the record is missing. One bad track doesn't stop the others.</summary>
    /// <param name="record">The animation.</param>
    /// <param name="view">The view that has loaded its sets; none for a view without a scene.</param>
    public static TimelinePlayer? Bind(OsmerAnimInfoDefinition? record, BaseModelView? view)
    {
        var player = record is null ? null : FindSet(record.AnimNoun.collection_b, view)?.Get<TimelinePlayer>();
        if (record is null || player is null)
        {
            osmer_log.error_log($"timeline资产---{player}---动画信息---{record}");
            return null;
        }

        BindTracks(player, record.TposeNameList, record.TrackNameList, view);
        return player;
    }

    /// <summary>Binds each track to the set that stands at the same place among the poses as its name does among the tracks.</summary>
    public static void BindTracks(TimelinePlayer player, List<string> poseNames, List<string> trackNames, BaseModelView? view = null)
    {
        for (var i = 0; i < player.Tracks.Count; i++)
        {
            var place = trackNames.IndexOf(player.Tracks[i].Name);
            var name = poseNames.ElementAtOrDefault(place) ?? "";
            if (place < 0) osmer_log.error_log("输入轨道名称有误，找不到----" + player.Tracks[i].Name);
            else if (FindSet(name, view) is { } target) player.Bind(i, target);
            else osmer_log.error_log("动画播放所需加载的模型并没有找到-----" + name);
        }
    }

    /// <summary>The sets that an animation moves; of several rows the last one counts.</summary>
    public static List<string> GetTposeList(string amNo) =>
        DBUtils._DBInstance().ExecuteQuery($"SELECT tpose from osmer_anim_info WHERE am_no={amNo}").Select(row => row["tpose"].Split(',').ToList()).LastOrDefault() ?? [];

    public static Entity? FindSet(string name, BaseModelView? view) =>
        view is null ? LoadBlueform.instance?.FindBlueformInstance(name) : LoadBlueform.instance?.FindBlueformInstance(name, view);
}
