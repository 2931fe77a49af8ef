namespace Osmer.Core.Data;

/// <summary>How often a set time comes back. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public enum SystemTimeType
{
    Normal = 0,
    EveryDay = 1,
    Week = 2,
}
