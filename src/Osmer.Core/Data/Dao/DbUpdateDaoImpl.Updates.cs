/*
 * Brings tables of the content database up to date from JSON that the servers send. updateDB
 * compares the host's version list with veva_tab_version and fetches the file of a table that
 * differs, while updateVevaSubmodel sends its stored version and gets changed parts back. Both
 * hand out a request as a step and read its Result once they are resumed. The rows become SQL
 * statements, and the new version goes last into the same RunTogether call.
 */
using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

public sealed partial class DbUpdateDaoImpl
{
    private static string prefix => ViewerContext.Current.Servers.Resources + "/somatrix/sqlite/v121/";

    public IEnumerator<Step?> updateDB()
    {
        yield return null;
        osmer_log.osmer_write_log("db检查更新------");
        var request = HttpHelper.HTTPJsonGetNotToken(prefix + "Version.json");
        yield return Step.Of(request);
        if (ServerReply.Successful(request.Result) is not { } versions)
        {
            osmer_log.osmer_write_log("db检查更新失败------");
            yield break;
        }

        foreach (var table in Items(versions, "list"))
        {
            var (name, version) = (StringUtils.ToStr(table["name"]), StringUtils.ToStr(table["version"]));
            var local = GetLocalTabVersion(name);
            // Skips a table without a stored version, one that is equal, and one that
            // StatementsFor doesn't know. Versions are compared as text for equality only, so with
            // "4" stored a listed "3" is fetched too.
            if (local.Length == 0 || local == version || StatementsFor(name) is not { } statements) continue;
            var rows = HttpHelper.HTTPJsonGetNotToken($"{prefix}{name}.json");
            yield return Step.Of(rows);
            // A failed fetch writes nothing and leaves the old version, so the next updateDB asks
            // for this table again; the loop goes on with the others.
            if (ServerReply.Successful(rows.Result) is { } reply)
                Database.File.RunTogether([.. Items(reply, "list").SelectMany(statements), VersionStatement(name, version)]);
        }
    }

    public IEnumerator<Step?> updateVevaSubmodel()
    {
        var url = $"{Api.BaseUrlJiePou}/somatrix/app/getSubModelListByAppversion?appVersion={NetInterface.Escape(InitConfigHandler.currAppInfo.AppVersion)}"
            + $"&tabVersion={NetInterface.Escape(GetLocalTabVersion(SubmodelDefined.submodel))}";
        osmer_log.osmer_write_log($"url----{url}");
        var request = HttpHelper.HTTPJsonGetNotToken(url);
        yield return Step.Of(request);
        if (ServerReply.Successful(request.Result) is not { } reply)
        {
            osmer_log.osmer_write_log("db检查更新失败------");
            yield break;
        }

        var parts = Items(reply, "newVersionDataList").ToList();
        osmer_log.osmer_write_log(parts.Count == 0 ? "解释更新没有发现版本!" : $"开始更新解释,row={parts.Count}");
        // With no parts the stored version stays as it is, even when the reply names another
        // tabVersion.
        if (parts.Count == 0) yield break;
        Database.File.RunTogether(
        [
            .. parts.Select(part => Sql.Statement($"""
                update veva_submodel set sm_description = {Text(part, "smDescription")}, sm_ch_name = {Text(part, "smChName")},
                sm_en_name = {Text(part, "smEnName")} where sm_name = {Text(part, "smName")}
                """)),
            VersionStatement(SubmodelDefined.submodel, Text(reply, "tabVersion")),
        ]);
    }

    /// <summary>What turns a row of the table's file into statements; nothing for a table that isn't fetched so.</summary>
    private static Func<JObject, IEnumerable<SqlStatement>>? StatementsFor(string table) => table switch
    {
        "acu_fault_rgb" => SaveOrUpdateAcuFaultRGB,
        "acu_submodel" => item =>
        [
            Sql.Statement($"""
                update acu_submodel set poumian_no = {Text(item, "poumian_no")}, poumian_rgb_no = {Text(item, "poumian_rgb_no")}
                where qiu = {Text(item, "qiu")}
                """),
        ],
        _ => null,
    };

    /// <summary>
    /// Two statements make an upsert by rgb_key. For a known key the update changes its row and the
    /// insert selects nothing; for a new key the update hits no row and the insert adds it.
    /// </summary>
    private static IEnumerable<SqlStatement> SaveOrUpdateAcuFaultRGB(JObject item)
    {
        var key = Text(item, "rgb_key");
        // One list serves both statements, so the column names and values of the insert stay in
        // the same order.
        List<(string Column, string? Value)> values =
            [.. new[] { "no", "name", "fy_name", "r", "g", "b", "description" }.Select(column => (column, (string?)Text(item, column)))];
        yield return Sql.Statement($"update acu_fault_rgb set {Sql.Set(values)} where rgb_key = {key}");
        yield return Sql.Statement($"""
            insert into acu_fault_rgb (rgb_key, {Sql.Names(values.Select(pair => pair.Column))})
            select {key}, {Sql.Values(values.Select(pair => pair.Value))} where not exists (select 1 from acu_fault_rgb where rgb_key = {key})
            """);
    }

    private static string GetLocalTabVersion(string table) =>
        Database.ExecuteQuery($"select version from veva_tab_version where tab_name = {table}") is { Count: > 0 } rows ? rows[0]["version"] : "";

    /// <summary>
    /// Only updates: a table without a row in veva_tab_version gets none here.
    /// </summary>
    private static SqlStatement VersionStatement(string table, string version) =>
        Sql.Statement($"update veva_tab_version set version = {version} where tab_name = {table}");

    /// <summary>
    /// A missing list, or one that is no array, counts as empty, and elements that aren't objects
    /// are passed over.
    /// </summary>
    private static IEnumerable<JObject> Items(JObject reply, string list) => (reply[list] as JArray ?? []).OfType<JObject>();

    private static string Text(JObject item, string name) => StringUtils.ToStr(item[name]);
}
