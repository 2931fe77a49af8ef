namespace Osmer.Core.Data;

/// <summary>How often a set time comes back.</summary>
public enum SystemTimeType
{
    Normal = 0,
    EveryDay = 1,
    Week = 2,
}
