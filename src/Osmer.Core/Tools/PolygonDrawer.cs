using System.Numerics;

namespace Osmer.Core.Tools;

/// <summary>Shows a flat polygon whose corners are objects of the scene. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class PolygonDrawer : Component
{
    public PartLook material { get; set; } = PartLook.Own;

    /// <summary>The corners in their order; their local places count.</summary>
    public Transform[] vertices { get; set; } = [];

    [Offered]
    public void Draw()
    {
        var places = Array.ConvertAll(vertices, corner => corner.LocalPosition);
        var drawing = Entity.GetOrAdd<MeshDrawing>();
        (drawing.Mesh, drawing.Look) = (new Mesh(places, new mTriangulator(places.Select(place => place.AsVector2())).Triangulate()), material);
    }
}
