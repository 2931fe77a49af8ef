/*
 * Holds moments with their callbacks and compares them with the server's local time whenever Tick
 * reports that at least a real second has passed. Initialize drops all records, starts this check
 * and adds a repeating record for the whole hour, so other records must be added after it. Clear
 * ends the check and drops the hourly record too.
 */
namespace Osmer.Core.Time;

/// <summary>Calls back when moments of the server's time come, once or again and again.</summary>
public static class TimeNotifyManager
{
    /// <summary>Tells each whole hour.</summary>
    public static event Action<int>? OnIntClockCome { add => Now.HourCame += value; remove => Now.HourCame -= value; }

    private static State Now => ViewerContext.Current.Shared<State>();

    [Offered]
    public static void Initialize()
    {
        Clear();
        Tick.AddFixedSecondsInvoke(CallDue);
        var now = TimeManager.GetServerLocalDateTime();
        // At 14:20 the first call is set for 15:00; at 23:20 the sum is 24 hours, which gives the
        // next midnight, told as 0.
        AddNotifyInfo(new TimeNotifyInfo { Date = now.Date.AddHours(now.Hour + 1), needResetMinutes = 60 }, hour => Now.HourCame?.Invoke(hour.Date.Hour));
    }

    public static void Clear()
    {
        Now.callBack.Clear();
        Tick.RemoveFixedSecondsInvoke(CallDue);
    }

    /// <exception cref="ArgumentException">It is there already.</exception>
    public static void AddNotifyInfo(TimeNotifyInfo record, Action<TimeNotifyInfo> callback) => Now.callBack.Add(record, callback);

    public static void RemoveTimeNotify(TimeNotifyInfo record) => Now.callBack.Remove(record);

    [Offered]
    public static void RemoveTimeNotifyByPassData(object data) => GetTimeListByPassData(data).ForEach(RemoveTimeNotify);

    public static List<TimeNotifyInfo> GetTimeNotifyList() => [.. Now.callBack.Keys];

    [Offered]
    public static List<TimeNotifyInfo> GetTimeListById(long id) => GetTimeNotifyList().FindAll(record => record.Id <= id);

    public static List<TimeNotifyInfo> GetTimeListByPassData(object data) => GetTimeNotifyList().FindAll(record => ReferenceEquals(record.passData, data));

    [Offered]
    public static int OnTimeSort(TimeNotifyInfo a, TimeNotifyInfo b) => a.Id.CompareTo(b.Id);

    /// <summary>One that is several periods behind is called once.</summary>
    private static void CallDue(float seconds)
    {
        var now = TimeManager.GetServerLocalDateTime();
        // Goes through a copy, since callbacks may add and remove records; the lookup below skips
        // what an earlier callback took out.
        foreach (var record in GetTimeNotifyList())
        {
            if (record.Date > now || !Now.callBack.TryGetValue(record, out var call)) continue;
            Guard.Run(() => call(record), "a call at a set time");
            // Skips the periods that were missed: due at 10:00 every 60 minutes and called at
            // 12:30, it is 2.5 periods behind, rounded up to 3, so 13:00 comes next. A call right
            // on time still moves on by one period.
            if (record.needResetMinutes is > 0 and var period) record.Date = record.Date.AddMinutes(period * Math.Max(1, Math.Ceiling((now - record.Date).TotalMinutes / period)));
            else RemoveTimeNotify(record);
        }
    }

    private sealed class State
    {
        public readonly OrderedDictionary<TimeNotifyInfo, Action<TimeNotifyInfo>> callBack = [];
        public Action<int>? HourCame;
    }
}
