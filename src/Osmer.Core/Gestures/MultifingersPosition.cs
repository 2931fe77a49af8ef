using System.Numerics;

namespace Osmer.Core;

/// <summary>The fingers of a pinch or of a four-finger gesture, in touch order, and whether they spread apart.</summary>
public sealed record MultifingersPosition(bool Larger, IReadOnlyList<Vector3> PositionList);
