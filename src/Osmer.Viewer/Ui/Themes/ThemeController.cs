using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>Puts on one of the six themes: black, grey or white, for the landscape or the portrait layout.</summary>
public sealed class ThemeController
{
    private readonly List<ThemeInitSprite> currentUis = [];

    /// <summary>Begins as dark as the background does.</summary>
    public ThemeController()
    {
        themeConfigs = [.. new[] { ThemeType.BlackH, ThemeType.BlackV, ThemeType.GreyH, ThemeType.GreyV, ThemeType.WhiteH, ThemeType.WhiteV }.Select(ReadTheme)];
        runTimeThemeConfig = themeConfigs[0];
        UIManager.Ui.Theme.Look = LookOf(runTimeThemeConfig.themeType);
    }

    public static ThemeController instance => ViewerContext.Current.Shared<ThemeController>();

    public IReadOnlyList<ThemeConfig> themeConfigs { get; }

    /// <summary>The theme that is on.</summary>
    public ThemeConfig runTimeThemeConfig { get; private set; }

    /// <summary>Puts a theme on by its name, such as "BlackH"; another name leaves the present one.</summary>
    public void SetThemeData(string type)
    {
        runTimeThemeConfig = themeConfigs.FirstOrDefault(theme => theme.themeType.ToString() == type) ?? runTimeThemeConfig;
        UIManager.Ui.Theme.Look = LookOf(runTimeThemeConfig.themeType);
        foreach (var element in currentUis.ToArray()) element.RefreshColor();
        var scenes = SceneManagement.instance;
        if (scenes.getCurrentScene() is { } scene && !scenes.isNullScene(scene)) scenes.ChangeBackground(type);
    }

    /// <summary>Goes on with the same colours in the other layout.</summary>
    internal void SetLayout(bool isHorizontal) => SetThemeData(UIManager.Ui.Theme.Look + (isHorizontal ? "H" : "V"));

    public Colour SetThemeSprite(ColorType type) => Enum.IsDefined(type) ? SetThemeSprite((int)type) : default;

    public Colour SetThemeSprite(int colorIndex) => runTimeThemeConfig.colorList[colorIndex];

    internal void Add(ThemeInitSprite element) => currentUis.Add(element);

    internal void Remove(ThemeInitSprite element) => currentUis.Remove(element);

    private static ThemeConfig ReadTheme(ThemeType type)
    {
        var theme = UIManager.Ui.Theme;
        return new ThemeConfig(type, [.. Enumerable.Range(0, theme.RoleCount).Select(number => theme.Colour(number, LookOf(type)))]);
    }

    private static UiLook LookOf(ThemeType type) => type switch
    {
        ThemeType.BlackH or ThemeType.BlackV => UiLook.Black,
        ThemeType.GreyH or ThemeType.GreyV => UiLook.Grey,
        _ => UiLook.White,
    };
}
