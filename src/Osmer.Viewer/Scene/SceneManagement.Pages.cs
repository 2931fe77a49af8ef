using System.Numerics;

namespace Osmer.Viewer.Scene;

public partial class SceneManagement
{
    private static readonly float PageSlideTime = Design.Seconds("page");
    private static readonly float PageFadeTime = Design.Seconds("leave");
    private const float DoubleClickTime = 1;
    private const string DoubleClickTimer = "AddSceneDoubleClick";

    private readonly List<Action> whenPageIsGone = [];

    /// <summary>A scene is sliding out; until it is gone, new scenes and the next step back wait.</summary>
    public bool isPageChanging { get; private set; }

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    /// <summary>Slides one page out and the next one in, and makes the change when both have arrived.</summary>
    public void PlayPageChangeAnimation(BaseOsmerScene? current, BaseOsmerScene? next, SceneChangeAction mode)
    {
        if (isPageChanging) return;
        isPageChanging = true;
        var isBack = mode == SceneChangeAction.Back;
        if (isBack && current is not null) current.IsLeaving = true;
        current?.SendMessageInScene(FunctionID.Scene, FunctionID.GIFShareFunction, SceneMessageCMD.StopRecordGIF);
        var sliding = 2;
        PageMoveAnimation(current, Vector2.Zero, isBack, Arrive);
        PageMoveAnimation(next, isBack ? -Vector2.UnitX : Vector2.UnitX, isBack, Arrive);

        void Arrive()
        {
            if (--sliding > 0) return;
            isPageChanging = false;
            if (isBack) FinishBack(current, next);
            else current?.GotoBackground();
            next?.AfterPageAnimationDone(mode);
            // One of them may be a step back, and then the others are for the view that comes after it.
            while (!isPageChanging && whenPageIsGone.Count > 0)
            {
                var action = whenPageIsGone[0];
                whenPageIsGone.RemoveAt(0);
                Guard.Run(action, "what waited for the view below");
            }

            StartNextWaitingScene();
        }
    }

    /// <summary>Does something to the view in front: at once, or when the page that is being left has gone, for until then that is in front.</summary>
    public void WhenViewStands(Action action)
    {
        if (isPageChanging && getCurrentScene() is { IsLeaving: true }) WhenPageIsGone(action);
        else action();
    }

    /// <summary>Does something when the page that is sliding out has gone, unless it is forgotten by then.</summary>
    internal void WhenPageIsGone(Action action) => whenPageIsGone.Add(action);

    internal void Forget(Action action) => whenPageIsGone.RemoveAll(waiting => waiting == action);

    /// <summary>Slides a scene's page by its own width, from a place counted in widths; without a page it is there at once.</summary>
    public void PageMoveAnimation(BaseOsmerScene? scene, Vector2 prePos, bool forward, Action? callBack)
    {
        if (scene?.UiManager.UIPageRoot is not { } page || !ChangeSceneAnimation)
        {
            callBack?.Invoke();
            return;
        }

        var start = page.Width * prePos.X;
        var end = forward ? start + page.Width : start - page.Width;
        var leaves = prePos == Vector2.Zero;
        EngineLog.Write($"screenWidth :{page.Width}  scene.SceneRoot {scene.SceneRoot.Name}");
        EngineLog.Write($"preLocalPos {start} endValue:{end}");
        page.X = start;
        // Not the page's own movement: the change must be finished even if the page goes meanwhile.
        World.Tweens.Value(this, 0f, 1f, PageSlideTime, way =>
        {
            page.X = float.Lerp(start, end, way);
            // A page has no ground: what leaves would fly over the body.
            page.Alpha = leaves ? MathF.Max(0f, 1f - way * PageSlideTime / PageFadeTime) : 1f;
        }).With(Ease.Linear).OnCompleted(() =>
        {
            EngineLog.Write("页面切换完成");
            // Its place would hold it back when the window changes its size.
            if (page.X == 0) page.Stretch();
            callBack?.Invoke();
        });
    }

    /// <summary>Keeps the pages from taking clicks for a moment, so that a double click doesn't open a scene twice.</summary>
    public void AvoidDoubleClick()
    {
        ViewerContext.Current.Neighbours.Ui.SetPagesTouchable(false);
        Timers.registerOnetimeTimer(DoubleClickTimer, DoubleClickTime, LetPagesBeTouched);
    }

    public void CancelAvoidDoubleClickEvent()
    {
        LetPagesBeTouched();
        Timers.cancelOnetimeTimer(DoubleClickTimer);
    }

    /// <summary>Gives all scenes but the base scene the colours of the present theme.</summary>
    public void ChangeBackground(string BackgroundName)
    {
        for (var i = SystemSceneQueue.Count - 1; i > 0; i--) SystemSceneQueue[i].UiManager.ChangeBackground(BackgroundName);
    }

    private static void LetPagesBeTouched()
    {
        EngineLog.Write("CancelAvoidDoubleClickEvent");
        ViewerContext.Current.Neighbours.Ui.SetPagesTouchable(true);
    }

    private void FinishBack(BaseOsmerScene? left, BaseOsmerScene? next)
    {
        if (left is not null)
        {
            left.Exit();
            SystemSceneQueue.Remove(left);
        }

        // Something else may have removed it, or brought it to the front, while the pages slid.
        if (next is not null && SystemSceneQueue.Contains(next) && !ReferenceEquals(getCurrentScene(), next)) next.RestoreToFront();
    }
}
