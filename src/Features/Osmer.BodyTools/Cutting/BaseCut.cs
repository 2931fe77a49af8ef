using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>Cuts the parts that a line means, all at once beside the frame; which these are, each kind of cutter says itself.</summary>
public abstract class BaseCut(FullAnatomyModelView view, BoneQuova materials)
{
    /// <summary>What it is to cut is still loading, and would come whole.</summary>
    public virtual bool AwaitsParts => false;

    protected FullAnatomyModelView View { get; } = view;

    protected IEnumerable<Model> ShownParts => View.CurrentModelData.Values.Where(part => part.isActive && MeshOf(part) is not null);

    public abstract List<Model> FindParts(CutLine line);

    /// <summary>Those that are hidden and cut along.</summary>
    protected virtual IEnumerable<Model> FindHiddenParts(CutLine line) => [];

    /// <summary>Whatever goes wrong is the task's to tell.</summary>
    /// <param name="line">Where to cut.</param>
    /// <param name="index">1 keeps what lies below the line, 2 what lies above it.</param>
    public async Task<CutModelBackEvent> StartCutting(CutLine line, int index)
    {
        var plane = index == 1 ? line.splitPlane : new Plane(-line.splitPlane.Normal, -line.splitPlane.D);
        var work = FindParts(line).Union(FindHiddenParts(line)).Select(part => (Whole: ShapeOf(part), Plane: CutLine.Into(part.Transform, plane))).ToList();
        return await Task.Run(() =>
        {
            var pieces = new PieceShape?[work.Count];
            Parallel.For(0, pieces.Length, i => pieces[i] = Cut(work[i].Whole, work[i].Plane));
            return pieces.OfType<PieceShape>().ToList();
        }).OnMainThread(pieces => new CutModelBackEvent(Complete(pieces, plane)));
    }

    /// <summary>All that becomes of the view's parts; what the plane's normal points to stays.</summary>
    protected virtual List<PieceShape> Complete(List<PieceShape> pieces, Plane plane) => pieces;

    protected static Mesh? MeshOf(Model part) => part.Entity.Get<MeshDrawing>()?.Mesh;

    private static PieceShape? Cut(PieceShape whole, Plane plane)
    {
        if (whole.Solid!.Cut(plane, whole.Material?.Look ?? default) is not { } kept) return null;
        kept.PrepareRays();
        return whole with { Solid = kept };
    }

    private PieceShape ShapeOf(Model part)
    {
        var (name, mesh) = (part.Entity.Name, MeshOf(part)!);
        return View.GetCutModel(name)?.Shape ?? new PieceShape(name, new Solid(mesh), materials.GetModelType(name, mesh));
    }
}
