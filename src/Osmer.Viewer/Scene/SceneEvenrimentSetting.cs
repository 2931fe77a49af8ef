/*
 * Colours the viewer's background and dims or brightens its main light. A theme type leads through
 * SetBgColor to one of three shades, and these meet in SetBackground, which colours the camera and
 * then gives the UI the matching theme name. The light goes its own way, from a step to a grey.
 * OnCreated looks up the camera and light that nobody has set; while one is missing, a colour
 * meant for it is dropped, not kept.
 */
namespace Osmer.Viewer.Scene;

/// <summary>The surroundings of the body: the background in three shades, and the main light in ten steps.</summary>
public sealed class SceneEvenrimentSetting : Component
{
    private const int MostLightSteps = 10;
    private static readonly Colour BlackGround = Grey(26 / 255f);
    private static readonly Colour GreyGround = Grey(50 / 255f);

    public static SceneEvenrimentSetting? instance => ViewerContext.Current.SceneSingleton<SceneEvenrimentSetting>();

    public DirectionalLight? SceneLight { get; set; }

    /// <summary>The camera whose clear colour is the background.</summary>
    public Camera? MainCamera { get; set; }

    /// <summary>The brightness of the first light step.</summary>
    public float LightBaseValue { get; set; } = 0.7f;

    public void SetBackGroundColor(Colour colour)
    {
        if (MainCamera is not null) MainCamera.ClearColour = colour;
    }

    public void SetBgBlack() => SetBackground(BlackGround, "Black");

    public void SetBgGray() => SetBackground(GreyGround, "Grey");

    public void SetBgWhite() => SetBackground(Colour.White, "White");

    [Offered]
    public void SetBgColor(ThemeType type)
    {
        switch (type)
        {
            case ThemeType.BlackH or ThemeType.BlackV:
                SetBgBlack();
                break;
            case ThemeType.GreyH or ThemeType.GreyV:
                SetBgGray();
                break;
            case ThemeType.WhiteH or ThemeType.WhiteV:
                SetBgWhite();
                break;
        }
    }

    /// <summary>Sets the light to a step from 1 to 10.</summary>
    public void SetLightColor(int step)
    {
        step = Math.Clamp(step, 1, MostLightSteps);
        // Step 1 gives LightBaseValue and step 10 gives 1; with a base of 0.7, step 4 gives 0.7 +
        // 0.3 * 3/9 = 0.8.
        var value = float.Lerp(LightBaseValue, 1, (step - 1f) / (MostLightSteps - 1));
        osmer_log.osmer_write_log($"set light value:{step} ---- {value}");
        if (SceneLight is not null) SceneLight.Colour = Grey(value);
    }

    protected override void OnCreated()
    {
        SceneLight ??= World.Find("Directional Light")?.Get<DirectionalLight>();
        MainCamera ??= Camera.Main(World);
    }

    private static Colour Grey(float value) => new(value, value, value);

    private void SetBackground(Colour colour, string theme)
    {
        SetBackGroundColor(colour);
        var ui = ViewerContext.Current.Neighbours.Ui;
        // H or V follows how the UI lies now, not the ThemeType asked for: BlackV on a horizontal
        // UI sets "BlackH".
        ui.SetThemeData(theme + (ui.IsHorizontal ? "H" : "V"));
    }
}
