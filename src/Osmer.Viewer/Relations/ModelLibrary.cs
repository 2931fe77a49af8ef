using Newtonsoft.Json.Linq;

namespace Osmer.Viewer.Relations;

/// <summary>The views that the desktop's view changer offers, from the host of static files.</summary>
public static class ModelLibrary
{
    public const string Models = "models";
    public const string Structs = "structs";

    private const string Address = "/zentor/230/ZentorModelPC.json";

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private static readonly string[] Members = ["model_name", "icon_url", "app_id", "type_name"];

    private static ServedFile<JArray> Entries =>
        HttpHelper.ListAt(HttpHelper.AddToken(Address), text => ServerReply.Successful(text)?["List"] as JArray) with { Patience = Patience };

    extension(ResRelationDao dao)
    {
        /// <summary>The basic and the clinical views in their groups, named in the user's language; nothing when they can't be had.</summary>
        public Task<Dictionary<string, List<IGrouping<string, RowMap>>>?> GetModelLibList() => Entries.Load().OnMainThread(loaded =>
            loaded.File is { } entries
                ? new Dictionary<string, List<IGrouping<string, RowMap>>> { [Models] = GroupsOf(entries, "基础模型"), [Structs] = GroupsOf(entries, "临床应用") }
                : null);
    }

    private static List<IGrouping<string, RowMap>> GroupsOf(JArray entries, string tab) =>
        [.. entries.OfType<JObject>().Where(entry => MarkText.Of(entry["fy_name"]) == tab).Select(ToRow).GroupBy(row => row.Text("type_name"))];

    private static RowMap ToRow(JObject entry)
    {
        var isEnglish = MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN;
        var row = new RowMap();
        foreach (var member in Members) row[member] = MarkText.Of((isEnglish ? entry[member + "_en"] : null) ?? entry[member]).Replace("\"", "");
        return row;
    }
}
