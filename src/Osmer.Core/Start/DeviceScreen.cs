namespace Osmer.Core;

/// <summary>How the viewer wants the device to hold its picture; whoever owns the window follows it.</summary>
public sealed class DeviceScreen
{
    public static DeviceScreen Current => ViewerContext.Current.Shared<DeviceScreen>();

    public event Action? Changed;

    public ScreenOrientation Orientation { get; private set; } = ScreenOrientation.Portrait;

    /// <summary>Whether the picture may turn between the two landscape sides.</summary>
    public bool TurnsBetweenLandscapes { get; private set; }

    public void Set(ScreenOrientation orientation, bool turnsBetweenLandscapes)
    {
        if (Orientation == orientation && TurnsBetweenLandscapes == turnsBetweenLandscapes) return;
        Orientation = orientation;
        TurnsBetweenLandscapes = turnsBetweenLandscapes;
        Guard.Raise(Changed, "a turn of the screen");
    }
}
