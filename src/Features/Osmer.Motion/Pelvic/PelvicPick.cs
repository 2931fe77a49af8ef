namespace Osmer.Motion;

/// <summary>What a tap and the two switches for hiding have made of an exercise's muscles.</summary>
/// <param name="Lit">The lit muscle.</param>
/// <param name="Tapped">The part that was tapped last, which the switches are about.</param>
/// <param name="Hidden">The part that the switch for it has hidden, and brings back.</param>
/// <param name="HidesPart">That switch is on.</param>
/// <param name="HidesOthers">The one for the others is on.</param>
/// <param name="Unseen">All parts of these that aren't seen, comma-separated.</param>
internal sealed record PelvicPick(string? Lit, string? Tapped, string? Hidden, bool HidesPart, bool HidesOthers, string Unseen);
