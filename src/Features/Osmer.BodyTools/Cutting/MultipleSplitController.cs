using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>Cuts all parts behind the line; a section goes on through the whole body, and takes away all that lies on the side that goes.</summary>
public sealed class MultipleSplitController(FullAnatomyModelView view, BoneQuova materials, bool Isprofile) : BaseCut(view, materials)
{
    public override bool AwaitsParts => View.AwaitsParts;

    /// <summary>
    /// The layers that are off of systems that are shown: whole, they would hang in the air when they come back.
    /// A system that is off altogether stays whole, as a skeleton may beside half of its muscles.
    /// </summary>
    private IEnumerable<Model> HiddenLayers
    {
        get
        {
            var systems = ShownParts.Select(SystemOf).ToHashSet();
            return View.CurrentModelData.Values.Where(part => part is { isActive: false, IsCutAway: false } && MeshOf(part) is not null && systems.Contains(SystemOf(part)));
        }
    }

    public override List<Model> FindParts(CutLine line)
    {
        List<Model> met = [.. ShownParts.Where(part => line.AddedParts.Contains(part) || line.Crosses(part.Transform, MeshOf(part)!))];
        return Isprofile && met.Count > 0 ? [.. met.Union(ShownParts.Where(part => line.Divides(part.Transform, MeshOf(part)!)))] : met;
    }

    protected override IEnumerable<Model> FindHiddenParts(CutLine line) => Isprofile ? HiddenLayers.Where(part => line.Divides(part.Transform, MeshOf(part)!)) : [];

    protected override List<PieceShape> Complete(List<PieceShape> pieces, Plane plane)
    {
        if (!Isprofile) return pieces;
        var cut = pieces.Select(piece => piece.ModelName).ToHashSet();
        var gone = ShownParts.Concat(HiddenLayers).Where(part => !cut.Contains(part.Entity.Name) && Plane.DotCoordinate(plane, part.Entity.Get<MeshDrawing>()!.WorldBounds.Centre) < 0);
        return [.. pieces, .. gone.Select(part => PieceShape.Nothing(part.Entity.Name))];
    }

    private static int SystemOf(Model part) => PublicTools.GetModelRmID(part.Entity.Name);
}
