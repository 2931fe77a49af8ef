using System.Numerics;

namespace Osmer.AugmentedReality;

/// <summary>Makes the camera's picture the ground of the main camera, which takes the lens's angle meanwhile: so picks and names work as ever.</summary>
internal sealed class RoomPicture : IDisposable
{
    private const int Layer = LayerId.Guide;

    /// <summary>Behind every body, in metres.</summary>
    private const float Distance = 200;

    /// <summary>A small body stands close to the camera.</summary>
    private const float Near = 0.02f;

    private readonly Camera camera;
    private readonly MeshDrawing plate;
    private readonly (float FieldOfView, float Near, int LayerMask) usual;
    private Sighting? shown;

    public RoomPicture(Camera camera)
    {
        this.camera = camera;
        usual = (camera.FieldOfView, camera.Near, camera.LayerMask);
        camera.Near = Near;
        // The body stands in the room that the picture shows.
        camera.Entity.Get<RoomFit>()?.Enabled = false;
        plate = new Entity(camera.World, "Room", camera.Entity) { Layer = Layer }
            .AddComponent(new MeshDrawing { Mesh = MeshShapes.Plate(), Surface = Surface.Unlit, Enabled = false });
    }

    public void Show(Sighting? seen, bool isAlone)
    {
        camera.LayerMask = isAlone ? 1 << Layer : usual.LayerMask;
        if (seen is null) return;
        // The picture fills the window; what is too much of it is cut off.
        var window = camera.PixelRect;
        var height = MathF.Min(seen.Picture.Height, seen.Picture.Width * window.Height / window.Width);
        camera.FieldOfView = float.RadiansToDegrees(2 * MathF.Atan(height / 2 / seen.Focal));
        if (!ReferenceEquals(seen, shown)) Paint(shown = seen);
    }

    public void Dispose()
    {
        (camera.FieldOfView, camera.Near, camera.LayerMask) = usual;
        camera.Entity.Get<RoomFit>()?.Enabled = true;
        plate.Texture?.Dispose();
        plate.Entity.DestroyNow();
    }

    private void Paint(Sighting seen)
    {
        var size = new Vector3(seen.Picture.Width, seen.Picture.Height, 1);
        plate.Transform.SetLocalPose(new Vector3(0, 0, Distance), Quaternion.Identity, size * Distance / seen.Focal);
        plate.Show(seen.Picture);
        plate.Enabled = true;
    }
}
