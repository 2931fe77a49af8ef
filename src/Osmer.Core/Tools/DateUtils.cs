/*
 * Parses dates from texts to compare them, and asks a server for the present time. The comparisons
 * go through Read, which tries the exact pattern first and leaves other forms to PublicTools.
 * GetNetDateTime takes only the Date header of a web answer, through AskDate, and falls back to
 * the device's clock.
 */
using System.Globalization;

namespace Osmer.Core.Tools;

/// <summary>Compares dates that are written as texts.</summary>
public static class DateUtils
{
    private const string DayPattern = "yyyy-MM-dd";
    private const string TimeServerKey = "TimeServer";
    private const int LongYears = 50;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    private static DateTime Now => ViewerContext.Current.World.Clock.Now;

    /// <summary>The date is today or later.</summary>
    [Offered]
    public static bool checkTimeAndSystemTime(string dateStr) => Read(dateStr, DayPattern).AddDays(1) > Now;

    [Offered]
    public static bool CompareTime(string targetTimeStr, string standTimeStr, string dataPattern = DayPattern) =>
        Read(targetTimeStr, dataPattern) > Read(standTimeStr, dataPattern);

    /// <summary>
    /// Compares calendar years only, and the gap must exceed 50: 2074 against 2024 is not long,
    /// 2075 is.
    /// </summary>
    [Offered]
    public static bool isLongTime(string timeStr, string nowTime) => Read(timeStr, DayPattern).Year - Read(nowTime, DayPattern).Year > LongYears;

    /// <summary>The time of the server that the setting "TimeServer" names, or of the content server; the device's own when it doesn't answer.</summary>
    [Offered]
    public static Task<string> GetNetDateTime()
    {
        var server = ViewerContext.Current.Settings.GetString(TimeServerKey, Api.BaseUrlJiePou ?? "");
        // The "r" format writes the server's date in GMT, while the fallback is the device's time
        // in the form that PublicTools gives it.
        return AskDate(WebLink.Current, server).OnMainThread(date => date?.ToString("r") ?? PublicTools.DataTimeToString(Now));
    }

    private static DateTime Read(string text, string pattern) =>
        DateTime.TryParseExact(text, pattern, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? date : PublicTools.StringToDataTime(text);

    /// <summary>
    /// Null stands both for an expected failure and for an answer without a Date header; other
    /// exceptions reach the caller.
    /// </summary>
    private static async Task<DateTimeOffset?> AskDate(WebLink link, string url)
    {
        using var limit = new CancellationTokenSource(link.TimeFor(url, Patience));
        try
        {
            using var answer = await link.Open(url, limit.Token).ConfigureAwait(false);
            return answer.Headers.Date;
        }
        catch (Exception error) when (WebLink.IsExpected(error))
        {
            return null;
        }
    }
}
