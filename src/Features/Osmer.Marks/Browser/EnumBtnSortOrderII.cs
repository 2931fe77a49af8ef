namespace Osmer.Marks;

/// <summary>Whose marks are listed; the server gets the names as they stand.</summary>
public enum EnumBtnSortOrderII
{
    all,
    my,
    collect,
    sys,
    zelvo,
}
