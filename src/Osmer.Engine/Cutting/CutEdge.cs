using System.Numerics;

namespace Osmer.Engine;

/// <summary>A piece of a border, with the colour of the surface that ends there, and where that looks at both ends.</summary>
internal readonly record struct CutEdge(Vector3 From, Vector3 To, uint Colour = 0, Vector3 FromNormal = default, Vector3 ToNormal = default);
