namespace Osmer.Core.Data;

/// <summary>The eight directions of the interface. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class UIDirection
{
    public const byte Left = 0;
    public const byte Right = 1;
    public const byte Up = 2;
    public const byte Down = 3;
    public const byte Left_Down = 4;
    public const byte Right_Down = 5;
    public const byte Left_Up = 6;
    public const byte Right_Up = 7;
}
