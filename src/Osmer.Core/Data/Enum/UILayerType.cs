namespace Osmer.Core.Data;

/// <summary>The layers of panels, the lowest first. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class UILayerType
{
    public const int Scene = 0;
    public const int MainUI = 1;
    public const int Module = 2;
    public const int Tips = 3;
    public const int GuideMask = 4;
    public const int GuidePanel = 5;
    public const int Guide = 6;
    public const int Loading = 7;
    public const int Alert = 8;
}
