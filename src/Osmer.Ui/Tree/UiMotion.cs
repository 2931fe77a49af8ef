using System.Numerics;
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>How panels, menus and toasts come and go.</summary>
public static class UiMotion
{
    private static readonly float EnterSeconds = Design.Seconds("move");
    private static readonly float LeaveSeconds = Design.Seconds("leave");

    /// <summary>The way of a panel or sheet that comes from below.</summary>
    public static readonly Vector2 FromBelow = new(0f, 40f);

    /// <summary>The way of a panel at the left edge.</summary>
    public static readonly Vector2 FromLeft = new(-40f, 0f);

    public static readonly Vector2 FromRight = new(40f, 0f);

    /// <summary>Shows an object: it slides in from a distance and appears.</summary>
    public static void Enter(UiObject target, Vector2 from)
    {
        target.Visible = true;
        SlideIn(target, from);
    }

    /// <summary>Hides an object at once for the program and for pointers, while the eye sees it go; then the action runs.</summary>
    public static void Leave(UiObject target, Vector2 to, Action? gone = null)
    {
        target.Visible = false;
        SlideOut(target, to, gone);
    }

    /// <summary>Moves an object that has a way of its own, which has just been shown or hidden.</summary>
    internal static void Follow(UiObject target, Vector2 way)
    {
        if (!target.Visible) SlideOut(target, way, null);
        else if (target.Ui is { } ui && target.IsBelow(ui.Root) && target.IsShown) SlideIn(target, way);
    }

    private static void SlideIn(UiObject target, Vector2 from)
    {
        if (target.Ui is not { } ui) return;
        ui.Tweens.Stop(target);
        target.Lingers = false;
        Put(target, from, 0f);
        ui.Tweens.Value(target, 0f, 1f, EnterSeconds, share => Put(target, from * (1f - share), share)).With(Ease.OutCubic);
    }

    private static void SlideOut(UiObject target, Vector2 to, Action? gone)
    {
        target.Ui?.Tweens.Stop(target);
        if (target is not { Ui: { } ui, Covered.IsEmpty: false, Parent.IsShown: true })
        {
            End();
            return;
        }

        target.Lingers = true;
        var (shift, alpha) = (target.Shift, target.Alpha);
        ui.Tweens.Value(target, 0f, 1f, LeaveSeconds, share => Put(target, Vector2.Lerp(shift, to, share), alpha * (1f - share)))
            .With(Ease.InCubic).OnCompleted(End);

        void End()
        {
            target.Lingers = false;
            Put(target, Vector2.Zero, 1f);
            gone?.Invoke();
        }
    }

    private static void Put(UiObject target, Vector2 shift, float alpha) => (target.Shift, target.Alpha) = (shift, alpha);
}
