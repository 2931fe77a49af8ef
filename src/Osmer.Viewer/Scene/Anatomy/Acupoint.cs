namespace Osmer.Viewer.Scene;

/// <summary>The things that show one acupoint; a point beside the middle line has them on both sides.</summary>
/// <param name="Camera">The camera text of its close-up; empty when it has none.</param>
public sealed record Acupoint(IReadOnlyList<Entity> Spheres, IReadOnlyList<Entity> Needles, string Camera);
