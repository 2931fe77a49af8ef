/*
 * Checks the cells of each column that has a target against the values of that target column. The
 * result is lazy and reads Table.Finished, so it must be enumerated before a table is finished
 * again.
 */
namespace Osmer.Content.Tables;

/// <summary>Finds names in cells that no row of the table they point to has; the viewer would leave them out without a word.</summary>
public static class References
{
    /// <param name="tables">The finished values of all tables.</param>
    public static IEnumerable<string> Faults(IReadOnlyDictionary<Table, List<string[]>> tables) =>
        from table in tables.Keys
        from column in table.Stored
        where column.Target.Length > 0
        from fault in Faults(table, column, tables)
        select fault;

    private static IEnumerable<string> Faults(Table table, TableColumn column, IReadOnlyDictionary<Table, List<string[]>> tables)
    {
        // Null if no stored column has exactly this name; a target without rows gives an empty set
        // instead, and then its names are reported.
        var known = tables.SelectMany(other => other.Key.Stored
            .Where(key => $"{other.Key.Name}.{key.Name}" == column.Target)
            .Select(key => Values(other.Key, key, other.Value).ToHashSet())).FirstOrDefault();
        if (known is null) return [table.HeaderFault(column, $"expected a table and one of its columns after \"{TableColumn.Arrow}\", found \"{column.Target}\"")];
        // Finished leaves out the same rows as the values do, so both pair up. "a#1,b" looks up
        // "a" and "b"; spaces count as part of a name.
        return from cell in table.Finished.Zip(Values(table, column, tables[table]))
               where cell.Second.Length > 0 && cell.Second != column.Default
               from entry in cell.Second.Split(',')
               let name = entry.Split('#')[0]
               where !known.Contains(name)
               select cell.First.Fault(column.Name, $"expected a value of {column.Target}, found \"{name}\"");
    }

    private static IEnumerable<string> Values(Table table, TableColumn column, List<string[]> rows)
    {
        var place = table.Stored.ToList().IndexOf(column);
        return rows.Select(row => row[place]);
    }
}
