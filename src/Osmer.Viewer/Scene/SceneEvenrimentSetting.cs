namespace Osmer.Viewer.Scene;

/// <summary>The surroundings of the body: the background in three shades, and the brightness of the light in ten steps.</summary>
public sealed class SceneEvenrimentSetting : Component
{
    private const int BrightestStep = 10;

    public static SceneEvenrimentSetting? instance => ViewerContext.Current.SceneSingleton<SceneEvenrimentSetting>();

    /// <summary>The brightness of the first step.</summary>
    public float LightBaseValue { get; set; } = 0.7f;

    public Camera? MainCamera { get; set; }
}
