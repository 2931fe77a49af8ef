using Osmer.Content.Body;
using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>Part sets that a view fetches from the content server: chosen parts of the body in a file of their own.</summary>
public static class Bundles
{
    public const string Table = "veva_file_download";

    private static readonly DateTime First = new(2020, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>Gives back the written files.</summary>
    public static List<string> Write(string folder, Table downloads, IReadOnlyList<BuiltPart> parts, BodyCatalogue body)
    {
        var all = new PartList(body.Parts);
        var files = new List<string>();
        foreach (var row in downloads.Rows.Where(row => row["parts"].Length > 0))
        {
            HashSet<string> picked = [.. row.Read("parts", all.PickView).Select(part => part.Part.Name)];
            files.Add(Path.Combine(folder, row.Read("file_name", PlainName)));
            GlbWriter.Write(files[^1], [.. parts.Where(part => picked.Contains(part.Name))]);
        }
        return files;
    }

    /// <summary>The version of a file is the minute in which it was made: whoever has an earlier one fetches it again.</summary>
    public static void Number(string folder, Table downloads)
    {
        foreach (var row in downloads.Rows.Where(row => row["parts"].Length > 0))
        {
            var made = File.GetLastWriteTimeUtc(Path.Combine(folder, row["file_name"]));
            row["version_no"] = $"{(int)(made - First).TotalMinutes}";
        }
    }

    private static string PlainName(string name) =>
        name is not ("" or "." or "..") && Path.GetFileName(name) == name ? name : throw new FormatException($"'{name}' is no name for a file of its own");
}
