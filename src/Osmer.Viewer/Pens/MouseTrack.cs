/*
 * Draws a short-lived trail on the ink that PenInk shares, and runs the timer that wipes it while
 * the finger is down. Init switches the trail on and ClearlightPenRecord switches it off. In
 * between, LightPenBeginDraw, LightPenInDrawing and LightPenEndDraw report each step of a stroke
 * for a lesson, then pass it to PutDown, MoveTo and Lift, which do the work without recording.
 */
using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Pens;

/// <summary>The light pen: a trail that follows the finger, is wiped every second while that is down, and leaves nothing behind.</summary>
public sealed class MouseTrack
{
    private const float WipeSeconds = 1;

    public static MouseTrack instance => ViewerContext.Current.Shared<MouseTrack>();

    public InkTrail SpecialEffects { get; } = PenInk.Current.Trail;

    public bool isStartDraw { get; private set; }

    /// <summary>The user has been told that trails fade.</summary>
    public bool IsExplained { get; set; }

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    public void Init() => SpecialEffects.Enabled = isStartDraw = true;

    public void ClearlightPenRecord()
    {
        // The pen can be switched off in the middle of a stroke, which would leave the timer
        // running.
        Lift();
        SpecialEffects.Enabled = isStartDraw = false;
    }

    public void SetLightPenColorWidth(Colour colour, float width) => (SpecialEffects.Colour, SpecialEffects.Width) = (colour, width);

    public void ClearOnOneSeconds() => SpecialEffects.Clear();

    public void LightPenBeginDraw(Vector3 position, PenTip? tip = null)
    {
        PenRecords.Begin(PenMode.LightPen, position, tip);
        PutDown(position);
    }

    public void LightPenInDrawing(Vector3 position, Vector3 delta)
    {
        HandSteps.Add(ActionType.LightPenInDrawing, position, delta);
        MoveTo(position);
    }

    public void LightPenEndDraw(Vector3 position)
    {
        HandSteps.Add(ActionType.LightPenEndDraw, position);
        Lift();
    }

    /// <summary>Begins a trail that no lesson records.</summary>
    public void PutDown(Vector3 position)
    {
        ClearOnOneSeconds();
        Timers.registerCycletimeTimer(nameof(ClearOnOneSeconds), WipeSeconds, ClearOnOneSeconds);
        MoveTo(position);
    }

    public void MoveTo(Vector3 position) => SpecialEffects.MoveTo(new Vector2(position.X, position.Y));

    /// <summary>
    /// Stops the wiping but clears nothing itself; PutDown wipes what is left before the next
    /// trail. The timer is found by name, so both methods must use the same one.
    /// </summary>
    public void Lift() => Timers.cancelCycletimeTimer(nameof(ClearOnOneSeconds));
}
