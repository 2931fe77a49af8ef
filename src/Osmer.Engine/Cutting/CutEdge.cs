using System.Numerics;

namespace Osmer.Engine;

/// <summary>A piece of a border.</summary>
internal readonly record struct CutEdge(Vector3 From, Vector3 To);
