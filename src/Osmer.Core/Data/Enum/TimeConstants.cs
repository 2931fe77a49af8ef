namespace Osmer.Core.Data;

/// <summary>Lengths of time in seconds, and where server times begin. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class TimeConstants
{
    public const int MinuteSecond = 60;
    public const int HourSecond = 60 * MinuteSecond;
    public const int DaySecond = 24 * HourSecond;
    public const int WeekSecond = 7 * DaySecond;
    public const int MonthSecond = 31 * DaySecond;
    public const int YearSecond = 365 * DaySecond;

    public static readonly DateTime Utc1970 = DateTime.UnixEpoch;
    public static readonly DateTime Utc2100 = new(2100, 1, 1, 0, 0, 0, DateTimeKind.Utc);
}
