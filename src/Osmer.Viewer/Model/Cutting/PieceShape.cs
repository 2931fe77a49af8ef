namespace Osmer.Viewer.Models;

/// <summary>What a cut leaves of a part; all that is needed to make its piece, and to make it again after an undo.</summary>
/// <param name="Solid">Nothing when the whole part is cut away. Were it only hidden, whatever shows its group or system would bring it back.</param>
/// <param name="Material">Nothing for what gets no faces.</param>
public sealed record PieceShape(string ModelName, Solid? Solid, SectionMaterial? Material)
{
    public static PieceShape Nothing(string name) => new(name, null, null);

    /// <summary>A piece out of a file, with the look that its part has today.</summary>
    public static PieceShape Stored(string name, Mesh surface, IEnumerable<CutFace> faces, BoneQuova materials)
    {
        var material = materials.GetModelType(name, surface);
        // Files of earlier versions fill sheets, and may have no closings for solids.
        var today = material is null or { Look.IsSheet: true }
            ? faces.Where(face => face.Closing is null)
            : faces.Select(face => face with { Closing = face.Closing ?? face.Picture });
        return new PieceShape(name, new Solid(surface, [.. today]), material);
    }
}
