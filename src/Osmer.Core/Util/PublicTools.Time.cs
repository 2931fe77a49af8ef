using System.Globalization;

namespace Osmer.Core.Util;

public static partial class PublicTools
{
    private static Samples Timing => ViewerContext.Current.Shared<Samples>();

    private static DateTime Now => ViewerContext.Current.World.Clock.Now;

    /// <summary>Now as one number: the year down to the millisecond, the hour on the 12-hour clock.</summary>
    public static string GetTimeStamp() => getTime("yyyMMddhhmmssfff");

    public static void StartTime() => Timing.Start = GetTimeStamp();

    /// <summary>Writes how far the stamps of now and of <see cref="StartTime"/> lie apart.</summary>
    public static void StartToEndTimeLength(string title) =>
        osmer_log.error_log($"{title}: reTime - rsTime:{Since(Timing.Start)}------");

    public static void SetTimeSample(string label) => (Timing.Sample, Timing.Label) = (GetTimeStamp(), label);

    /// <summary>Writes how far the stamps of now and of <see cref="SetTimeSample"/> lie apart.</summary>
    public static void GetTimeSample() =>
        osmer_log.osmer_write_log($"{Timing.Label}  ---------- load time :{Since(Timing.Sample)}");

    public static string getTime(string format) => Now.ToString(format, CultureInfo.InvariantCulture);

    public static string DataTimeToString(DateTime time) => time.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>Now as the update time of a stored row.</summary>
    public static string GetUpdateTime() => DataTimeToString(Now);

    /// <summary>Seconds or milliseconds since 1970.</summary>
    [Offered]
    public static long GetTimeStamp(bool inSeconds) => (long)Math.Round((Now.ToUniversalTime() - DateTime.UnixEpoch).TotalMilliseconds / (inSeconds ? 1000 : 1));

    public static DateTime StringToDataTime(string text) => DateTime.Parse(text, CultureInfo.InvariantCulture);

    [Offered]
    public static int GetSubSeconds(DateTime one, DateTime other) => (int)(one - other).Duration().TotalSeconds;

    [Offered]
    public static int GetSubMinutes(DateTime one, DateTime other) => (int)(one - other).Duration().TotalMinutes;

    [Offered]
    public static int GetSubHours(DateTime one, DateTime other) => (int)(one - other).Duration().TotalHours;

    [Offered]
    public static int GetSubDays(DateTime one, DateTime other) => (one - other).Duration().Days;

    private static long Since(string stamp) =>
        long.Parse(GetTimeStamp(), CultureInfo.InvariantCulture) - long.Parse(stamp, CultureInfo.InvariantCulture);

    private sealed class Samples
    {
        public string Start = "0";
        public string Sample = "0";
        public string Label = "";
    }
}
