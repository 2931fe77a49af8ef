namespace Osmer.Motion;

/// <summary>How far an exercise for the pelvic floor is, which of its muscles are dyed, and which planes are shown.</summary>
/// <param name="Panel">What somebody has opened above the player, or no name when he has closed it; nothing as long as the layout decides.</param>
/// <param name="Pick">Nothing in lessons of earlier versions.</param>
internal sealed record PelvicChoice(MovementChoice Movement, string Dyed, string Planes, string? Panel = null, PelvicPick? Pick = null);
