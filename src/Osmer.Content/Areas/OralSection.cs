using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>A part of the mouth, cut along a plane and painted with the layers in it.</summary>
/// <param name="Whole">The part, on the left.</param>
/// <param name="Plane">What is kept of it.</param>
/// <param name="Layers">Later ones lie over earlier ones.</param>
internal sealed record OralSection(Part Whole, Part Plane, IReadOnlyList<Stroke> Layers)
{
    /// <summary>Cells and pixels are counted across the part, for tooth and jaw both fill the window.</summary>
    private const float CellsAcross = 170, PixelsAcross = 1200;

    /// <summary>The direction in which the cut face looks.</summary>
    public Vector3 Facing => Vector3.Normalize(Mesher.Slope(Plane.Shape, Whole.Shape.Bounds.Centre, 1).Slope);

    public (Mesh Mesh, byte[] Picture) Build(AidBuilder builder)
    {
        var across = Whole.Shape.Bounds.Size.Length();
        var cut = new Blend();
        cut.Put(Blend.Join.Add, Whole.Shape, 0);
        cut.Put(Blend.Join.Keep, Plane.Shape, across / CellsAcross);
        var mesh = builder.Finest(Whole with { Shape = cut, Sides = false, Cell = across / CellsAcross, Fine = across / 60, Key = Whole.Key + Plane.Key });
        Array.Fill(mesh.Colours, Vector3.One);
        var painter = new AreaPainter(mesh, 1024, across / PixelsAcross);
        return (mesh, Png.EncodeWithAlpha(painter.Size, painter.Size, painter.Paint(PictureKind.Map, Layers)!));
    }
}
