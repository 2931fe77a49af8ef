using System.Numerics;

namespace Osmer.Viewer.Pens;

/// <summary>An unbroken piece of a stroke on the body, kept in the body's own space.</summary>
/// <remarks>It has a ridge along its middle: a flat band would vanish where it is seen from the side.</remarks>
public sealed class RibbonPiece
{
    private const float RidgeHeight = 0.7f;

    private readonly List<RibbonRung> rungs = [];
    private readonly MeshDrawing drawing;
    private readonly float width;
    private readonly float leastPixels;

    /// <param name="width">In the space of the parent.</param>
    /// <param name="leastPixels">However small the body is seen, the piece is drawn at least so wide.</param>
    public RibbonPiece(Entity parent, Colour colour, float width, float leastPixels)
    {
        (Colour, this.width, this.leastPixels) = (colour, width, leastPixels);
        drawing = new Entity(parent.World, "Ribbon", parent).AddComponent(new MeshDrawing { Surface = Surface.Unlit, Look = PartLook.Own.Dyed(colour, 1f) });
    }

    public Entity Entity => drawing.Entity;

    public Colour Colour { get; }

    /// <summary>Of the pen that drew it.</summary>
    public float BrushRadius => width * RibbonBuilder.RadiusPerWidth;

    public IReadOnlyList<RibbonRung> Rungs => rungs;

    /// <summary>Goes on to a point of the world, at which the stroke runs in this direction.</summary>
    public void Add(SegmentPoint point, Vector3 direction, float lift)
    {
        var side = Vector3.Cross(direction, point.normal);
        if (side == Vector3.Zero) return;
        var own = Entity.Transform;
        rungs.Add(new(own.ToLocal(point.pos + point.normal * lift), own.DirectionToLocal(Vector3.Normalize(side)), own.DirectionToLocal(Vector3.Normalize(point.normal))));
    }

    /// <summary>Leads on as another piece did.</summary>
    public void Add(IEnumerable<RibbonRung> others) => rungs.AddRange(others);

    public void RemoveLast() => rungs.RemoveAt(rungs.Count - 1);

    /// <summary>Begins with the end of another piece, so that no seam shows between them.</summary>
    public void Continue(RibbonPiece before) => rungs.Add(before.rungs[^1]);

    /// <param name="pixel">The size of a pixel in the space of the parent.</param>
    public void SetMesh(float pixel)
    {
        if (rungs.Count < 2) return;
        var drawn = MathF.Max(width, leastPixels * pixel);
        var vertices = new Vector3[rungs.Count * 3];
        var triangles = new List<int>();
        for (var i = 0; i < rungs.Count; i++)
        {
            var ((middle, side, up), at) = (rungs[i], i * 3);
            (vertices[at], vertices[at + 1], vertices[at + 2]) = (middle - side * drawn / 2, middle + up * drawn * RidgeHeight, middle + side * drawn / 2);
            if (i > 0) triangles.AddRange([at - 3, at - 2, at, at - 2, at + 1, at, at - 2, at - 1, at + 1, at - 1, at + 2, at + 1]);
        }
        drawing.Mesh = new Mesh(vertices, [.. triangles], name: Entity.Name);
    }
}
