/*
 * Keeps a 3×3 matrix that acts on column vectors (x, y, 1); chaining and inverting yield new
 * objects, and OpenCV matrices serve only for conversion and inversion.
 */
using OpenCvSharp;

namespace Osmer.Engine;

/// <summary>Takes the points of one flat thing to those of another, such as a card to its picture.</summary>
internal sealed class Homography(double[,] cells)
{
    public double[,] Cells => cells;

    /// <summary>
    /// The matrix must hold doubles, as the cells are read out as such.
    /// </summary>
    public static Homography From(Mat matrix)
    {
        matrix.GetRectangularArray(out double[,] cells);
        return new Homography(cells);
    }

    public static Homography Scale(double scale, double x = 0, double y = 0) => new(new[,] { { scale, 0, x }, { 0, scale, y }, { 0, 0, 1 } });

    /// <summary>First this one, then the next.</summary>
    public Homography Then(Homography next)
    {
        var product = new double[3, 3];
        for (var cell = 0; cell < product.Length; cell++)
        {
            var (row, column) = Math.DivRem(cell, 3);
            // The later step stands on the left: Scale(2).Then(Scale(1, 5)) takes x = 3 to 6, then
            // to 11.
            for (var i = 0; i < 3; i++) product[row, column] += next.Cells[row, i] * cells[i, column];
        }

        return new Homography(product);
    }

    public Homography Inverse()
    {
        using var matrix = ToMat();
        using var inverse = new Mat();
        Cv2.Invert(matrix, inverse);
        return From(inverse);
    }

    public Point2d Apply(Point2d point)
    {
        // Dividing by this makes far parts shrink, and cancels any common factor of the cells.
        var depth = cells[2, 0] * point.X + cells[2, 1] * point.Y + cells[2, 2];
        return new Point2d(
            (cells[0, 0] * point.X + cells[0, 1] * point.Y + cells[0, 2]) / depth,
            (cells[1, 0] * point.X + cells[1, 1] * point.Y + cells[1, 2]) / depth);
    }

    /// <summary>
    /// The caller disposes of the result.
    /// </summary>
    public Mat ToMat() => Mat.FromArray(cells);
}
