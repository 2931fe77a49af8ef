namespace Osmer.Motion;

/// <summary>The button of one role in a player's panel: what it shows of its muscles, as a number, and how they begin.</summary>
internal sealed record RoleButton(Entity Button, int Start, Func<int> State, Action<int> Show);
