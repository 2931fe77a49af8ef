namespace Osmer.Viewer.Data;

/// <summary>How often a set time comes back.</summary>
public enum SystemTimeType
{
    Normal = 0,
    EveryDay = 1,
    Week = 2,
}
