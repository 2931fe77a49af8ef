namespace Osmer.Core;

/// <summary>Keeps the viewer frugal: chooses the frame rate, draws fewer frames while nobody works, and frees models in little memory.</summary>
public static class QualityManager
{
    private const string IdleTimer = "NOTBUSY";
    private const string UnloadTimer = "AUTOUNLOAD";
    private const float UnloadPeriod = 10f;

    /// <summary>A device with no more megabytes than this always runs in low-memory mode.</summary>
    private const int SmallMemory = 1024;

    /// <summary>Only one frame in so many is drawn while idle.</summary>
    private const int MAX_FrameRate_Interval_NORMAL = 3;
    private const int MAX_FrameRate_Interval_POWERSAVING = 10;

    /// <summary>Forbids idling, as while something is recorded.</summary>
    public static bool IsKeepBusy
    {
        get => Now.IsKeepBusy;
        set => Now.IsKeepBusy = value;
    }

    private static State Now => ViewerContext.Current.Shared<State>();

    private static World World => ViewerContext.Current.World;

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    public static bool SystemIsLowMemoryMode() => Now.IsLowMemory;

    [Offered]
    public static bool systemIsPowerSaving() => Now.IsPowerSaving;

    [Offered]
    public static bool IsAppIdel() => Now.IsIdle;

    public static void SetAppQuality(bool isLowMemory, bool isPerformanceProtect, bool isPowerSaving)
    {
        SetSystemLowMemoryMode(isLowMemory || Device.Current.SystemMemorySize <= SmallMemory);
        SetSystemPeformaceProtectMode(isPerformanceProtect);
        SetSystemPowerSavingMode(isPowerSaving);
        SetAppBusy();
    }

    /// <summary>Somebody works, or something moves: every frame is drawn again, and the wait for the idle state starts anew.</summary>
    public static void SetAppBusy()
    {
        var now = Now;
        Timers.registerOnetimeTimer(IdleTimer, now.IsPowerSaving ? now.IdleDelayPowerSaving : now.IdleDelayNormal, enterIdel);
        if (!now.IsIdle) return;
        now.IsIdle = false;
        World.EndRest();
        osmer_log.osmer_write_log("close power saving!");
        ApplyFrameRate();
    }

    public static void EnterRunState(PowerRunState state)
    {
        Now.RunState = state;
        ApplyFrameRate();
    }

    /// <summary>While on, models that no view uses are unloaded from time to time.</summary>
    public static void SetSystemLowMemoryMode(bool flag)
    {
        if (Now.IsLowMemory == flag) return;
        Now.IsLowMemory = flag;
        if (flag)
            Timers.registerCycletimeTimer(UnloadTimer, UnloadPeriod, ViewerContext.Current.Neighbours.Loader.checkLoadedBlueformandUnload);
        else
            Timers.cancelCycletimeTimer(UnloadTimer);
    }

    /// <summary>While on, the frame rate stays low and what moves is drawn coarsely, so that a weak device keeps up.</summary>
    public static void SetSystemPeformaceProtectMode(bool flag)
    {
        Now.IsProtected = flag;
        World.IsCoarse = flag;
        ApplyFrameRate();
    }

    public static void SetSystemPowerSavingMode(bool flag) => Now.IsPowerSaving = flag;

    /// <summary>Waits longer before it idles.</summary>
    [Offered]
    public static void SetSoftPowerSavingTimer() => (Now.IdleDelayNormal, Now.IdleDelayPowerSaving) = (60f, 30f);

    [Offered]
    public static void ResetPowerSavingTimer() => (Now.IdleDelayNormal, Now.IdleDelayPowerSaving) = (10f, 3f);

    private static void ApplyFrameRate()
    {
        World.FrameRate = (Now.IsProtected, Now.RunState) switch
        {
            (false, PowerRunState.Performace) => 90,
            (true, PowerRunState.Normal) => 30,
            _ => 60,
        };
        World.DrawInterval = 1;
    }

    private static void enterIdel()
    {
        if (IsSomethingGoingOn())
        {
            SetAppBusy();
            return;
        }
        Now.IsIdle = true;
        World.DrawInterval = Now.IsPowerSaving ? MAX_FrameRate_Interval_POWERSAVING : MAX_FrameRate_Interval_NORMAL;
        osmer_log.osmer_write_log("open power saving!");
        World.Rest();
    }

    private static bool IsSomethingGoingOn()
    {
        var neighbours = ViewerContext.Current.Neighbours;
        return IsKeepBusy || neighbours.Scenes.SubSceneType == "AR" || neighbours.Loader.isBusy()
            || PublicTools.IsPlayAnimation() || neighbours.Scenes.IsPlaying;
    }

    private sealed class State
    {
        public bool IsLowMemory;
        public bool IsProtected;
        public bool IsPowerSaving;
        public bool IsIdle;
        public bool IsKeepBusy;
        public PowerRunState RunState = PowerRunState.Normal;
        public float IdleDelayNormal = 10f;
        public float IdleDelayPowerSaving = 3f;
    }
}
