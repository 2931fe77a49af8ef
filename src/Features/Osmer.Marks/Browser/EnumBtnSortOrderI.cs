namespace Osmer.Marks;

/// <summary>The orders of a list of marks.</summary>
public enum EnumBtnSortOrderI
{
    NameUp,
    NameDown,
    OldestFirst,
    NewestFirst,
}
