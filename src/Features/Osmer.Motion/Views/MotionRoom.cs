using System.Numerics;

namespace Osmer.Motion;

/// <summary>What the panels of a motion scene take from each edge of the window, in design units. Cameras are recorded for an empty window.</summary>
internal sealed record MotionRoom(float Left, float Top, float Right, float Bottom)
{
    private const float WideWindow = 2560;

    /// <summary>The window's height where the body stands, and the frame that a camera of the content fills there; metres.</summary>
    private const float WindowHeight = 2.16f, FrameWidth = 1.2f, FrameHeight = 1.75f;

    /// <summary>How much of the frame's height the body needs; a lying figure may be shown larger.</summary>
    public float BodyHeight { get; init; } = FrameHeight;

    /// <summary>None for a view without a player's panel.</summary>
    public static MotionRoom? Of(BaseModelView view)
    {
        var isHorizontal = view.Scene.UiManager.IsHorizontal;
        var panel = UIManager.Ui.Size.X >= WideWindow ? 720 : 600;
        // The player stands on top of an open text.
        if (!isHorizontal && Has(FunctionID.MuscleAnimMenu) && view.Functions.Exists(function => function is YogaModelMessageFunction)) return new(40, 180, 40, 1200);
        if (Has(FunctionID.MuscleAnimMenu)) return isHorizontal ? new(panel, 60, 0, 320) : new(40, 120, 40, 860);
        if (Has(FunctionID.StageAnim)) return isHorizontal ? new(panel, 130, 200, 240) : new(40, 300, 40, 380);
        if (Has(FunctionID.DetailAnim)) return isHorizontal ? new(panel, 40, 300, 220) : new(20, 120, 200, 800);
        if (Has(FunctionID.BuildingUpBody)) return isHorizontal ? new(panel, 40, 160, 40) : new(20, 220, 60, 800);
        return null;

        bool Has(FunctionID id) => view.Functions.Exists(function => function.Id == id);
    }

    /// <summary>Beside the player of the pelvic floor.</summary>
    public static MotionRoom OfPelvicFloor(bool isHorizontal) => isHorizontal ? new(660, 130, 200, 300) : new(20, 220, 20, 460);

    /// <summary>Moves and sizes the body, which stands as its camera says, into the room that is left.</summary>
    public void Hold(Transform? body) => Place(body, Fit());

    /// <summary>Takes the body over from another room, turned and zoomed as the user has left it.</summary>
    public void TakeFrom(MotionRoom other, Transform? body)
    {
        var (now, before) = (Fit(), other.Fit());
        Place(body, (now.Factor / before.Factor, now.Shift - before.Shift));
    }

    private static void Place(Transform? body, (float Factor, Vector3 Shift) fit)
    {
        body?.LocalScale *= fit.Factor;
        body?.Position += fit.Shift;
    }

    private (float Factor, Vector3 Shift) Fit()
    {
        var (window, bars) = (UIManager.Ui.Size, UIManager.Ui.Room.Bars);
        var (top, bottom) = (Top + bars.Top, Bottom + bars.Bottom);
        if (window.X <= Left + Right || window.Y <= top + bottom) return (1, Vector3.Zero);
        var metres = WindowHeight / window.Y;
        var factor = metres * MathF.Min((window.X - Left - Right) / FrameWidth, (window.Y - top - bottom) / MathF.Min(BodyHeight, FrameHeight));
        // The screen's right is −x.
        return (factor, new Vector3(Right - Left, bottom - top, 0) * metres / 2);
    }
}
