/*
 * Writes two JSON files, one for the browser and one for the desktop, from the rows of
 * relations/library.csv and the table of views. Write keeps the views that may be offered, then
 * takes the groups of each library in file order; ViewsOf finds a group's views by pattern and
 * Describe shapes each into one JSON entry. Without the list nothing is written and the result is
 * empty.
 */
using System.IO.Enumeration;
using System.Text;
using System.Text.Json;
using Osmer.Content.Tables;
using Osmer.Engine;

namespace Osmer.Content.Parts;

/// <summary>Writes the files of the content server that list the views by tab and group, with their pictures.</summary>
public static class ModelLibraries
{
    private const string Source = "relations/library.csv";

    /// <summary>
    /// The first name has to equal the text in the column "library". A library without rows still
    /// gets its file, with an empty list.
    /// </summary>
    private static readonly (string Library, string File)[] Files = [("browser", "zentor/320/ZentorModel.json"), ("desktop", "zentor/230/ZentorModelPC.json")];

    public static string FileIn(string content) => Path.Combine(content, Source);

    /// <summary>Gives back the written files.</summary>
    public static List<string> Write(string content, Table views, PartList parts, string target)
    {
        if (!File.Exists(FileIn(content))) return [];
        var groups = Table.Open("content/" + Source, FileIn(content)).Rows.ToLookup(row => row["library"]);
        // Names without folder and extension, so that they compare directly with nounNo.
        var pictures = SearchRows.PicturesIn(content).Select(Path.GetFileNameWithoutExtension).ToHashSet();
        var offered = views.Rows.Where(view => view["is_delete"] != "y" && !new RowContext(parts, view["submodelList"]).IsAhead).ToList();
        List<string> written = [];
        foreach (var (library, file) in Files)
        {
            // Place is the group's position within its library, counted from 0 and counting groups
            // without views too.
            var entries = groups[library]
                .SelectMany((group, place) => ViewsOf(group, offered).Select(view => (Group: group, Place: place, View: view)))
                .Select((entry, id) => Describe(id + 1, entry.Place, entry.Group, entry.View, pictures.Contains(entry.View["nounNo"])));
            written.Add(Path.Combine(target, file));
            SafeFile.Write(written[^1], Encoding.UTF8.GetBytes(JsonSerializer.Serialize(new { msg = "success", code = 0, List = entries })));
        }
        return written;
    }

    /// <summary>
    /// Views come in the order of the patterns, and a view that several patterns match stays at its
    /// first match.
    /// </summary>
    private static IEnumerable<TableRow> ViewsOf(TableRow group, List<TableRow> views) => group["views"].Split(' ').SelectMany(pattern => views.Where(view =>
        FileSystemName.MatchesSimpleExpression(pattern, view["nounNo"], ignoreCase: false)
        || FileSystemName.MatchesSimpleExpression(pattern, view["sceneType"], ignoreCase: false))).Distinct();

    /// <summary>
    /// The member names become the JSON keys as they stand, so renaming one changes the written
    /// file.
    /// </summary>
    private static object Describe(int id, int place, TableRow group, TableRow view, bool hasPicture) => new
    {
        id,
        app_id = view["nounNo"],
        app_type = view["sceneType"].EndsWith("_ANIMATION", StringComparison.Ordinal) ? "animation" : "model",
        icon_url = hasPicture ? $"/{SearchRows.PictureFolder}/{view["nounNo"]}.webp" : "",
        model_name = view["nounName"],
        model_name_en = view["nounName@en"],
        fy_name = group["fy_name"],
        fy_name_en = group["fy_name@en"],
        type_name = group["type_name"],
        type_name_en = group["type_name@en"],
        type_sort = place,
    };
}
