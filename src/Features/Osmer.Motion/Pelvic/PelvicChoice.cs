namespace Osmer.Motion;

/// <summary>How far an exercise for the pelvic floor is, which of its muscles are dyed, and which planes are shown.</summary>
internal sealed record PelvicChoice(MovementChoice Movement, string Dyed, string Planes);
