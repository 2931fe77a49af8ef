namespace Osmer.Viewer.Ui;

/// <summary>The orders of the components on a scene's page; a higher one is drawn above.</summary>
public static class SortOrder
{
    /// <summary>Over the panels at the left edge, whose upper corner has the way out.</summary>
    public const int WayOut = 40;

    public const int Top = 30;
    public const int Medium = 20;
    public const int Bottom = 10;
}
