/*
 * Turns the tables texts and styles into two binary files for each of Chinese and English. The
 * public Write checks both tables, lets TableFolder.Finish make the rows of each language, and
 * hands them with a column list to the private Write. A file holds the number of rows and then
 * bare cells, without column names or kinds, so its reader has to know both.
 */
using Osmer.Content.Parts;
using Osmer.Content.Tables;
using Osmer.Engine;

namespace Osmer.Content;

/// <summary>Writes the texts and text styles of the user interface in the binary form that the viewer reads, a pair of files for each language.</summary>
public static class LanguageFiles
{
    /// <summary>
    /// The order here is the order of the values in the file, as in StyleColumns, so moving or
    /// adding a name changes the format.
    /// </summary>
    private static readonly string[] TextColumns = ["ID", "StyleName", "Content"];

    private static readonly string[] StyleColumns =
        ["StyleName", "OnlyStyle", "uiType", "Font", "FontStyle", "Size", "RichText", "ImgUrl", "HaveTheme", "r", "g", "b", "a", "normalIndex", "selectIndex", "disableIndex"];

    /// <summary>Gives back the written files.</summary>
    public static List<string> Write(string sources, string name, string target)
    {
        var tables = TableFolder.Read(sources, name);
        // Both tables are checked before anything is written, and the first absent column ends the
        // run.
        Table texts = Named("texts", TextColumns), styles = Named("styles", StyleColumns);
        var (chinese, english) = TableFolder.Finish(tables, PartList.Empty);
        SafeFile.MakeFolder(target);
        return
        [
            Write(Path.Combine(target, "Language_CN"), texts, chinese[texts], TextColumns),
            Write(Path.Combine(target, "STYLE_CN_CONFIG"), styles, chinese[styles], StyleColumns),
            Write(Path.Combine(target, "Language_EN"), texts, english[texts], TextColumns),
            Write(Path.Combine(target, "STYLE_EN_CONFIG"), styles, english[styles], StyleColumns),
        ];

        Table Named(string table, string[] columns)
        {
            var found = tables.Find(other => other.Name == table) ?? throw new ContentException($"{name}/{table}.csv: this table is missing");
            var absent = columns.FirstOrDefault(column => found.Columns.All(other => other.Name != column));
            return absent == null ? found : throw new ContentException($"{name}/{table}.csv:1:1: expected a column {absent}");
        }
    }

    private static string Write(string path, Table table, List<string[]> rows, string[] columns)
    {
        List<TableColumn> stored = [.. table.Stored];
        // Cells of a finished row are found by their place in table.Stored, which needn't follow
        // the order of the wanted columns.
        int[] places = [.. columns.Select(column => stored.FindIndex(other => other.Name == column))];
        SafeFile.Write(path, writer =>
        {
            writer.Write(rows.Count);
            foreach (var row in rows)
            {
                foreach (var place in places) Write(writer, stored[place].Kind.Name, row[place]);
            }
        });
        return path;
    }

    private static void Write(BinaryWriter writer, string kind, string value)
    {
        // The kind decides the width: four bytes for an integer, one for a byte or a flag, and
        // text with its length in front. Empty numbers become 0, and any flag but "1" is false. A
        // number that can't be parsed or is out of range throws.
        switch (kind)
        {
            case "integer":
                writer.Write(value.Length == 0 ? 0 : int.Parse(value));
                break;
            case "byte":
                writer.Write(value.Length == 0 ? (byte)0 : byte.Parse(value));
                break;
            case "flag":
                writer.Write(value == "1");
                break;
            default:
                writer.Write(value);
                break;
        }
    }
}
