using System.Numerics;

namespace Osmer.Courseware;

/// <summary>Gives the player its keys, swipes and taps, and gives them back.</summary>
public sealed class PPTInput(PPTController controller, PPTDynamicController window, PPTGuide guide, Action askToLeave)
{
    private const string NextName = "PAGEDOWNKEY";
    private const string ExitName = "EXITPPTALERT";

    /// <summary>The middle of the area in which swipes count lies so many pixels above the screen's.</summary>
    private const float AreaLift = 15.5f;

    private static readonly Key[] NextKeys = [Key.Space, Key.Enter, Key.KeypadEnter, Key.Right, Key.Down, Key.PageDown];

    /// <summary>Nothing lies over the player. While a question or a page of the host does, all input rests.</summary>
    public bool IsInFront { get; set; }

    private static EventController Events => EventController.Instance;

    private bool MayPlay => IsInFront && PPTController.IsPlaying;

    public void RegisterNextKey(bool isadd)
    {
        SetKeys(isadd, NextName, NextKeyProc, NextKeys);
        SetKeys(isadd, ExitName, ExitKeyProc, Key.Escape);
    }

    public void ExcuteEventQueue(bool Open)
    {
        SetGesture(Open, Events.onefingerLeftTapEventQueue, LeftSlideEvent, controller.isGuideMode);
        SetGesture(Open, Events.onefingerRightTapEventQueue, RightSlideEvent, controller.isGuideMode);
        SetGesture(Open && controller.isGuideMode, Events.oneClickEventQueue, ClickNextAnima, isAlone: false);
    }

    /// <summary>The keys for back and the digits, each frame.</summary>
    public void ReadKeys(InputState input)
    {
        if (!MayPlay) return;
        if (input.KeyPressed(Key.Left) || input.KeyPressed(Key.Up) || input.KeyPressed(Key.PageUp)) controller.lastSlide();
        for (var key = Key.Digit1; key <= Key.Digit9; key++)
            if (input.KeyPressed(key)) controller.ChageSlider(key - Key.Digit0);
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

    private static void SetGesture(bool isOn, EventExeQueue<Vector3, object> queue, Action<Vector3> handler, bool isAlone)
    {
        var name = handler.Method.Name;
        queue.removeController(name, handler);
        queue.removeFilter(name);
        if (isOn) queue.addController(name, handler, WINDOWS_MODE.OUT_MODEL_WIN);
        if (isOn && isAlone) queue.addFilter(name);
    }

    private static bool CheckClickArea(Vector3 p) => MathF.Abs(p.Y - PPTGlobal.SLIDE_Height / 2 - AreaLift) < PPTGlobal.SLIDE_Height / 2;

    private void NextKeyProc(KeyboardKeys keys)
    {
        if (MayPlay) controller.nextAni(false);
    }

    private void ExitKeyProc(KeyboardKeys keys)
    {
        if (IsInFront) askToLeave();
    }

    private void LeftSlideEvent(Vector3 p)
    {
        if (!MayPlay) return;
        guide.Interrupt();
        if (window.IsLast()) askToLeave();
        else if (CheckClickArea(p)) controller.nextAni(true);
    }

    private void RightSlideEvent(Vector3 p)
    {
        if (!MayPlay) return;
        guide.Interrupt();
        if (!window.IsFirst() && CheckClickArea(p)) controller.lastSlide();
    }

    private void ClickNextAnima(Vector3 p)
    {
        if (MayPlay && !guide.Interrupt()) controller.nextAni(true);
    }
}
