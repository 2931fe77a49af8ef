using Osmer.Viewer.Loader;

namespace Osmer.Motion;

/// <summary>A clip on a timeline that fades the working muscles in and out on the man or the woman. Its settings stand in the extras of a track.</summary>
public sealed class ShowMuscleOrArrowCueletAsset
{
    private const int SkinParts = 4;

    private SkinMaterial[] mats = [];
    private bool isPlaying;

    /// <summary>Seconds on the timeline.</summary>
    public float start { get; init; }

    public float duration { get; init; }

    /// <summary>How long a fade takes, in seconds.</summary>
    public float guodushichang { get; init; }

    /// <summary>It only fades in.</summary>
    public bool isstart { get; init; }

    /// <summary>It only fades out.</summary>
    public bool isstop { get; init; }

    public bool isMan { get; init; }

    public string[] maskTex { get; init; } = [];
    public string[] maskTexTou { get; init; } = [];
    public string[] maskTexKuzi { get; init; } = [];
    public string[] maskTexYiFu { get; init; } = [];
    public string[] WomanMaskTex { get; init; } = [];
    public string[] WomanMaskTexTou { get; init; } = [];
    public string[] WomanMaskTexKuzi { get; init; } = [];
    public string[] WomanMaskTexYiFu { get; init; } = [];

    /// <summary>For body, head, trousers and clothes.</summary>
    private string[][] Masks => isMan ? [maskTex, maskTexTou, maskTexKuzi, maskTexYiFu] : [WomanMaskTex, WomanMaskTexTou, WomanMaskTexKuzi, WomanMaskTexYiFu];

    /// <summary>Finds the figure; one that lacks a part is left alone.</summary>
    public void OnGraphStart()
    {
        var skin = isMan ? LoadBlueform.instance?.skin : LoadBlueform.instance?.womanSkin;
        if (skin is { Count: >= SkinParts }) mats = [.. skin.Take(SkinParts).Select(part => new SkinMaterial(part))];
    }

    public void Follow(TimelinePlayer timeline)
    {
        var time = timeline.Time - start;
        var wasPlaying = isPlaying;
        isPlaying = timeline.IsPlaying && time > 0 && time < duration;
        if (isPlaying && !wasPlaying)
            foreach (var (mat, masks) in mats.Zip(Masks)) mat.SetMasks(masks);
        foreach (var mat in mats) mat.SetBlendAmount(isPlaying ? BlendAt(time) : 0);
    }

    /// <summary>At a time within the clip; where both fades overlap, the one at the end counts.</summary>
    public float BlendAt(float time)
    {
        var left = duration - time;
        if (!isstart && left <= guodushichang) return MathF.Min(1, left / guodushichang);
        return isstop && !isstart ? 1 : MathF.Min(1, time / guodushichang);
    }
}
