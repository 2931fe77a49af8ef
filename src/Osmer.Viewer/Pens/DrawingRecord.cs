namespace Osmer.Viewer.Pens;

/// <summary>One stroke of the 3D pen: its number and its pieces.</summary>
public readonly record struct DrawingRecord(int num, List<RibbonPiece> meshList);
