namespace Osmer.Core;

/// <summary>Turns the displays of a desktop computer, for walls and tables that stand upright.</summary>
public static class OsmerDisplay
{
    private static IDisplays Displays => ViewerContext.Current.Neighbours.Displays;

    /// <summary>Turns a display, counted from 1; whether the operating system did it.</summary>
    public static bool Rotate(uint DisplayNumber, Orientations orientation)
    {
        if (DisplayNumber == 0) throw new ArgumentOutOfRangeException(nameof(DisplayNumber), DisplayNumber, "First display is 1.");
        if (DisplayNumber > Displays.Count)
            throw new ArgumentOutOfRangeException(nameof(DisplayNumber), DisplayNumber, "Number is greater than connected displays.");

        var display = (int)DisplayNumber - 1;
        if (Displays.Read(display) is not { } settings) return false;
        var liesOtherwise = (settings.Orientation - orientation) % 2 != 0;
        var (width, height) = liesOtherwise ? (settings.Height, settings.Width) : (settings.Width, settings.Height);
        return Displays.Apply(display, new DisplaySettings(width, height, orientation));
    }

    [Offered]
    public static void ResetAllRotations()
    {
        for (uint number = 1; number <= Displays.Count; number++) Rotate(number, Orientations.DEGREES_CW_0);
    }
}
