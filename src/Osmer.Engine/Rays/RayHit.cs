using System.Numerics;

namespace Osmer.Engine;

/// <summary>Where a ray met the surface of an entity.</summary>
/// <param name="Entity">The entity whose collider was hit.</param>
/// <param name="Point">The point in the world.</param>
/// <param name="Normal">The outward side of the surface there.</param>
/// <param name="Distance">How far from the ray's origin.</param>
/// <param name="TextureCoordinate">The place in the mesh's texture.</param>
/// <param name="Triangle">The number of the triangle in its mesh.</param>
public readonly record struct RayHit(Entity Entity, Vector3 Point, Vector3 Normal, float Distance, Vector2 TextureCoordinate, int Triangle);
