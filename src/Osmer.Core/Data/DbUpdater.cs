using System.Diagnostics;
using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>Asks the server for the changes since the last time and applies them to the content database.</summary>
public sealed class DbUpdater
{
    /// <summary>How long one frame may work through change rows.</summary>
    private static readonly TimeSpan FrameBudget = TimeSpan.FromMilliseconds(4);

    private static readonly Dictionary<string, string> KeyColumns = new()
    {
        ["osmer_anim_info"] = "am_no",
        ["veva_yoga_description"] = "am_id",
        ["res_web"] = "rw_id",
        ["res_relation"] = "id",
        ["veva_noun"] = "nounNo",
    };

    /// <summary>Names the time that is stored; each group of tables has its own.</summary>
    public string updateKey { get; set; } = "";

    /// <summary>Brings the tables up to date, then calls back, whatever came of it.</summary>
    public IEnumerator<Step?> DbUpdate(IReadOnlyList<string> tableList, Action callBack) =>
        Update("&tables=" + string.Join(',', tableList.Select(NetInterface.Escape)), GetSqlByIncrementData, callBack);

    /// <summary>Brings the parts and the download list up to date at the start, then calls back.</summary>
    public static IEnumerator<Step?> StartUpdate(Action callBack) => new DbUpdater { updateKey = "data_update" }.Update("", change => change.Table switch
    {
        SubmodelDefined.submodel => ViewerContext.Current.Shared<SubmodelDefined>().GetSqlByUpdateData(change),
        VevaFileDownLoadDefined.FileDownload => VevaFileDownLoadDefined.GetInstance(false).GetSqlByUpdateData(change),
        _ => null,
    }, callBack);

    public SqlStatement? GetSqlByIncrementData(IncrementalDataDefinition dataDefinition) =>
        KeyColumns.TryGetValue(dataDefinition.Table, out var key)
            ? new BaseDefined { tableName = dataDefinition.Table, PrimaryKey = key }.GetSqlByUpdateData(dataDefinition)
            : null;

    public string? GetCurrentDBTimeStamp() => VevaTabVersionDefined.GetInstance().GetLatestUpdateTime(updateKey);

    public void SetCurrentDBTimeStamp(string updateTime) => VevaTabVersionDefined.GetInstance().Update(updateKey, updateTime);

    public string GetAppDBVersion() => InitConfigHandler.currAppInfo.LocalDbVersion;

    private IEnumerator<Step?> Update(string tables, Func<IncrementalDataDefinition, SqlStatement?> makeSql, Action callBack)
    {
        // One after another: the next one asks with the time that this one stores, else both would apply the same changes.
        var turns = ViewerContext.Current.Shared<Turns>().Waiting;
        var turn = new object();
        turns.Add(turn);
        try
        {
            yield return null;
            if (turns[0] != turn) yield return Step.Until(() => turns[0] == turn);
            // The language may change while the server answers; its rows belong to the file for which they were asked.
            var file = DBUtils._DBInstance().File;
            var request = HttpHelper.HTTPJsonPost(Address(tables), "");
            yield return Step.Of(request);
            if (ServerReply.Successful(request.Result) is { } reply)
            {
                var steps = Apply(file, reply["list"] as JArray ?? [], makeSql);
                while (steps.MoveNext()) yield return steps.Current;
            }
            else
            {
                osmer_log.error_log($"更新数据接口请求失败，错误为---{Json.ParseObject(request.Result)?["msg"] ?? request.Result}");
            }
        }
        finally
        {
            turns.Remove(turn);
        }
        Report(1);
        callBack();
    }

    private string Address(string tables) =>
        $"{Api.BaseUrlJiePou}{NetInterface.GetLatestUpdateData}updateTime={NetInterface.Escape(GetCurrentDBTimeStamp() ?? "")}"
        + $"&dbVersion={NetInterface.Escape(GetAppDBVersion())}{tables}&lang={NetInterface.ApiLanguage}";

    private IEnumerator<Step?> Apply(DatabaseFile file, JArray list, Func<IncrementalDataDefinition, SqlStatement?> makeSql)
    {
        var statements = new List<SqlStatement>();
        var newest = "";
        var watch = Stopwatch.StartNew();
        for (var k = 0; k < list.Count; k++)
        {
            if (list[k] is JObject item)
            {
                var change = new IncrementalDataDefinition(item);
                Guard.Run(() => change.ExecuteSql = makeSql(change), $"The change {change.Id} of {change.Table}");
                if (change.ExecuteSql is not null) statements.Add(change.ExecuteSql);
                if (change.UpdateTime.Length > 0) newest = change.UpdateTime;
            }
            var percent = (float)k / list.Count;
            EngineLog.Write($"percent:{percent}");
            Report(percent);
            if (watch.Elapsed < FrameBudget) continue;
            yield return null;
            watch.Restart();
        }
        if (newest.Length > 0) statements.AddRange(VevaTabVersionDefined.TimeStatements(updateKey, newest));
        if (statements.Count > 0) file.RunTogether(statements);
    }

    private static void Report(float percent)
    {
        var neighbours = ViewerContext.Current.Neighbours;
        neighbours.LoadingCover.SetProgressPanelState(neighbours.Ui.IsHorizontal, true, percent, LOAD_STATE.INIT, false);
    }

    /// <summary>The updates of one run, the one at work first.</summary>
    private sealed class Turns
    {
        public List<object> Waiting { get; } = [];
    }
}
