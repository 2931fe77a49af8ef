using System.Numerics;

namespace Osmer.Engine;

/// <summary>A part that can be cut again and again.</summary>
/// <param name="Surface">The part's own surface, open where it was cut.</param>
/// <param name="Faces">They close it there. An open sheet, such as the skin, stays open and only shows its edge.</param>
public sealed record Solid(Mesh Surface, params IReadOnlyList<CutFace> Faces)
{
    /// <summary>Keeps what lies on the side that the plane's normal points to; null when the plane doesn't divide the part.</summary>
    public Solid? Cut(Plane plane, CutLook look)
    {
        var border = new List<CutEdge>();
        if (MeshCutter.Cut(Surface, plane, border) is not { } surface || (border.Count == 0 && surface.Indices.Length == Surface.Indices.Length)) return null;
        var faces = new List<CutFace>();
        foreach (var face in Faces)
        {
            // Of an older face the border counts too, else the new one would stay open there. Its picture is just a sheet.
            var closing = face.Closing is { } whole ? MeshCutter.Cut(whole, plane, border) : null;
            if (closing is null == face.Closing is null && MeshCutter.Cut(face.Picture, plane) is { } picture) faces.Add(new CutFace(closing, picture));
        }

        if ((look.IsSheet ? SheetEdge.Make(border, -plane.Normal, look) : FaceMaker.Make(border, -plane.Normal, look)) is { } made) faces.Add(made);
        return new Solid(surface, faces);
    }

    /// <summary>Builds what ray casts need, so that the first tap on it doesn't.</summary>
    public void PrepareRays()
    {
        _ = Surface.Tree;
        foreach (var face in Faces) _ = face.Picture.Tree;
    }
}
