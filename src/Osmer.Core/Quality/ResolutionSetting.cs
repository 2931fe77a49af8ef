namespace Osmer.Core;

/// <summary>The size of the picture, and whether it lies or stands.</summary>
public static class ResolutionSetting
{
    /// <summary>The width in pixels; 0 goes back to the screen's own.</summary>
    public static int width { get => Own(Now.Width, Screen.Width); set => Now.Width = value; }

    public static int height { get => Own(Now.Height, Screen.Height); set => Now.Height = value; }

    private static State Now => ViewerContext.Current.Shared<State>();

    private static ScreenInfo Screen => ViewerContext.Current.World.Screen;

    public static void InitScreenMoudle() => Now.Moudle = Read();

    [Offered]
    public static ScreenMoudle GetScreenMoudle() => Now.Moudle;

    /// <summary>Looks at the screen again; whether its shape has changed. Where it stands now, the first display of a desktop computer is turned with it.</summary>
    [Offered]
    public static bool CheckScreen()
    {
        var before = Now.Moudle;
        InitScreenMoudle();
        if (Now.Moudle == ScreenMoudle.Portrait && before != ScreenMoudle.Portrait && ViewerContext.Current.Neighbours.Displays.Count > 0)
            OsmerDisplay.Rotate(1, Orientations.DEGREES_CW_270);
        return Now.Moudle != before;
    }

    /// <summary>The picture is never drawn as finely as on such a screen.</summary>
    [Offered]
    public static bool Is4KScreen() => false;

    /// <summary>Lets the window fill the screen or not, as the settings file has it.</summary>
    public static void SetResolutionWithCongfig() => ViewerContext.Current.SetFullScreen?.Invoke(ComponentConfig.FullScreen);

    /// <summary>Ends the program after this frame.</summary>
    public static void CloseWindow() => ViewerContext.Current.World.AskToQuit();

    [Offered]
    public static void CloseWindowWithPackageName() => CloseWindow();

    /// <summary>Calls back after a second, when a window that was made larger has settled.</summary>
    [Offered]
    public static IEnumerator<Step?> MaxWindow(Action? maxDown)
    {
        yield return Step.Seconds(0.5f);
        yield return Step.Seconds(0.5f);
        maxDown?.Invoke();
    }

    private static ScreenMoudle Read() => width > height ? ScreenMoudle.LanScaple : ScreenMoudle.Portrait;

    private static int Own(int wanted, int screen) => wanted > 0 ? wanted : screen;

    private sealed class State
    {
        public int Width;
        public int Height;
        public ScreenMoudle Moudle;
    }
}
