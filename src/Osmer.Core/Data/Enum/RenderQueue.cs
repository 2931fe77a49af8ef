namespace Osmer.Core.Data;

/// <summary>The order in which materials are drawn. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class RenderQueue
{
    public const int Background = 1000;
    public const int Geometry = 2000;
    public const int AlphaTest = 2450;
    public const int Transparent = 3000;
    public const int Overlay = 4000;
}
