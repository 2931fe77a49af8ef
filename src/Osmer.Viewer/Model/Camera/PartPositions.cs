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
}
