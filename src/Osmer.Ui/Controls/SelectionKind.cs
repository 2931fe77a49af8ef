namespace Osmer.Ui;

/// <summary>How many items of a list can be chosen.</summary>
public enum SelectionKind
{
    None,
    Single,
    Several,
}
