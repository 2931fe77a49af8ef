namespace Osmer.Core.Data;

/// <summary>How much a device may keep in memory.</summary>
public static class CacheType
{
    public const byte Low = 1;
    public const byte Medium = 2;
    public const byte Big = 3;
    public const byte Super = 4;
}
