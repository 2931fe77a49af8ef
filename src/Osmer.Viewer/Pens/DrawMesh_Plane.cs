using System.Numerics;

namespace Osmer.Viewer.Pens;

/// <summary>The 3D pen: lays the strokes of a finger on the body as ribbons, which turn and grow with it.</summary>
/// <param name="lineParent">Finds what holds the parts of the body.</param>
public sealed class DrawMesh_Plane(Func<Entity?> lineParent)
{
    private DrawMeshManager? store;
    private (SurfaceSampler Sampler, RibbonBuilder Builder)? stroke;
    private int DrawingNum;

    public Colour lineColor { get; set; } = new PenTip().Colour;

    public float brushRadius { get; set; } = new PenTip().BrushRadius;

    /// <summary>The strokes; none before the first one, and after their body has gone.</summary>
    public DrawMeshManager? drawMeshManager => store.IsGone() ? null : store;

    /// <summary>It draws what a lesson holds.</summary>
    public bool IsOfLesson { get; init; }

    /// <summary>Some stroke is there that no lesson holds.</summary>
    public bool HasStrokes => drawMeshManager is { HasOwnStrokes: true };

    public void ThreeDimensionPenBeginDraw(Vector3 position)
    {
        stroke = null;
        drawMeshManager?.MakeRoom();
    }

    public void ThreeDimensionPenInDrawing(Vector3 position, Vector3 delta)
    {
        if (stroke is null || drawMeshManager is null) stroke = BeginStroke();
        if (stroke is not var (sampler, builder)) return;
        sampler.MoveTo(new Vector2(position.X, position.Y));
        builder.DrawMeshByCollider(sampler.Points);
    }

    public void ThreeDimensionPenEndDraw(Vector3 position) => stroke = null;

    /// <summary>Lays a whole stroke on the body, wherever that stands and whatever covers it.</summary>
    public void Repeat(IEnumerable<IEnumerable<RibbonRung>> pieces) => BeginStroke()?.Builder.Repeat(pieces);

    public void Undo()
    {
        stroke = null;
        drawMeshManager?.Undo();
    }

    public void ClearAll()
    {
        stroke = null;
        drawMeshManager?.ClearAll();
        drawMeshManager?.Entity.DestroyNow();
    }

    private (SurfaceSampler Sampler, RibbonBuilder Builder)? BeginStroke()
    {
        if (lineParent() is not { IsDestroyed: false } parent || Camera.Main(parent.World) is not { } camera) return null;
        store = drawMeshManager ?? new Entity(parent.World, "Ribbons", parent).AddComponent(new DrawMeshManager { IsOfLesson = IsOfLesson });
        return (new SurfaceSampler(camera), new RibbonBuilder(store, ++DrawingNum, lineColor, brushRadius));
    }
}
