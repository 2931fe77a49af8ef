namespace Osmer.Core.Data;

/// <summary>The sizes for which panels are designed, in the landscape and the portrait layout.</summary>
public static class DefaultScreenSize
{
    public const int HorizontalX = 2048;
    public const int HorizontalY = 1536;
    public const int VerticalX = 1080;
    public const int VerticalY = 1920;
}
