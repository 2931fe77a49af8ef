using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>
/// Tells what changed in the tables since a time, from "changes.json": a list of {"type", "table", "data", "old", "updateTime"},
/// and "lang" for a change that only one language has.
/// </summary>
internal sealed class ChangeRows(string folder) : IService
{
    private readonly DataFile changes = new(folder, "changes.json");

    public string Method => "POST";

    public string Route => "/v5/app/quarrowdata/list";

    public Task<IResult> Answer(HttpRequest request)
    {
        string? updateTime = request.Query["updateTime"], tables = request.Query["tables"], lang = request.Query["lang"];
        var wanted = string.IsNullOrEmpty(tables) ? null : tables.Split(',');
        var newer = changes.Items()
            .Where(change => wanted is null || wanted.Contains((string?)change["table"]))
            .Where(change => change["lang"] is not { } language || (string?)language == lang)
            .Where(change => string.CompareOrdinal((string?)change["updateTime"], updateTime ?? "") > 0)
            .Select(change => (Time: (string?)change["updateTime"], Text: AsSent(change).ToString(Formatting.None)))
            .OrderBy(change => change.Time, StringComparer.Ordinal);
        return Task.FromResult(Reply.Success(new JObject { ["list"] = new JRaw($"[{string.Join(',', newer.Select(change => change.Text))}]") }));
    }

    /// <summary>The rows travel as texts within the text.</summary>
    private static JObject AsSent(JObject change)
    {
        foreach (var name in new[] { "data", "old" })
            if (change[name] is JObject row) change[name] = row.ToString(Formatting.None);
        return change;
    }
}
