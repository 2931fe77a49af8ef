namespace Osmer.Core.Data;

/// <summary>Set times that have a fixed number. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class SystemTimeFixedId
{
    public const int Day = 1;
}
