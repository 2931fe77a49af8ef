namespace Osmer.Search;

/// <summary>Where the keywords of a list come from.</summary>
public enum PreSearchType
{
    History,
    Hot,
}
