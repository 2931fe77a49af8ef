using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Where the parts have their centres, as the content tells.</summary>
public static class PartPositions
{
    /// <summary>The centre of a part in the coordinates of the models; none when the content has none.</summary>
    public static Vector3? Find(string name)
    {
        if (SubmodelDefined.GetInstance().GetDefByName(name) is not { position.Length: > 0 } row) return null;
        var position = PublicTools.Parse(row.position);
        // The content counts x to the body's own left.
        return position with { X = -position.X };
    }

    /// <summary>The same of a part that is there; where the view shows only a piece of a long one, the centre of that.</summary>
    public static Vector3 Of(Model part)
    {
        var whole = Find(part.Entity.Name) ?? part.Transform.LocalPosition;
        return part.Entity.Get<MeshDrawing>()?.Mesh?.Bounds is { } piece && (piece.Min.Y > 0 || piece.Max.Y < 0) ? whole + piece.Centre : whole;
    }
}
