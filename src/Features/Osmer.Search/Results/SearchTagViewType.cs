namespace Osmer.Search;

/// <summary>Whether a page of results fills a tab, or stands among the other categories without its sub-groups.</summary>
public enum SearchTagViewType
{
    DefaultStyle,
    ComprehensiveStyle,
}
