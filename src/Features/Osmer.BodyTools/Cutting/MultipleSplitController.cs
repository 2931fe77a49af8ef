using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>Cuts all parts behind the line; a section goes on through the whole body, and takes away all that lies on the side that goes.</summary>
public sealed class MultipleSplitController(FullAnatomyModelView view, BoneQuova materials, bool Isprofile) : BaseCut(view, materials)
{
    public override List<Model> FindParts(CutLine line)
    {
        List<Model> met = [.. ShownParts.Where(part => line.AddedParts.Contains(part) || line.Crosses(part.Transform, MeshOf(part)!))];
        return Isprofile && met.Count > 0 ? [.. met.Union(ShownParts.Where(part => line.Divides(part.Transform, MeshOf(part)!)))] : met;
    }

    protected override List<PieceShape> Complete(List<PieceShape> pieces, Plane plane)
    {
        if (!Isprofile) return pieces;
        var cut = pieces.Select(piece => piece.ModelName).ToHashSet();
        var gone = ShownParts.Where(part => !cut.Contains(part.Entity.Name) && Plane.DotCoordinate(plane, part.Entity.Get<MeshDrawing>()!.WorldBounds.Centre) < 0);
        return [.. pieces, .. gone.Select(part => PieceShape.Nothing(part.Entity.Name))];
    }
}
