namespace Osmer.Core;

/// <summary>The key of the configuration package that comes with the program; it is also the digest of its content.</summary>
public static class ConfigMD5
{
    public static string key => InitConfigHandler.currAppInfo.ConfigKey;
}
