namespace Osmer.Core.Data;

/// <summary>How much a device may keep in memory. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class CacheType
{
    public const byte Low = 1;
    public const byte Medium = 2;
    public const byte Big = 3;
    public const byte Super = 4;
}
