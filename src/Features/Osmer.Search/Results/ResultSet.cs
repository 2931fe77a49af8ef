namespace Osmer.Search;

/// <summary>Results, with the search that found them.</summary>
/// <param name="LocalModelName">The number of the view from which the search was opened, or empty.</param>
public sealed record ResultSet(List<SearchResDefinition> Rows, string Keyword, SearchType SearchType, string LocalModelName);
