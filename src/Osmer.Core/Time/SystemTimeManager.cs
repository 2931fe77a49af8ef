namespace Osmer.Core.Time;

/// <summary>Tells whether the server's time lies in a window of the configuration.</summary>
public static class SystemTimeManager
{
    private static DateTime Now => TimeManager.GetServerLocalDateTime();

    /// <summary>The window 0 is always open.</summary>
    [Offered]
    public static bool IsInTime(int id) => id == 0 || SpansOf(id).Exists(IsSystemTimeDefInTime);

    public static bool IsSystemTimeDefInTime(SystemTimeSpanDefinition span) => span.type switch
    {
        SystemTimeType.Normal => Day(span.start) + TimeOfDay(span.start) <= Now && Now <= Day(span.end) + TimeOfDay(span.end),
        SystemTimeType.EveryDay => HoldsToday(span) && TimeOfDay(span.start) <= Now.TimeOfDay && Now.TimeOfDay <= TimeOfDay(span.end),
        _ => IsInWeek(span),
    };

    /// <summary>When the window closes today; the earliest of all moments when there is no such window.</summary>
    [Offered]
    public static DateTime GetTodayLastTime(int id) => SpansOf(id).Select(span => span.type switch
    {
        SystemTimeType.Normal => Day(span.end) + TimeOfDay(span.end),
        SystemTimeType.EveryDay when !HoldsToday(span) => Day(span.end).AddDays(1).AddSeconds(-1),
        _ => Now.Date + TimeOfDay(span.end),
    }).DefaultIfEmpty(DateTime.MinValue).Max();

    private static List<SystemTimeSpanDefinition> SpansOf(int id) => SystemTimeDefined.GetInstance().GetSystemTimeDefinition(id)?.spans ?? [];

    private static bool HoldsToday(SystemTimeSpanDefinition span) => Day(span.start) <= Now.Date && Now.Date <= Day(span.end);

    /// <summary>A year, month or day of 0 is the present one.</summary>
    private static DateTime Day(int[] moment) => new(moment[0] > 0 ? moment[0] : Now.Year, moment[1] > 0 ? moment[1] : Now.Month, moment[2] > 0 ? moment[2] : Now.Day);

    private static TimeSpan TimeOfDay(int[] moment) => new(moment[^3], moment[^2], moment[^1]);

    private static bool IsInWeek(SystemTimeSpanDefinition span)
    {
        var (start, end) = (TimeSpan.FromDays(span.start[0]) + TimeOfDay(span.start), TimeSpan.FromDays(span.end[0]) + TimeOfDay(span.end));
        var now = TimeSpan.FromDays(Now.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)Now.DayOfWeek) + Now.TimeOfDay;
        return span.start[0] <= span.end[0] ? start <= now && now <= end : start <= now || now <= end;
    }
}
