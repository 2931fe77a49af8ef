namespace Osmer.Core;

/// <summary>All that the user chooses in the viewer's own settings.</summary>
public sealed record ChosenSettings
{
    /// <summary>"black", "gray" or "white".</summary>
    public required string Colour { get; init; }

    /// <summary>From 1 to 10.</summary>
    public required int Light { get; init; }
    public required float TouchZoomSpeed { get; init; }
    public bool FullScreen { get; init; }
    public bool LowMemory { get; init; }
    public bool LowQuality { get; init; }
    public bool LowPower { get; init; }
    public bool PrintLog { get; init; }
}
