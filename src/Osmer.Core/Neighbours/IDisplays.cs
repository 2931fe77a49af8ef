namespace Osmer.Core;

/// <summary>The displays of the computer, as far as the operating system lets programs turn them. They count from 0.</summary>
public interface IDisplays
{
    int Count => 0;

    /// <summary>Nothing when the display doesn't tell.</summary>
    DisplaySettings? Read(int display) => null;

    /// <summary>Puts the settings into force and keeps them for later runs; whether that worked.</summary>
    bool Apply(int display, DisplaySettings settings) => false;
}
