namespace Osmer.Special;

/// <summary>How the button of a cranial nerve and its root are shown.</summary>
public enum CNState
{
    /// <summary>The root is hidden.</summary>
    Black,

    /// <summary>The nerve that the panel tells of; its root is lit.</summary>
    Blue,

    /// <summary>It was chosen before; its root stays.</summary>
    HalfBlue,
}
