namespace Osmer.Core.Data;

/// <summary>The measures for which the interface and its cameras are made. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class ProjectSetting
{
    public const string AppId = "1007";
    public const int StandardScreenWidth = 2048;
    public const int StandardScreenHeight = 1536;
    public const float StandardScreenRatio = (float)StandardScreenWidth / StandardScreenHeight;
    public const int PixelsPerUnit = 100;

    /// <summary>Half of the height that the interface's camera sees.</summary>
    public const float StandardCameraSize = StandardScreenHeight / 2f / PixelsPerUnit;

    public const float OutLineWidth = 0.01f;
    public const float UIOutLineWidth = 0.0033f;
    public const int DefaultDySceneId = 1003;
}
