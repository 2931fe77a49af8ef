/*
 * Checks the server clock and what is built on it: formatted durations, relative times, opening
 * windows and repeated calls. SetClock puts the clock at a given local time in the zone UTC+8, and
 * frames of the viewer move it on.
 */
using Osmer.Core.Time;

namespace Osmer.Viewer.Tests.Util;

public sealed class ServerTimeTests : IDisposable
{
    private const int Zone = 8 * 3600;

    private readonly TestViewer viewer = new();

    public void Dispose() => viewer.Dispose();

    [Fact]
    public void The_server_clock_stands_at_1970_until_it_is_set_and_then_runs()
    {
        Assert.Equal(DateTime.UnixEpoch.AddHours(8), TimeManager.GetServerLocalDateTime(8));
        SetClock("2026-01-07 12:00");
        // One frame of 10.7 s moves the clock by ten whole seconds; the fraction isn't shown.
        viewer.Frames(1, 10.7);
        Assert.Equal(DateTime.Parse("2026-01-07 12:00:10"), TimeManager.GetServerLocalDateTime());
    }

    [Theory]
    [InlineData(3725, false, "01:02:05")]
    [InlineData(125, false, "02:05")]
    [InlineData(125, true, "00:02:05")]
    public void Durations_have_hours_when_they_need_them(uint seconds, bool withHours, string text) => Assert.Equal(text, TimeUtil.Format(seconds, withHours: withHours));

    /// <summary>
    /// Parts of a minute are dropped, so 90 s back is one minute ago. The offset is capped at 3600
    /// s: 9000 s would be 150 minutes but is told as 60.
    /// </summary>
    [Theory]
    [InlineData(-90, "1分钟前")]
    [InlineData(9000, "60分钟后")]
    [InlineData(-5, "5秒前")]
    [InlineData(0, "刚刚")]
    public void Moments_are_told_from_now(int seconds, string text) =>
        Assert.Equal(text, TimeUtil.GetTimeOffsetString(TimeManager.GetServerLocalDateTime().AddSeconds(seconds), 3600, true, true));

    /// <summary>
    /// Weekly windows give day, hour, minute and second, with Monday as 1; from 6 to 1 they run
    /// over the weekend, so Sunday is open and Wednesday closed. EveryDay also needs the time of
    /// day to fit, so noon is closed between 8:00 and 9:00, while Normal is one unbroken span.
    /// </summary>
    [Theory]
    [InlineData(SystemTimeType.Week, "1,8,0,0", "5,18,0,0", "2026-01-07 12:00", true)]
    [InlineData(SystemTimeType.Week, "1,8,0,0", "5,18,0,0", "2026-01-09 18:30", false)]
    [InlineData(SystemTimeType.Week, "6,8,0,0", "1,18,0,0", "2026-01-11 23:00", true)]
    [InlineData(SystemTimeType.Week, "6,8,0,0", "1,18,0,0", "2026-01-07 12:00", false)]
    [InlineData(SystemTimeType.EveryDay, "0,0,1,8,0,0", "0,0,10,9,0,0", "2026-03-07 08:30", true)]
    [InlineData(SystemTimeType.EveryDay, "0,0,1,8,0,0", "0,0,10,9,0,0", "2026-03-07 12:00", false)]
    [InlineData(SystemTimeType.Normal, "2026,3,1,8,0,0", "2026,3,10,9,0,0", "2026-03-07 12:00", true)]
    public void Windows_are_open_at_their_times(SystemTimeType type, string start, string end, string now, bool isOpen)
    {
        SetClock(now);
        Assert.Equal(isOpen, SystemTimeManager.IsSystemTimeDefInTime(new(1, type, start.ToIntArray(',')!, end.ToIntArray(',')!)));
    }

    [Fact]
    public void A_call_that_is_hours_behind_comes_once_and_then_on_the_hour()
    {
        SetClock("2026-01-07 12:30");
        TimeNotifyManager.Initialize();
        var (record, calls) = (new TimeNotifyInfo { Date = DateTime.Parse("2026-01-07 10:00"), needResetMinutes = 60 }, 0);
        TimeNotifyManager.AddNotifyInfo(record, _ => calls++);
        // The calls due at 10:00, 11:00 and 12:00 are made up for by a single one, and Date moves
        // on in steps of 60 minutes to the first time after now.
        viewer.Frames(5, 1);
        Assert.Equal((1, DateTime.Parse("2026-01-07 13:00")), (calls, record.Date));
    }

    /// <summary>
    /// The timestamp is in UTC, so the zone is taken off the local time: 12:00 becomes 04:00.
    /// </summary>
    private static void SetClock(string local) => TimeManager.Initialize(new Dictionary<string, SpObject>
    {
        ["timestamp"] = new(ArgType.Long, (long)(DateTime.Parse(local) - DateTime.UnixEpoch).TotalSeconds - Zone),
        ["timezone"] = new(ArgType.Long, Zone),
    });
}
