/*
 * Converts the server's stamps in seconds to dates, and writes durations and distances in time as
 * texts. Local dates and the present moment come from TimeManager, so they follow the server's
 * clock and zone, not the device's. Texts with words pass through Text, which looks the Chinese
 * pattern up as a key in LangDefined and then fills the numbers in; a changed pattern is therefore
 * a changed key.
 */
using System.Globalization;

namespace Osmer.Core.Time;

/// <summary>Turns stamps into moments, and moments and durations into texts.</summary>
public static class TimeUtil
{
    private static readonly string[] Weekdays = ["周日", "周一", "周二", "周三", "周四", "周五", "周六"];

    /// <summary>
    /// Must stay ordered from the largest to the smallest, because the search takes the first unit
    /// that fits. A year counts as 365 days and a month as 31.
    /// </summary>
    private static readonly (int Seconds, string Key)[] Units = [(31536000, "{0}年"), (2678400, "{0}月"), (86400, "{0}天"), (3600, "{0}小时"), (60, "{0}分钟")];

    private static DateTime Now => TimeManager.GetServerLocalDateTime();

    public static DateTime ToUtcDateTime(long seconds) => TimeConstants.Utc1970.AddSeconds(seconds);

    /// <summary>In the server's time zone.</summary>
    public static DateTime ToLocalDateTime(long seconds) => ToUtcDateTime(seconds + TimeManager.GetServerTimeZone());

    public static TimeSpan ConvertToTimeSpan(long seconds) => TimeSpan.FromSeconds(seconds);

    [Offered]
    public static string GetTimeString(long n) => $"{n:00}";

    /// <summary>
    /// Without text, 3725 gives 01:02:05 and 125 gives 02:05, or 00:02:05 when hours are asked for.
    /// </summary>
    [Offered]
    public static string Format(uint seconds, bool withText = false, bool withHours = false)
    {
        var (h, m, s) = (seconds / 3600, seconds / 60 % 60, seconds % 60);
        if (h > 0 || withHours) return withText ? Text("{0}小时{1}分{2}秒", h, m, s) : $"{h:00}:{m:00}:{s:00}";
        return withText ? Text("0小时{0}分{1}秒", m, s) : $"{m:00}:{s:00}";
    }

    /// <summary>Fills "dd", "hh", "mm" and "ss" in.</summary>
    [Offered]
    public static string ToString(TimeSpan duration, string format) => format
        .Replace("dd", $"{duration.Days}").Replace("hh", $"{duration.Hours:00}").Replace("mm", $"{duration.Minutes:00}").Replace("ss", $"{duration.Seconds:00}");

    [Offered]
    public static string GetFullOffsetString(long seconds) => GetFullOffsetString(ConvertToTimeSpan(seconds));

    /// <summary>
    /// The sign is dropped first, so a negative duration reads like a positive one. The largest
    /// part that isn't 0 picks the pattern, and smaller parts are written even when they are 0.
    /// </summary>
    [Offered]
    public static string GetFullOffsetString(TimeSpan duration) => duration.Duration() switch
    {
        { Days: > 0 } span => Text("{0}天{1}小时{2}分钟{3}秒", span.Days, span.Hours, span.Minutes, span.Seconds),
        { Hours: > 0 } span => Text("{0}小时{1}分钟{2}秒", span.Hours, span.Minutes, span.Seconds),
        { Minutes: > 0 } span => Text("{0}分钟{1}秒", span.Minutes, span.Seconds),
        var span => Text("{0}秒", span.Seconds),
    };

    /// <summary>How far a moment is from now, in the largest unit below <paramref name="maxRangeSecond"/>.</summary>
    [Offered]
    public static string GetTimeOffsetString(DateTime moment, long maxRangeSecond, bool needCutOff, bool needAfterBeforeString)
    {
        // Positive for the past and negative for the future; less than a whole second either way
        // becomes 0.
        var ago = (long)(Now - moment).TotalSeconds;
        var seconds = Math.Abs(ago);
        if (seconds == 0) return needAfterBeforeString ? Text("刚刚") : "";
        // A unit must be smaller than the range, not equal to it: with a range of 86400, 100000
        // seconds are told in hours, as 27, or as 24 when cut off. If no unit fits, Find gives the
        // default pair with length 0, and the seconds are written.
        var text = Array.Find(Units, unit => maxRangeSecond > unit.Seconds && seconds >= unit.Seconds) is ( > 0 and var length, var key)
            ? Text(key, (needCutOff ? Math.Min(seconds, maxRangeSecond) : seconds) / length)
            : Text("{0}秒", seconds);
        return needAfterBeforeString ? Text(ago > 0 ? "{0}前" : "{0}后", text) : text;
    }

    /// <summary>Sunday is 0.</summary>
    [Offered]
    public static string GetDayOfWeekName(int day) => Weekdays.ElementAtOrDefault(day) is { } name ? Text(name) : "";

    /// <summary>Today, where a day begins at five in the morning.</summary>
    [Offered]
    public static bool IsInTodayTime(DateTime moment) => moment.AddHours(-(int)TimeResetType.Five).Date == Now.AddHours(-(int)TimeResetType.Five).Date;

    [Offered]
    public static bool IsInToday(DateTime moment) => moment >= Now.Date.AddSeconds(-1) && moment <= Now.Date.AddDays(1).AddSeconds(-1);

    private static string Text(string key, params object[] values) => string.Format(CultureInfo.InvariantCulture, LangDefined.GetText(key), values);
}
