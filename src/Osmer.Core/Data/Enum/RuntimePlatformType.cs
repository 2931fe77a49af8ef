namespace Osmer.Core.Data;

/// <summary>The platforms as the delivery of assets names them. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class RuntimePlatformType
{
    public const string Android = "android";
    public const string IOS = "ios";
    public const string Windows = "windows";

    public const int Android_Id = 1;
    public const int IOS_Id = 2;
    public const int Windows_Id = 3;

    /// <summary>Macs take the assets of Windows; other platforms have none.</summary>
    public static string GetCurrentName() =>
        OperatingSystem.IsAndroid() ? Android
        : OperatingSystem.IsIOS() ? IOS
        : OperatingSystem.IsWindows() || OperatingSystem.IsMacOS() ? Windows
        : "";

    [Offered]
    public static int GetCurrentId() =>
        OperatingSystem.IsAndroid() ? Android_Id
        : OperatingSystem.IsIOS() ? IOS_Id
        : OperatingSystem.IsWindows() ? Windows_Id
        : 0;
}
