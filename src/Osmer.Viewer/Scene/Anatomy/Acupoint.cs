namespace Osmer.Viewer.Scene;

/// <summary>The things that show one acupoint; a point beside the middle line has them on both sides.</summary>
public sealed record Acupoint(IReadOnlyList<Entity> Spheres, IReadOnlyList<Entity> Needles);
