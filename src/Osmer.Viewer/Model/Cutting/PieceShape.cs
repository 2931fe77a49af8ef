namespace Osmer.Viewer.Models;

/// <summary>What a cut leaves of a part; all that is needed to make its piece, and to make it again after an undo.</summary>
/// <param name="Solid">Nothing when the whole part is cut away while others of its group stay, which would bring it back if it were only hidden.</param>
/// <param name="Material">Nothing for a sheet, which gets no faces.</param>
public sealed record PieceShape(string ModelName, Solid? Solid, SectionMaterial? Material);
