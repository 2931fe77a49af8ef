namespace Osmer.Authoring;

/// <summary>Reads a CSV file whose first line names the columns.</summary>
internal static class Sheet
{
    /// <summary>Each row has a cell for each column. The kinds that the tables of the content write behind a name are passed over.</summary>
    /// <exception cref="InvalidDataException">The file is no such sheet.</exception>
    public static List<Dictionary<string, string>> Read(string path, params string[] neededColumns)
    {
        var file = Path.GetFileName(path);
        var text = OrdinaryFile.ReadAllText(path);
        // Spreadsheet programs offer older encodings too, whose Chinese would be stored as rubbish.
        if (text.Contains('\uFFFD')) throw new InvalidDataException(AuthorText.NotUnicode.With(file));
        var records = CsvText.Read(file, text);
        var columns = records.FirstOrDefault()?.ConvertAll(cell => cell.Text.Split(':')[0]) ?? [];
        if (neededColumns.Except(columns).FirstOrDefault() is { } missing) throw new InvalidDataException(AuthorText.NoColumn.With(file, missing));
        return
        [
            .. records.Skip(1).Where(cells => cells.Exists(cell => cell.Text.Length > 0))
                .Select(cells =>
                    columns.Index()
                        .DistinctBy(column => column.Item)
                        .ToDictionary(column => column.Item, column => cells.ElementAtOrDefault(column.Index).Text ?? "")),
        ];
    }
}
