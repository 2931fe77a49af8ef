using Osmer.Ui;

namespace Osmer.Viewer.Models;

/// <summary>Moves the picture up while a sheet would cover the selected part. The body's pose, which undo and marks store, stays.</summary>
public sealed class PictureLift : Component
{
    private const float Seconds = 0.24f;

    /// <summary>Room above and below the part, as a share of the window.</summary>
    private const float Margin = 0.04f;

    private Camera camera = null!;
    private UiObject? sheet;

    /// <summary>Lifts the picture as little as shows the part above the sheet that is open now, until that sheet goes.</summary>
    public static void KeepInSight(Entity part)
    {
        if (Camera.Main(part.World) is { } main) (main.Entity.Get<PictureLift>() ?? main.Entity.AddComponent<PictureLift>()).Show(Bounds.Of(part, includeHidden: true));
    }

    protected override void OnCreated() => camera = Entity.Get<Camera>()!;

    protected override void OnUpdate()
    {
        if (sheet is null or { IsDisposed: false, IsShown: true }) return;
        sheet = null;
        MoveTo(0f);
    }

    private void Show(Bounds part)
    {
        var ui = UiSystem.Of(World);
        if (part.IsEmpty || ui.Sheets.Highest is not { } highest) return;
        sheet = highest;
        var covered = ui.Sheets.Covered / ui.Size.Y;
        var (low, high) = (HeightOf(part.Min.Y, part), HeightOf(part.Max.Y, part));
        var (least, most) = (covered + Margin - low, 1f - Margin - high);
        // What is taller than the room above the sheet gets its middle there.
        var lift = least <= most ? Math.Clamp(camera.Lift, least, most) : (least + most) / 2f;
        MoveTo(Math.Clamp(lift, 0f, covered + Margin));
    }

    /// <summary>Where a height of the part lies in the picture that isn't lifted, from 0 at the bottom to 1; only what is on the screen counts.</summary>
    private float HeightOf(float y, Bounds part) =>
        Math.Clamp(camera.WorldToScreen(part.Centre with { Y = y }).Y / World.Screen.Height, 0f, 1f) - camera.Lift;

    private void MoveTo(float lift)
    {
        World.Tweens.Stop(this);
        World.Tweens.Value(this, camera.Lift, lift, Seconds, value => camera.Lift = value).With(Ease.OutCubic);
    }
}
