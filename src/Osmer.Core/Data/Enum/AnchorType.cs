namespace Osmer.Core.Data;

/// <summary>Short codes for the places on the screen to which panels hold. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class AnchorType
{
    public const string CENTER = "c";
    public const string MIDDLE_TOP_CENTER = "mtc";
    public const string TOP_LEFT = "tl";
    public const string TOP_CENTER = "tc";
    public const string TOP_RIGHT = "tr";
    public const string BOTTOM_LEFT = "bl";
    public const string BOTTOM_CENTER = "bc";
    public const string BOTTOM_RIGHT = "br";

    /// <summary>The object that stands for a place; empty for another code.</summary>
    [Offered]
    public static string GetAnchorName(string type) => type switch
    {
        CENTER => "UIRoot",
        MIDDLE_TOP_CENTER => "UIMiddleTopCenterAnchor",
        TOP_LEFT => "UITopLeftAnchor",
        TOP_CENTER => "UITopCenterAnchor",
        TOP_RIGHT => "UITopRightAnchor",
        BOTTOM_LEFT => "UIBottomLeftAnchor",
        BOTTOM_CENTER => "UIBottomCenterAnchor",
        BOTTOM_RIGHT => "UIBottomRightAnchor",
        _ => "",
    };
}
