using System.Numerics;

namespace Osmer.Engine;

/// <summary>One finger in this frame: pixels from the bottom left; the id stays while the finger is down.</summary>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Delta)
{
    /// <summary>It ended because the system took it away: the person meant nothing by it.</summary>
    public bool IsCancelled { get; init; }
}
