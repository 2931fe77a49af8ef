using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Bones that have grown together are made as one and then parted, so no line shows where they meet.</summary>
/// <param name="Whole">All of them together.</param>
/// <param name="Borders">The part lies inside all of these.</param>
public sealed record Fusion(Shape Whole, IReadOnlyList<Shape> Borders)
{
    /// <summary>The part alone.</summary>
    public Shape Piece
    {
        get
        {
            var piece = new Blend();
            piece.Put(Blend.Join.Add, Whole, 0);
            foreach (var border in Borders) piece.Put(Blend.Join.Keep, border, 0);
            return piece;
        }
    }

    /// <summary>Cuts the part's piece out of the surface of the whole, and leaves it open there.</summary>
    public (Mesh Mesh, Shape[] Shapes) Part(Mesh whole, Shape[] shapes) =>
        Borders.Aggregate((whole, shapes), (piece, border) => Trimmer.Trim(piece.whole, piece.shapes, border));

    /// <summary>Closes each cut by a face.</summary>
    public void Close(Mesh mesh, Vector3 colour)
    {
        foreach (var cut in mesh.Rim().ToLookup(edge => Borders.MinBy(border => Away(border, edge))!))
        {
            var middle = mesh.Positions[cut.First().From];
            FlatFace.Close(mesh, cut, Vector3.Normalize(Mesher.Slope(cut.Key, middle, 0.1f).Slope), colour);
        }

        float Away(Shape border, (int From, int To) edge) => MathF.Max(MathF.Abs(border.Distance(mesh.Positions[edge.From])), MathF.Abs(border.Distance(mesh.Positions[edge.To])));
    }
}
