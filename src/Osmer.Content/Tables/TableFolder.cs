using Osmer.Content.Parts;

namespace Osmer.Content.Tables;

/// <summary>Reads and finishes all tables of a folder, one from each CSV file, and tells the faults of all of them together.</summary>
public static class TableFolder
{
    /// <param name="folder">Where the files lie.</param>
    /// <param name="name">The folder as messages name it.</param>
    public static List<Table> Read(string folder, string name)
    {
        var faults = new List<string>();
        List<Table> tables = [.. from file in Directory.GetFiles(folder, "*.csv").Order(StringComparer.Ordinal)
                                 select Try(() => Table.Open($"{name}/{Path.GetFileName(file)}", file), faults) into table
                                 where table != null
                                 select table];
        return faults.Count == 0 ? tables : throw new ContentException(faults);
    }

    public static Table Named(this IEnumerable<Table> tables, string name) =>
        tables.FirstOrDefault(table => table.Name == name) ?? throw new ContentException($"content/tables/{name}.csv: expected a table, found none");

    /// <summary>Gives the rows of all tables, in Chinese and in English.</summary>
    public static (Dictionary<Table, List<string[]>> Chinese, Dictionary<Table, List<string[]>> English) Finish(IReadOnlyList<Table> tables, PartList parts)
    {
        var finished = SideBySide.Select(tables, table =>
        {
            var own = new List<string>();
            return (Table: table, Chinese: Try(() => table.Finish(parts, false), own) ?? [], English: Try(() => table.Finish(parts, true), own) ?? [], Faults: own);
        });
        var (chinese, english) = (finished.ToDictionary(table => table.Table, table => table.Chinese), finished.ToDictionary(table => table.Table, table => table.English));
        List<string> faults = [.. finished.SelectMany(table => table.Faults)];
        if (faults.Count == 0) faults.AddRange(References.Faults(chinese));
        return faults.Count == 0 ? (chinese, english) : throw new ContentException([.. faults.Distinct()]);
    }

    private static T? Try<T>(Func<T> read, List<string> faults) where T : class
    {
        try
        {
            return read();
        }
        catch (ContentException e)
        {
            faults.AddRange(e.Faults);
            return null;
        }
    }
}
