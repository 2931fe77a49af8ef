using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Where a hollow part is open: what lies beyond a plane, within a reach of its point, is cut off straight.</summary>
public sealed class Mouth : Shape
{
    /// <summary>The border of a cut lies this near to its plane.</summary>
    private const float Flat = 0.02f;

    /// <summary>So far two parts that open into each other overlap, so that no light shows between them.</summary>
    private const float Overlap = 0.25f;

    private readonly Lazy<(Vector3 Place, Vector3 Outward)> mouth;
    private readonly float reach;

    public Mouth(Vector3 place, Vector3 outward, float reach) : this(new(() => (place, outward)), reach)
    {
    }

    private Mouth(Lazy<(Vector3 Place, Vector3 Outward)> described, float reach) =>
        (mouth, this.reach) = (new(() => (described.Value.Place + Vector3.Normalize(described.Value.Outward) * Overlap, Vector3.Normalize(described.Value.Outward))), reach);

    private Vector3 Place => mouth.Value.Place;

    private Vector3 Normal => mouth.Value.Outward;

    public override Bounds Bounds => new(new Vector3(-1e4f), new Vector3(1e4f));

    /// <summary>The mouth as the region that stays.</summary>
    public override float Distance(Vector3 point) => MathF.Min(Vector3.Dot(point - Place, Normal), reach - Vector3.Distance(point, Place));

    public bool Meets(Mouth other) => Vector3.Distance(Place, other.Place) < 1;

    public Mouth Moved(Displacement pulls) => new(
        new Lazy<(Vector3, Vector3)>(() =>
        {
            var (middle, ahead) = (pulls.Moved(Place - Normal * Overlap), pulls.Moved(Place + Normal));
            return (middle, ahead - middle);
        }),
        reach);

    /// <summary>Joins the open edges of wall and lining by the flat face between them.</summary>
    /// <param name="mesh">Both of them.</param>
    /// <param name="wall">How they belong together. On a film that one sees through, a face with a light of its own would float as a ring.</param>
    /// <param name="lining">The first corner of the lining.</param>
    public void Close(Mesh mesh, Wall wall, int lining) => FlatFace.Close(
        mesh,
        mesh.Rim().Where(edge => IsOnRim(mesh.Positions[edge.From]) && IsOnRim(mesh.Positions[edge.To])),
        Normal,
        wall.Colour,
        wall.IsFilm ? corner => corner < lining ? mesh.Normals[corner] : -mesh.Normals[corner] : null);

    private bool IsOnRim(Vector3 point) => MathF.Abs(Vector3.Dot(point - Place, Normal)) < Flat && Vector3.Distance(point, Place) < reach;
}
