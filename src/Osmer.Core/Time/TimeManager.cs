/*
 * Keeps the server's time by adding the real seconds that have passed here to the last stamp it
 * was given. Initialize sets the stamp, the zone and the base values of the online counters;
 * SetServerTimestamp later moves the clock alone. Local times go through TimeUtil, which asks back
 * here for the zone. Messages from the server that touch the counters store the new values before
 * the final event is raised.
 */
namespace Osmer.Core.Time;

/// <summary>The server's clock: a stamp that it sent, and the time that has passed here since. Until one comes it stands at 1970.</summary>
public static class TimeManager
{
    public static event Action? OnGetRoleOnlineSecEvent { add => Now.OnlineTold += value; remove => Now.OnlineTold -= value; }

    public static event Action? OnServerLoginTimeChange { add => Now.LoginChanged += value; remove => Now.LoginChanged -= value; }

    public static long serverLoginTime => Now.serverLoginTime;

    private static State Now => ViewerContext.Current.Shared<State>();

    private static double Elapsed => ViewerContext.Current.World.Clock.RealTime;

    /// <summary>
    /// The keys "timestamp" and "timezone" must be there, or the lookup throws. The others may be
    /// absent: the last login then falls back to this login, and the counters to 0.
    /// </summary>
    [Offered]
    public static void Initialize(IReadOnlyDictionary<string, SpObject> values)
    {
        var now = Now;
        now.onlineSyncTime = now.loginTimestamp = values["timestamp"].AsLong;
        now.serverLoginTime = values.GetValueOrDefault("LastLoginTime")?.AsLong ?? now.loginTimestamp;
        now.timeZone = values["timezone"].AsInt;
        now.onlineLength = values.GetValueOrDefault("OnlineSec")?.AsInt ?? 0;
        now.addictedLength = values.GetValueOrDefault("AddictedSec")?.AsInt ?? 0;
        SetServerTimestamp(now.loginTimestamp);
    }

    /// <summary>
    /// Both values must change together, because the elapsed time is counted from the second one;
    /// with only the stamp replaced, the seconds before it would be added again.
    /// </summary>
    public static void SetServerTimestamp(long stamp) => (Now.serverTimestamp, Now.SyncedAt) = (stamp, Elapsed);

    /// <summary>
    /// A stamp of 1000 taken at 20.0 seconds gives 1005 at 25.9, as the cast drops the fraction.
    /// While the stamp is 0 no time is added.
    /// </summary>
    public static long GetServerUtcTimestamp() => Now.serverTimestamp == 0 ? 0 : Now.serverTimestamp + (long)(Elapsed - Now.SyncedAt);

    public static DateTime GetServerLocalDateTime(int offsetHours = 0) => TimeUtil.ToLocalDateTime(GetServerUtcTimestamp()).AddHours(offsetHours);

    [Offered]
    public static DateTime GetServerUtcDateTime(int offsetHours = 0) => TimeUtil.ToUtcDateTime(GetServerUtcTimestamp()).AddHours(offsetHours);

    /// <summary>In seconds.</summary>
    public static int GetServerTimeZone() => Now.timeZone;

    /// <summary>
    /// Taking the zone off gives UTC, which is then turned into the device's zone: with a zone of
    /// 28800, 20:00 on the server is 12:00 UTC.
    /// </summary>
    [Offered]
    public static DateTime GetLocalTimeByServerTime(DateTime serverTime) => DateTime.SpecifyKind(serverTime.AddSeconds(-Now.timeZone), DateTimeKind.Utc).ToLocalTime();

    [Offered]
    public static long GetLoginUtcTimestamp() => Now.loginTimestamp;

    [Offered]
    public static DateTime GetLoginLocalDateTime() => TimeUtil.ToLocalDateTime(Now.loginTimestamp);

    [Offered]
    public static DateTime GetLoginUtcDateTime() => TimeUtil.ToUtcDateTime(Now.loginTimestamp);

    public static DateTime GetZeroRefreshLocalTime() => GetServerLocalDateTime().Date;

    [Offered]
    public static DateTime GetFiveRefreshLocalTime() => GetZeroRefreshLocalTime().AddHours((int)TimeResetType.Five);

    public static long GetCurrentOnlineLength() => GetServerUtcTimestamp() - Now.loginTimestamp;

    /// <summary>
    /// Adds the seconds since the last sync to the length known then, so 600 told 30 seconds ago
    /// gives 630.
    /// </summary>
    [Offered]
    public static int GetDayOnlineLength() => Now.onlineLength + (int)(GetServerUtcTimestamp() - Now.onlineSyncTime);

    [Offered]
    public static long GetAddictedLength() => Now.addictedLength + GetCurrentOnlineLength();

    [Offered]
    public static void AddTimeResetListener(Action<TimeResetType> callback) => Now.OnTimeReset = DelegateUtil.AddOnce(Now.OnTimeReset, callback);

    [Offered]
    public static void RemoveTimeResetListener(Action<TimeResetType> callback) => Now.OnTimeReset -= callback;

    [Offered]
    public static void OnNightNineResetTimeFromServer() => Now.OnTimeReset?.Invoke(TimeResetType.NightNine);

    [Offered]
    public static void OnZoneResetTimeFromServer()
    {
        (Now.onlineLength, Now.onlineSyncTime) = (0, GetServerUtcTimestamp());
        // The counter has started anew by now, so a listener that reads the day's online length
        // gets the new day's value.
        Now.OnTimeReset?.Invoke(TimeResetType.Zero);
    }

    /// <summary>Takes the server's word on how long the user has been online.</summary>
    [Offered]
    public static void OnGetRoleOnlineSec(IReadOnlyDictionary<string, SpObject> reply)
    {
        var (now, before) = (Now, Now.serverLoginTime);
        now.onlineLength = reply.GetValueOrDefault("OnlineSec")?.AsInt ?? now.onlineLength;
        now.serverLoginTime = reply.GetValueOrDefault("LastLoginTime")?.AsLong ?? before;
        // A login time that replaces 0 is the first one known and isn't told as a change.
        if (before != 0 && before != now.serverLoginTime) now.LoginChanged?.Invoke();
        now.onlineSyncTime = GetServerUtcTimestamp();
        now.OnlineTold?.Invoke();
    }

    private sealed class State
    {
        public long serverTimestamp, onlineSyncTime, serverLoginTime, loginTimestamp;
        public int onlineLength, addictedLength, timeZone;
        public double SyncedAt;
        public Action<TimeResetType>? OnTimeReset;
        public Action? OnlineTold, LoginChanged;
    }
}
