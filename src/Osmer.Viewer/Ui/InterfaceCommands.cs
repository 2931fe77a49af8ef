using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Ui;

/// <summary>The host's commands that say how the screen is held and what of it belongs to the device.</summary>
internal static class InterfaceCommands
{
    /// <summary>In design units; more than this is no bar of a device and would leave too little of the screen.</summary>
    private const float HighestBar = 400;

    public static void Register(HostCommands commands)
    {
        commands.Register(SceneReactMessage.IsLandSpace, HoldScreen);
        commands.Register(SceneReactMessage.StatusBarHeight, LeaveRoom);
    }

    private static void HoldScreen(string data)
    {
        var isLandscape = Json.TextOf(Json.Parse(data)["value"]).Trim() == "true";
        DeviceScreen.Current.Set(isLandscape ? ScreenOrientation.AutoRotation : ScreenOrientation.Portrait, turnsBetweenLandscapes: isLandscape);
        UIManager.InitScreenOrientation(isLandscape);
        UIManager.isReciveLandSpaceMsg = true;
    }

    /// <summary>Takes the height of the status bar, and after a comma that of the bar at the bottom.</summary>
    private static void LeaveRoom(string heights)
    {
        var texts = heights.Split(',');
        UIManager.StatusBarHeight = Height(texts[0]) ?? UIManager.StatusBarHeight;
        if (texts.Length > 1) UIManager.BottomKeyBoardBarHeight = Height(texts[1]) ?? UIManager.BottomKeyBoardBarHeight;
    }

    private static float? Height(string text) => HostNumber.Read(SceneReactMessage.StatusBarHeight, text, 0, HighestBar);
}
