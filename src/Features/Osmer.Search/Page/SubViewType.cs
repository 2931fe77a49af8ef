namespace Osmer.Search;

/// <summary>What the search page shows below its field.</summary>
public enum SubViewType
{
    DefaultView,
    AssociationView,
    ResultView,
    Empty,
}
