using System.Numerics;

namespace Osmer.Painting;

/// <summary>A tinted pane across the whole view. The body cuts through it, and so shows how deep a board will stand.</summary>
internal sealed class DepthPane
{
    private static readonly PartLook Tint = PartLook.Own.Dyed(Colour.FromHex("4C8FD6"), share: 1).Faded(0.45f);

    private readonly Entity pane;
    private readonly Camera eye;

    public DepthPane(Entity parent, Camera eye)
    {
        (pane, this.eye) = (new Entity(parent.World, "BoardRoot", parent), eye);
        pane.SetActive(false);
        var drawing = pane.AddComponent<MeshDrawing>();
        // Twice the view, so that no edge shows while the window changes.
        drawing.Mesh = MeshShapes.Plate(2, 2);
        (drawing.Surface, drawing.Look) = (Surface.Unlit, Tint);
    }

    /// <param name="distance">From the camera; without one it is hidden.</param>
    public void Show(float? distance)
    {
        pane.SetActive(distance is not null);
        if (distance is not { } away) return;
        var height = BoardPose.ViewHeight(away, eye.FieldOfView);
        pane.Transform.Position = eye.Transform.Position + eye.Transform.Forward * away;
        pane.Transform.Rotation = eye.Transform.Rotation;
        pane.Transform.LocalScale = new Vector3(height * eye.PixelRect.Width / eye.PixelRect.Height, height, 1);
    }
}
