using System.Numerics;

namespace Osmer.Engine;

/// <summary>One thing that a person did, as the window or a script told it.</summary>
/// <param name="Time">When, by the wall clock; none for what happens just as it is taken.</param>
internal readonly record struct InputEvent(InputEventKind Kind, int Control, Vector2 Position, string? Text, double? Time);
