using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>The wall of one or more vessels around the place where a branch leaves them.</summary>
public sealed class Stem
{
    private readonly record struct Piece(Vector3 From, Vector3 Run, float Radius, float Growth);

    /// <summary>How far around the place, in radii of the branch, the wall is known.</summary>
    private const float Reach = 8;

    private readonly Piece[] pieces;

    /// <param name="courses">Of all vessels near the place; what is narrower there than the branch is none of its stems.</param>
    /// <param name="place">Where the branch begins.</param>
    /// <param name="radius">Its own one there.</param>
    public Stem(IEnumerable<IReadOnlyList<float[]>> courses, Vector3 place, float radius) =>
        pieces = [.. courses.Where(course => Nearest(Pieces(course), place) is var (piece, share) && Width(piece, share) >= radius && Away(piece, share, place) < radius / 2)
            .SelectMany(Pieces).Where(piece => Vector3.Distance(piece.From, place) < Reach * radius + piece.Radius)];

    /// <summary>Whether it divides where the branch leaves.</summary>
    public bool IsFork { get; init; }

    /// <summary>Whether the beginning of a branch lies in it.</summary>
    public bool Holds(Vector3 place, float radius) => pieces.Length > 0 && Distance(place) < radius / 2;

    /// <summary>Half its width beside a place.</summary>
    public float RadiusAt(Vector3 place) => Nearest(pieces, place) is var (piece, share) ? Width(piece, share) : 0;

    /// <summary>The middle of the vessel beside a place.</summary>
    public Vector3 MiddleAt(Vector3 place) => Nearest(pieces, place) is var (piece, share) ? piece.From + share * piece.Run : place;

    /// <summary>From the wall, negative inside.</summary>
    public float Distance(Vector3 point) => Nearest(pieces, point) is var (piece, share) ? Away(piece, share, point) : float.MaxValue;

    /// <summary>Where the wall looks beside a point.</summary>
    public Vector3 Normal(Vector3 point) => Vector3.Normalize(point - MiddleAt(point));

    /// <summary>The nearest place on the wall.</summary>
    public Vector3 OnWall(Vector3 point)
    {
        for (var i = 0; i < 3; i++) point -= Normal(point) * Distance(point);
        return point;
    }

    private static Piece[] Pieces(IReadOnlyList<float[]> course) =>
        [.. course.Zip(course.Skip(1), (from, to) => new Piece(Curve.Point(from), Curve.Point(to) - Curve.Point(from), from[3], to[3] - from[3]))];

    private static (Piece Piece, float Share) Nearest(Piece[] pieces, Vector3 point)
    {
        var (best, nearest) = (default((Piece, float)), float.MaxValue);
        foreach (var piece in pieces)
        {
            var share = Math.Clamp(Vector3.Dot(point - piece.From, piece.Run) / MathF.Max(piece.Run.LengthSquared(), 1e-6f), 0, 1);
            if (Away(piece, share, point) is var away && away < nearest) (best, nearest) = ((piece, share), away);
        }
        return best;
    }

    private static float Width(Piece piece, float share) => piece.Radius + share * piece.Growth;

    private static float Away(Piece piece, float share, Vector3 point) => Vector3.Distance(point, piece.From + share * piece.Run) - Width(piece, share);
}
