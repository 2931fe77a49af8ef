using Osmer.Viewer.Loader;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>Makes the shapes of a mark's pieces from the files that were loaded for it.</summary>
public static class StoredPieces
{
    /// <summary>A part whose file didn't come stays whole; the loader has told that.</summary>
    public static List<PieceShape> Read(List<LoadListItem> files, allMarkCompress? shot)
    {
        var materials = new BoneQuova(new CuttingConfig());
        var listed = files.Select(file => CutModel.PartOf(file.assetName)).ToHashSet();
        return
        [
            .. files.Select(file => Read(CutModel.PartOf(file.assetName), file.loadHandle?.Set, materials)).OfType<PieceShape>(),
            // Cut, but without a file: a section has left nothing of it.
            .. (shot?.mdatas ?? [])
                .Where(state => state.IsCut && !listed.Contains(state.N) && (shot!.hasHiddenPieces || state.FindStateIndex() != StateLists.Hidden))
                .Select(state => PieceShape.Nothing(state.N)),
        ];
    }

    private static PieceShape? Read(string name, PartSet? set, BoneQuova materials)
    {
        if (set?.Find(name)?.Mesh is not { } surface) return null;
        var faces = set.Parts
            .Where(part => part.Name != name && !part.Name.StartsWith(CutModel.ClosingPrefix, StringComparison.Ordinal))
            .Select(face => new CutFace(set.Find(CutModel.ClosingPrefix + face.Name)?.Mesh, face.Mesh!));
        return PieceShape.Stored(name, surface, faces, materials);
    }
}
