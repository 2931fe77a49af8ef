namespace Osmer.Core.Data;

/// <summary>The names of what the engine carries itself. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class ResourcesName
{
    public const string SceneCamera = "SceneCamera";
    public const string UIRoot = "UIRoot";
    public const string UltCamera = "UltCamera";
    public const string GuideCamera = "GuideCamera";
}
