using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>What makes a part hollow: its wall's thickness, the folds of the lining, the lining's colour, and the mouths at which it is open. Lengths are millimetres.</summary>
public sealed record Wall(float Thickness, float FoldHeight, float FoldSize, Vector3 Colour, IReadOnlyList<Mouth> Mouths)
{
    /// <summary>The two sides of the wall may each move by the tolerance of the simplifier and must not cross.</summary>
    private const float LeastInTolerances = 2.6f;

    /// <summary>Walls below this are films, as the dura: one sees through them, and their cut has no face of its own.</summary>
    private const float LeastFace = 0.75f;

    public bool IsFilm => Thickness < LeastFace;

    /// <summary>The room inside a shape.</summary>
    public Shape Lumen(Shape shape, float tolerance)
    {
        Shape lumen = new Grown(shape, -MathF.Max(Thickness, LeastInTolerances * tolerance));
        return FoldHeight > 0 ? new Rough(lumen, FoldHeight, FoldSize) : lumen;
    }
}
