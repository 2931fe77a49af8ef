namespace Osmer.Motion;

/// <summary>The movements of a joint or a muscle among which the one in front was chosen, by their numbers.</summary>
internal sealed record OfferedMovements(string Numbers);
