namespace Osmer.Core;

/// <summary>What the one finger, or the left mouse button, does in this frame.</summary>
internal enum PointerAction
{
    None,
    Press,
    Move,
    Release,
    Cancel,
}
