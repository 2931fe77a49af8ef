using System.Numerics;
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>How panels, menus and toasts come and go.</summary>
public static class UiMotion
{
    private const float EnterSeconds = 0.24f;
    private const float LeaveSeconds = 0.16f;

    /// <summary>The way of a panel or sheet that comes from below.</summary>
    public static readonly Vector2 FromBelow = new(0f, 40f);

    /// <summary>The way of a panel at the left edge.</summary>
    public static readonly Vector2 FromLeft = new(-40f, 0f);

    /// <summary>Shows an object: it slides in from a distance and appears.</summary>
    public static void Enter(UiObject target, Vector2 from)
    {
        target.Visible = true;
        if (target.Ui is not { } ui) return;
        ui.Tweens.Stop(target);
        Put(target, from, 0f);
        ui.Tweens.Value(target, 0f, 1f, EnterSeconds, share => Put(target, from * (1f - share), share)).With(Ease.OutCubic);
    }

    /// <summary>Lets an object go the same way back; then it is hidden, and the action runs.</summary>
    public static void Leave(UiObject target, Vector2 to, Action? gone = null)
    {
        if (target.Ui is not { } ui) return;
        ui.Tweens.Stop(target);
        ui.Tweens.Value(target, 0f, 1f, LeaveSeconds, share => Put(target, to * share, 1f - share)).With(Ease.InCubic).OnCompleted(() =>
        {
            target.Visible = false;
            Put(target, Vector2.Zero, 1f);
            gone?.Invoke();
        });
    }

    private static void Put(UiObject target, Vector2 shift, float alpha) => (target.Shift, target.Alpha) = (shift, alpha);
}
