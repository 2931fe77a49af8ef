using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Places objects that a scene brings itself.</summary>
[Offered]
public static class VexaSpaceTools
{
    /// <summary>Turns a vector by angles in degrees: about z, then x, then y.</summary>
    public static Vector3 GetWorldPosition(Vector3 pos, Vector3 rot) => PublicTools.GetWorldPosition(pos, rot);

    /// <summary>Moves the origin of an object to the middle of all that is drawn below it, which stays where it is.</summary>
    public static void AutoUpdateCenterOfModels(Entity parent)
    {
        var place = parent.Transform;
        var (position, rotation, scale) = (place.Position, place.Rotation, place.LocalScale);
        (place.Position, place.Rotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        var centre = Bounds.Of(parent).Centre;
        (place.Position, place.Rotation, place.LocalScale) = (position, rotation, scale);
        foreach (var child in parent.Children) child.Transform.Position -= centre;
        place.Position += centre;
    }
}
