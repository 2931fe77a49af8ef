using System.Numerics;

namespace Osmer.Module;

/// <summary>Gives an alert the keys Enter and Escape and every single tap, and lets them go a moment after it has closed.</summary>
internal sealed class TipDialogInput(Action confirm, Action cancel)
{
    private const string EnterName = "TIPDIALOGENTER";
    private const string EscapeName = "TIPDIALOGESC";
    private const string TapName = "MOUSLCKICK";
    private const string EndTimer = "TIPDIALOGDISABLE";

    /// <summary>Long enough for the tap that closes the alert not to reach the body.</summary>
    private const float EndSeconds = 0.5f;

    private static EventController Events => EventController.Instance;

    public void Take()
    {
        Events.systemTimerQueue.cancelOnetimeTimer(EndTimer);
        Events.systemKeyEventQueue.addController(EnterName, _ => confirm(), AnyOf(Key.Enter, Key.KeypadEnter), WINDOWS_MODE.IN_MODEL_WIN);
        Events.systemKeyEventQueue.addController(EscapeName, _ => cancel(), AnyOf(Key.Escape), WINDOWS_MODE.IN_MODEL_WIN);
        Events.oneClickEventQueue.addController(TapName, (Vector3 _) => { }, WINDOWS_MODE.FULLSCREEN);
        Events.systemKeyEventQueue.addFilter(EnterName);
        Events.systemKeyEventQueue.addFilter(EscapeName);
        Events.oneClickEventQueue.addFilter(TapName);
    }

    public void GiveBackSoon()
    {
        // Nobody answers a closed alert by keys.
        Events.systemKeyEventQueue.removeController(EnterName);
        Events.systemKeyEventQueue.removeController(EscapeName);
        Events.systemTimerQueue.registerOnetimeTimer(EndTimer, EndSeconds, GiveBack);
    }

    private static void GiveBack()
    {
        Events.systemKeyEventQueue.removeFilter(EnterName);
        Events.systemKeyEventQueue.removeFilter(EscapeName);
        Events.oneClickEventQueue.removeFilter(TapName);
    }

    private static TriggerKeys AnyOf(params Key[] keys)
    {
        var trigger = new TriggerKeys();
        foreach (var key in keys) trigger.addOR(new KeyboardKeys(key));
        return trigger;
    }
}
