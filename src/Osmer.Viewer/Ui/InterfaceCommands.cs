using System.Globalization;
using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Ui;

/// <summary>The host's commands that say how the screen is held and what of it belongs to the device.</summary>
internal static class InterfaceCommands
{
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
        float[] numbers = [.. heights.Split(',').Select(text => float.Parse(text, CultureInfo.InvariantCulture))];
        UIManager.StatusBarHeight = numbers[0];
        if (numbers.Length > 1) UIManager.BottomKeyBoardBarHeight = numbers[1];
    }
}
