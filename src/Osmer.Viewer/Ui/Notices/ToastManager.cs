namespace Osmer.Viewer.Ui;

/// <summary>Tells the user things in passing: as the one toast, or as toasts that stack up above it and fade.</summary>
public sealed class ToastManager : Component
{
    private const float LeastSeconds = 2;
    private const float PauseSeconds = 0.5f;
    private const string PauseTimer = "tempTimeCount";

    public static ToastManager Instance =>
        ViewerContext.Current.World.FindComponent<ToastManager>() ?? new Entity(ViewerContext.Current.World, nameof(ToastManager)).AddComponent<ToastManager>();

    /// <summary>The stacked toasts, the newest first.</summary>
    public List<ToastHandler> ToastList { get; } = [];

    public bool isAllowCall { get; private set; } = true;

    /// <summary>While it is set, <see cref="CreatToast"/> tells nothing.</summary>
    public bool isForbid { get; set; }

    [Offered]
    public static ToastManager GetInstance() => Instance;

    /// <summary>However short the time, a person must be able to read it.</summary>
    public void CreatToast(string str, float fadeTime, ToastKind kind = ToastKind.Note)
    {
        if (isForbid || str.Length == 0) return;
        EngineLog.Write(str);
        World.FindComponent<TipDialog>()?.HideTipToast();
        ToastController.Instance.DisplayMessage(str, Math.Max(fadeTime, LeastSeconds), kind);
    }

    /// <summary>Adds a toast at the foot of the stack; one that follows the last too closely is dropped.</summary>
    public void CreateInstanceToast(string str, float fadeTime)
    {
        if (!isAllowCall) return;
        var notice = new Notice(Entity);
        var toast = notice.Panel.AddComponent(new ToastHandler(notice) { fadeTime = fadeTime });
        toast.InitToast(str);
        ToastList.Insert(0, toast);
        toast.Move(1, () => toast.FadeOut(() => Remove(toast)));
        for (var i = 1; i < ToastList.Count; i++) ToastList[i].Move(i + 1, null);
        isAllowCall = false;
        EventController.Instance.systemTimerQueue.registerOnetimeTimer(PauseTimer, PauseSeconds, () => isAllowCall = true);
    }

    private void Remove(ToastHandler toast)
    {
        ToastList.Remove(toast);
        toast.Entity.Destroy();
    }
}
