namespace Osmer.Acupuncture;

/// <summary>What the entry of a line shows: hidden, selected, or shown and not selected.</summary>
public enum JLState
{
    Black,
    Blue,
    HalfBlue,
}
