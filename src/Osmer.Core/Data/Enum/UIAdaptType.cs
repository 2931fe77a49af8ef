namespace Osmer.Core.Data;

/// <summary>To which sides of the screen a component holds. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public enum UIAdaptType
{
    LEFT = 0,
    RIGHT = 1,
    LEFT_TOP = 2,
    LEFT_BOTTOM = 3,
    RIGHT_TOP = 4,
    RIGHT_BOTTOM = 5,
    LEFT_RIGHT_SCALING = 6,
    All_SCALING = 7,
}
