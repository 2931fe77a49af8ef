using Newtonsoft.Json;

namespace Osmer.Motion;

/// <summary>Stands beside a timeline, and runs the clips of its tracks that let muscles shine through the skin.</summary>
internal sealed class SkinClips(TimelinePlayer timeline) : Component
{
    private List<ShowMuscleOrArrowCueletAsset> clips = [];

    protected override void OnCreated()
    {
        clips = [.. timeline.Tracks.SelectMany(Read)];
        clips.ForEach(clip => clip.OnGraphStart());
    }

    protected override void OnLateUpdate()
    {
        foreach (var clip in clips) clip.Follow(timeline);
    }

    private static ShowMuscleOrArrowCueletAsset[] Read(Track track)
    {
        try
        {
            return JsonConvert.DeserializeObject<ShowMuscleOrArrowCueletAsset[]>(track.Extras) ?? [];
        }
        catch (JsonException fault)
        {
            EngineLog.Error($"The extras of the track '{track.Name}' are no list of clips: {fault.Message}");
            return [];
        }
    }
}
