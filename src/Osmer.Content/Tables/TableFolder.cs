namespace Osmer.Content.Tables;

/// <summary>Reads all tables of a folder, one from each CSV file, and tells the faults of all of them together.</summary>
public static class TableFolder
{
    /// <param name="folder">Where the files lie.</param>
    /// <param name="name">The folder as messages name it.</param>
    public static List<Table> Read(string folder, string name)
    {
        var tables = new List<Table>();
        var faults = new List<string>();
        foreach (string file in Directory.GetFiles(folder, "*.csv").Order(StringComparer.Ordinal))
        {
            try
            {
                tables.Add(Table.Read($"{name}/{Path.GetFileName(file)}", File.ReadAllText(file)));
            }
            catch (ContentException e)
            {
                faults.AddRange(e.Faults);
            }
        }
        return faults.Count == 0 ? tables : throw new ContentException(faults);
    }
}
