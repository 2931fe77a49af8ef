using System.Numerics;

namespace Osmer.Courseware;

/// <summary>Gives the player its keys, swipes and taps, and gives them back.</summary>
public sealed class PPTInput(PPTController controller, PPTDynamicController window, PPTGuide guide, TouchMenu menu, ModelFrame frame, PressOrigin press, Action askToLeave)
{
    internal const string TapName = "ClickPopOperaPanelEvent";

    private const string NextName = "PAGEDOWNKEY";
    private const string ExitName = "EXITPPTALERT";

    private static readonly Key[] NextKeys = [Key.Space, Key.Enter, Key.KeypadEnter, Key.Right, Key.Down, Key.PageDown];

    /// <summary>Nothing lies over the player. While a question or a page of the host does, all input rests.</summary>
    public bool IsInFront { get; set; }

    private static EventController Events => EventController.Instance;

    private bool MayPlay => IsInFront && PPTController.IsPlaying;

    private bool MaySwipe => MayPlay && press.IsOnPage && menu.LetsSwipe && !PPTPenController.IsPenOn;

    public void RegisterNextKey(bool isadd)
    {
        SetKeys(isadd, NextName, NextKeyProc, NextKeys);
        SetKeys(isadd, ExitName, ExitKeyProc, Key.Escape);
    }

    public void ExcuteEventQueue(bool Open)
    {
        const WINDOWS_MODE mode = WINDOWS_MODE.OUT_MODEL_WIN;
        Events.onefingerLeftTapEventQueue.Hear(Open, nameof(LeftSlideEvent), LeftSlideEvent, mode, isAlone: controller.isGuideMode);
        Events.onefingerRightTapEventQueue.Hear(Open, nameof(RightSlideEvent), RightSlideEvent, mode, isAlone: controller.isGuideMode);
        Events.oneClickEventQueue.Hear(Open, TapName, controller.isGuideMode ? ClickNextAnima : ClickPopOperaPanelEvent, mode, isAlone: false);
    }

    /// <summary>The keys for back, each frame, and the digits, which also lead out of a pause.</summary>
    public void ReadKeys(InputState input)
    {
        if (MayPlay && (input.KeyPressed(Key.Left) || input.KeyPressed(Key.Up) || input.KeyPressed(Key.PageUp))) controller.lastSlide();
        if (!MayPlay && !(IsInFront && PPTController.IsPaused)) return;
        for (var key = Key.Digit1; key <= Key.Digit9; key++)
            if (input.KeyPressed(key)) controller.ChageSlider(key - Key.Digit0);
    }

    /// <summary>Out of the enlarged view, else out of the deck, which asks first.</summary>
    public void GoBack()
    {
        if (frame.IsModelFullScreen) frame.RestModeWindow();
        else askToLeave();
    }

    /// <summary>With a filter, for the view behind the deck must not hear keys.</summary>
    private static void SetKeys(bool isOn, string name, Action<KeyboardKeys> handler, params Key[] keys)
    {
        var queue = Events.systemKeyEventQueue;
        queue.removeController(name);
        queue.removeFilter(name);
        if (!isOn) return;
        var trigger = new TriggerKeys();
        foreach (var key in keys) trigger.addOR(new KeyboardKeys(key));
        queue.addController(name, handler, trigger, WINDOWS_MODE.IN_MODEL_WIN);
        queue.addFilter(name);
    }

    private void NextKeyProc(KeyboardKeys keys)
    {
        if (MayPlay) controller.nextAni(false);
    }

    private void ExitKeyProc(KeyboardKeys keys)
    {
        if (IsInFront) GoBack();
    }

    private void LeftSlideEvent(Vector3 p)
    {
        if (!MaySwipe) return;
        guide.Interrupt();
        if (window.IsLast()) askToLeave();
        else if (menu.CheckClickArea(p, true)) controller.nextAni(true);
    }

    private void RightSlideEvent(Vector3 p)
    {
        if (!MaySwipe) return;
        guide.Interrupt();
        if (!window.IsFirst() && menu.CheckClickArea(p, true)) controller.lastSlide();
    }

    private void ClickNextAnima(Vector3 p)
    {
        if (MayPlay && press.IsOnPage && !guide.Interrupt()) controller.nextAni(true);
    }

    private void ClickPopOperaPanelEvent(Vector3 p)
    {
        if (MayPlay && press.IsOnPage && menu.CheckClickArea(p, false)) menu.Open();
    }
}
