/*
 * Keeps the words of each kind of search as one comma-separated string in the settings, under a
 * key of its own.
 */
namespace Osmer.Search;

/// <summary>Keeps what was searched for, newest first, in a list for each kind of search.</summary>
public sealed class SearchHistoryDefined
{
    private const string historyPrefsKey = "HistoryList";
    private const int Shown = 8;

    public static SearchHistoryDefined GetInstance() => ViewerContext.Current.Shared<SearchHistoryDefined>();

    public static string ReturnHistoryKey(SearchType searchType) => searchType switch
    {
        SearchType.All => historyPrefsKey,
        SearchType.Model or SearchType.Acu => searchType + historyPrefsKey,
        _ => "",
    };

    /// <summary>
    /// New words go in front, and Distinct keeps the first of equal ones: "b,c" put into "a,b"
    /// gives "b,c,a". A key with commas counts as several words.
    /// </summary>
    public void InsertHistory(string key, SearchType searchType) =>
        ViewerContext.Current.Settings.Change(ReturnHistoryKey(searchType), stored => string.Join(',', key.Split(',').Concat(Split(stored)).Distinct()));

    /// <summary>
    /// The limit applies only to reading; the stored string stays as it is.
    /// </summary>
    public List<string> GetHistoryList(SearchType searchType) => [.. Split(ViewerContext.Current.Settings.GetString(ReturnHistoryKey(searchType))).Take(Shown)];

    public void RemoveAllHistory(SearchType searchType) => ViewerContext.Current.Settings.Delete(ReturnHistoryKey(searchType));

    private static string[] Split(string list) => list.Split(',', StringSplitOptions.RemoveEmptyEntries);
}
