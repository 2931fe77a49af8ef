using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>Adds rows to tables by their names; a value that is a <see cref="Naming"/> fills its column in both languages.</summary>
internal sealed class TableAdder(IReadOnlyList<Table> tables)
{
    public Table this[string name] =>
        tables.FirstOrDefault(table => table.Name == name) ?? throw new ContentException($"content/tables/{name}.csv: this table is missing; the acupoints need it");

    public static Naming Both(TableRow row, string column) => new(row[column], row[column + TableColumn.English]);

    /// <summary>The entries of a menu, each a key and its caption.</summary>
    public static Naming Menu(IEnumerable<(string Key, Naming Title)> entries) =>
        new(string.Join(',', entries.Select(entry => $"{entry.Key}#{entry.Title.Chinese}")), string.Join(',', entries.Select(entry => $"{entry.Key}#{entry.Title.English}")));

    public void Add(string table, params (string Column, object Value)[] cells)
    {
        var values = new Dictionary<string, string>();
        foreach (var (column, value) in cells)
        {
            if (value is Naming text) (values[column], values[column + TableColumn.English]) = text;
            else values[column] = $"{value}";
        }
        this[table].Add(values);
    }
}
