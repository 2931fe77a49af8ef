namespace Osmer.Motion;

/// <summary>The button of one role in a player's panel: what it shows of its muscles, as a number, and how they begin.</summary>
/// <param name="Mark">Turns the button alone.</param>
/// <param name="Show">Turns it and changes the muscles, as a click does.</param>
internal sealed record RoleButton(OsmerAnimDyeMenuDefinition Role, Entity Button, int Start, Func<int> State, Action<int> Mark, Action<int> Show);
