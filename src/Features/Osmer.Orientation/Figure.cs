using System.Numerics;

namespace Osmer.Orientation;

/// <summary>What the figure of a scene and that of the older views have in common: place, size, looks and regions.</summary>
internal static class Figure
{
    /// <summary>The number of its view, and the name of its set.</summary>
    public const string Name = "XIAOREN";

    /// <summary>However it is turned, nothing of it is further from its pivot.</summary>
    public const float Reach = 0.142f;

    /// <summary>A grey that stands out from black, grey and white alike.</summary>
    public static readonly PartLook Normal = PartLook.Own.Dyed(Colour.FromHex("A4A7A9"), 1f);

    public static readonly PartLook Lit = PartLook.Own.Highlighted(Colour.FromHex("00A67E"));

    public static Vector3 Place => SceneTable.OrientationFigure.Position;

    /// <summary>The regions in which structures lie, each once.</summary>
    public static IEnumerable<string> RegionsOf(IEnumerable<string> structures) => structures
        .Select(name => SubmodelDefined.GetInstance().GetDefByName(name)?.partion_name ?? "")
        .Where(region => region.Length > 0)
        .Distinct();

    /// <summary>Leaves a piece to the figure's own camera: it stands close before the main one, whose rays must pass it.</summary>
    public static void SetApart(Entity piece)
    {
        piece.Layer = LayerId.LittleMap;
        if (piece.Get<MeshCollider>() is { } collider) collider.Mesh = null;
    }
}
