using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Fits what cuts have left of parts into the body of today, whose parts may lie elsewhere and have other centres.</summary>
public static class EarlierPieces
{
    private const float SamePlace = 0.0005f;

    /// <param name="pieces">Their points count from the homes of their parts.</param>
    /// <param name="shot">Tells of what body they are.</param>
    /// <param name="view">Shows today's.</param>
    public static List<PieceShape> Fit(IReadOnlyList<PieceShape> pieces, allMarkCompress? shot, AnatomyModelView view)
    {
        var change = BodyChange.Since(shot);
        return [.. pieces.Select(piece =>
        {
            if (piece.Solid is not { } solid || view.FindHome(piece.ModelName) is not { } home) return piece;
            var before = shot?.FindHome(piece.ModelName) ?? home - change.At(home);
            if (change.IsNone && Vector3.Distance(before, home) < SamePlace) return piece;
            return piece with { Solid = new Solid(Moved(solid.Surface), [.. solid.Faces.Select(face => new CutFace(face.Closing is { } closing ? Moved(closing) : null, Moved(face.Picture)))]) };

            Mesh Moved(Mesh mesh) => mesh.Moved([.. mesh.Positions.Select(point => before + point + change.At(before + point) - home)], [.. mesh.Normals]);
        })];
    }
}
