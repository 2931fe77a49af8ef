namespace Osmer.Viewer.Models;

/// <summary>Draws a constant line around everything on its object and below it.</summary>
public sealed class ObjectOutline : Component
{
    public void On(Colour colour) => Draw(colour);

    public void Off() => Draw(null);

    private void Draw(Colour? colour)
    {
        foreach (var drawing in Entity.GetAllInChildren<MeshDrawing>(includeInactive: true)) drawing.Outline = colour;
    }
}
