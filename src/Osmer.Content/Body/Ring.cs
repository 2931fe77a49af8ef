using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>One round of corners of what is made ring by ring. It may lean ahead, by a quarter turn until it is a tip, and look inward.</summary>
internal readonly record struct Ring(Vector3 Centre, Vector3 Ahead, Vector3 Side, float Radius, float Lean = 0, bool Inward = false)
{
    /// <summary>One place of the surface, and where it looks there.</summary>
    public readonly record struct Corner(Vector3 Place, Vector3 Direction);

    public bool IsTip => MathF.Abs(Lean) > 1.5f;

    /// <summary>How thick a flat one is for its width.</summary>
    public float Thickness { get; init; } = 1;

    /// <summary>The share of the course that lies before it.</summary>
    public float Along { get; init; }

    /// <summary>The corners of one that isn't round, as where a branch widens into its stem.</summary>
    public Corner[]? Uneven { get; init; }

    public Corner At(int corner, int corners) => Uneven is { } own ? own[corner] : At(corner * MathF.Tau / corners);

    /// <summary>The same ring so much deeper, seen from within.</summary>
    public Ring Inside(float deep) => this with
    {
        Radius = Radius - deep,
        Inward = true,
        Uneven = Uneven is { } own ? Array.ConvertAll(own, corner => corner with { Place = corner.Place - corner.Direction * deep }) : null,
    };

    private Corner At(float turn) => new(Centre + Round(turn, 1, Thickness, Thickness) * Radius, Vector3.Normalize(Round(turn, Thickness, 1, 1)));

    private Vector3 Round(float turn, float wide, float thick, float ahead)
    {
        var ((sin, cos), (rise, width)) = (MathF.SinCos(turn), MathF.SinCos(Lean));
        return (Side * (cos * wide) + Vector3.Cross(Ahead, Side) * (sin * thick)) * width + Ahead * (rise * ahead);
    }
}
