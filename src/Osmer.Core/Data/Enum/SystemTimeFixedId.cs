namespace Osmer.Core.Data;

/// <summary>Set times that have a fixed number.</summary>
public static class SystemTimeFixedId
{
    public const int Day = 1;
}
