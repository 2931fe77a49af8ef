namespace Osmer.BodyTools;

/// <summary>A plus or a minus, for undo.</summary>
/// <param name="Item">The place of the item; its name changes with the language.</param>
/// <param name="Layer">The place of the layer that came or went, from 1; a search may have moved the ring since.</param>
/// <param name="Parts">Those that came or went. The rest of the layer had been shown or hidden before, and undo leaves it so.</param>
public sealed record RightMenu3DBackEvent(bool ActionAdd, string MenuName, int Item, int Layer, IReadOnlyList<string> Parts);
