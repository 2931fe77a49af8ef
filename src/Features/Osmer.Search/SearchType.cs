namespace Osmer.Search;

/// <summary>What the search page looks for.</summary>
public enum SearchType
{
    All,
    Model,
    Acu,
}
