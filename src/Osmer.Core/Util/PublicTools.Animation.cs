namespace Osmer.Core.Util;

/// <summary>Whether the open view plays an animation, which must not lose frames.</summary>
public static partial class PublicTools
{
    private static readonly HashSet<string> AnimatedSceneTypes =
        ["MUSCLE_ANIMATION", "GUANJIE_ANIMATION", "JGCS_ANIMATION", "CirculatorySystem", "DZFX", "GUPEN_ANIMATION"];

    /// <summary>While false, every view counts as playing.</summary>
    public static bool IsFrameLimit
    {
        get => ViewerContext.Current.Shared<FrameLimit>().IsOn;
        set => ViewerContext.Current.Shared<FrameLimit>().IsOn = value;
    }

    public static bool IsPlayAnimation() =>
        !IsFrameLimit || (ViewerContext.Current.Neighbours.Scenes.SubSceneType is { } type && AnimatedSceneTypes.Contains(type));

    [Offered]
    public static void SetFrameLimitSwitch(bool isOn) => IsFrameLimit = isOn;

    private sealed class FrameLimit
    {
        public bool IsOn = true;
    }
}
