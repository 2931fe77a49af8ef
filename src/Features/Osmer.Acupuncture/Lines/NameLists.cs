namespace Osmer.Acupuncture;

/// <summary>Reads the comma-separated lists of the acupuncture tables.</summary>
internal static class NameLists
{
    public static string[] Split(string list) => list.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    /// <summary>An entry of a list of points without the flag behind its "#".</summary>
    public static string PointOf(string entry) => entry.Split('#')[0];
}
