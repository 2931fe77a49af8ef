namespace Osmer.Core.Data;

/// <summary>
/// The sizes for which panels are designed, in the landscape and the portrait layout.
/// Nothing in this program reads them; they are words shared with servers, deliveries and hosts.
/// </summary>
public static class DefaultScreenSize
{
    public const int HorizontalX = 2048;
    public const int HorizontalY = 1536;
    public const int VerticalX = 1080;
    public const int VerticalY = 1920;
}
