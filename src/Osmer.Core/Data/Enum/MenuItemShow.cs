namespace Osmer.Core.Data;

/// <summary>How much of a menu item's parts is on the screen.</summary>
public enum MenuItemShow
{
    hide = 0,
    mix = 1,
    trans = 2,
    show = 3,
}
