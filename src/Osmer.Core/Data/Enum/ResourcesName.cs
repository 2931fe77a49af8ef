namespace Osmer.Core.Data;

/// <summary>The names of what the engine carries itself.</summary>
public static class ResourcesName
{
    public const string SceneCamera = "SceneCamera";
    public const string UIRoot = "UIRoot";
    public const string UltCamera = "UltCamera";
    public const string GuideCamera = "GuideCamera";
}
