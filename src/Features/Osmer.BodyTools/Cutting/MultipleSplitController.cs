using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>Cuts all parts behind the line; for a section it also takes away the others on the side that goes.</summary>
public sealed class MultipleSplitController(FullAnatomyModelView view, BoneQuova materials, bool Isprofile) : BaseCut(view, materials)
{
    public override List<Model> FindParts(CutLine line) => [.. ShownParts.Where(part =>
        line.AddedParts.Contains(part) || line.Crosses(part.Transform, MeshOf(part)!) || (Isprofile && line.PassesBetween(part.Transform, MeshOf(part)!)))];

    protected override CutModelBackEvent Complete(List<PieceShape> pieces, Plane plane)
    {
        var step = base.Complete(pieces, plane);
        if (!Isprofile) return step;
        var cut = pieces.Select(piece => piece.ModelName).ToHashSet();
        var gone = ShownParts.Where(part => !cut.Contains(part.Entity.Name) && Plane.DotCoordinate(plane, part.Entity.Get<MeshDrawing>()!.WorldBounds.Centre) < 0).ToList();
        var stayingGroups = ShownParts.Except(gone).Select(part => part.parentModelName).ToHashSet();
        foreach (var part in gone)
        {
            // A group is hidden as one, so a member that goes alone leaves an empty piece instead.
            if (!part.isIndependent && stayingGroups.Contains(part.parentModelName)) step.Result.Add(new PieceShape(part.Entity.Name, null, null));
            else step.HideModelList.Add(part.Entity.Name);
        }

        return step;
    }
}
