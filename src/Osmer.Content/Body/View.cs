using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A direction to look from. The picture's right is <see cref="Right"/>; depth grows towards the eye.</summary>
public sealed record View(string Name, Vector3 Eye, Vector3 Up)
{
    public static readonly View[] All =
    [
        new("front", Vector3.UnitZ, Vector3.UnitY),
        new("left", Vector3.UnitX, Vector3.UnitY),
        new("back", -Vector3.UnitZ, Vector3.UnitY),
        new("right", -Vector3.UnitX, Vector3.UnitY),
        new("above", Vector3.UnitY, -Vector3.UnitZ),
        new("below", -Vector3.UnitY, Vector3.UnitZ),
        new("corner", Vector3.Normalize(new Vector3(0.65f, 0.3f, 0.8f)), Vector3.UnitY),
        new("rear", Vector3.Normalize(new Vector3(0.65f, 0.3f, -0.8f)), Vector3.UnitY),
        new("inner", Vector3.Normalize(new Vector3(-0.65f, 0.3f, 0.8f)), Vector3.UnitY),
        new("low", Vector3.Normalize(new Vector3(0.5f, -0.7f, 0.7f)), Vector3.UnitY),
        // Square to the plane that runs through all four chambers of the heart.
        new("chambers", Vector3.Normalize(new Vector3(0.256f, 0.728f, 0.635f)), Vector3.UnitY),
        // From the atria onto the four valves of the heart.
        new("base", Vector3.Normalize(new Vector3(-0.32f, 0.88f, -0.34f)), -Vector3.UnitZ),
    ];

    public Vector3 Right { get; } = Vector3.Normalize(Vector3.Cross(Up, Eye));

    public Vector3 TrueUp => Vector3.Cross(Eye, Right);

    public static View Named(string name) =>
        Array.Find(All, view => view.Name == name) ?? throw new ArgumentException($"no view '{name}'; there are {string.Join(", ", All.Select(view => view.Name))}");

    /// <summary>Right, up and towards the eye.</summary>
    public Vector3 Turn(Vector3 v) => new(Vector3.Dot(v, Right), Vector3.Dot(v, TrueUp), Vector3.Dot(v, Eye));
}
