namespace Osmer.Viewer.Models;

/// <summary>
/// Zooms an object by the wheel towards the background under the mouse, for scenes that have no zoom function.
/// Nothing in this program carries it; scenes and panels that authors make can.
/// </summary>
public sealed class ChangeScale : Component
{
    private readonly List<RayHit> hits = [];

    public Entity? mMoveObject { get; set; }

    /// <summary>Percent for each step of the wheel.</summary>
    public float ZoomSpeed { get; set; } = 1f;

    public Camera? camera { get; set; }

    public void MouseRollWheel()
    {
        var turn = World.Input.Wheel.Y;
        if (turn == 0 || mMoveObject.IsGone() || camera is null) return;
        World.Rays.CastAll(camera.ScreenToRay(World.Input.MousePosition), hits, layerMask: BodyHits.Layers);
        var point = hits.Find(hit => hit.Entity.Tag == Background.Tag).Point;
        var body = mMoveObject!.Transform;
        var anchor = turn > 0 ? point with { Z = 0 } : point;
        if (turn > 0) osmer_log.osmer_write_log($"{anchor - body.Position}");
        BodyMotion.Zoom(body, anchor, BodyMotion.WheelFactor(MathF.Sign(turn), ZoomSpeed));
    }

    protected override void OnUpdate() => MouseRollWheel();
}
