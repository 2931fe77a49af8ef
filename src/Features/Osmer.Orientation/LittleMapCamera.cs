using System.Numerics;

namespace Osmer.Orientation;

/// <summary>Takes the picture of whichever figure is switched on, and a new one only after it has changed.</summary>
public sealed class LittleMapCamera
{
    private const float Distance = 1f;

    /// <summary>The picture is taken larger than it is shown, which smooths its edges.</summary>
    private const int Enlarged = 2;

    private Picture? picture;
    private Colour ground;
    private bool hasChanged = true;

    public LittleMapCamera(Entity parent)
    {
        Camera = new Entity(parent.World, "LittleMapCamera", parent).AddComponent(new Camera
        {
            LayerMask = 1 << LayerId.LittleMap,
            FieldOfView = float.RadiansToDegrees(2 * MathF.Asin(Figure.Reach / Distance)),
            Far = 2 * Distance,
            ClearColour = new Colour(0, 0, 0, 0),
            ShowsOutlines = false,
        });
        Camera.Enabled = false;
        Camera.Transform.Position = Figure.Place + new Vector3(0, 0, Distance);
        Camera.Transform.Euler = new Vector3(0, 180, 0);
    }

    public Camera Camera { get; }

    /// <summary>The figure has turned, or other regions are lit.</summary>
    public void NoteChange() => hasChanged = true;

    /// <summary>The picture for a square of so many pixels; the same one as long as nothing has changed.</summary>
    public Picture? GetPicture(int pixels)
    {
        var side = Math.Max(pixels, 1) * Enlarged;
        if (Camera.Target?.Width != side)
        {
            Camera.Target?.Dispose();
            Camera.Target = new RenderTexture(side, side);
            hasChanged = true;
        }
        var groundNow = SceneEvenrimentSetting.instance?.MainCamera?.ClearColour ?? ground;
        if ((!hasChanged && groundNow == ground) || Camera.TakePicture() is not { } taken) return picture;
        Halo.Add(taken, groundNow);
        (picture, ground, hasChanged) = (taken, groundNow, false);
        return picture;
    }
}
