namespace Osmer.Core.Data;

/// <summary>Asks the server for the changes since the last time and applies them to the content database.</summary>
public sealed class DbUpdater
{
    /// <summary>The key of the parts and the download list.</summary>
    public const string StartKey = "data_update";

    /// <summary>An update that nobody waits for gives the server more time.</summary>
    private static readonly TimeSpan UnhurriedTime = TimeSpan.FromSeconds(30);

    private static readonly Dictionary<string, string> KeyColumns = new()
    {
        ["osmer_anim_info"] = "am_no",
        ["veva_yoga_description"] = "am_id",
        ["res_web"] = "rw_id",
        ["res_relation"] = "id",
        ["veva_noun"] = "nounNo",
    };

    /// <summary>So much of the wait is the update's; then the view loads.</summary>
    private const float Share = 0.1f;

    private volatile float written;

    /// <summary>The parts and the download list of the present language were brought up to date in this run.</summary>
    public static bool HasStartUpdate => ViewerContext.Current.Shared<State>().UpToDate == DBUtils._DBInstance().File;

    /// <summary>Names the time that is stored; each group of tables has its own.</summary>
    public string updateKey { get; set; } = "";

    /// <summary>Somebody waits behind the cover; else the update runs unseen.</summary>
    public bool IsAwaited { get; init; } = true;

    /// <summary>Brings the tables up to date, then calls back, whatever came of it. Stopping the routine gives the request up.</summary>
    public IEnumerator<Step?> DbUpdate(IReadOnlyList<string> tableList, Action callBack) =>
        Update("&tables=" + string.Join(',', tableList.Select(NetInterface.Escape)), GetSqlByIncrementData, _ => callBack());

    /// <summary>The same for the parts and the download list.</summary>
    public static IEnumerator<Step?> StartUpdate(Action callBack, bool isAwaited = true)
    {
        var (parts, files) = (ViewerContext.Current.Shared<SubmodelDefined>(), VevaFileDownLoadDefined.GetInstance(false));
        return new DbUpdater { updateKey = StartKey, IsAwaited = isAwaited }.Update("", change => change.Table switch
        {
            SubmodelDefined.submodel => parts.GetSqlByUpdateData(change),
            VevaFileDownLoadDefined.FileDownload => files.GetSqlByUpdateData(change),
            _ => null,
        }, upToDate =>
        {
            ViewerContext.Current.Shared<State>().UpToDate = upToDate;
            callBack();
        });
    }

    public SqlStatement? GetSqlByIncrementData(IncrementalDataDefinition dataDefinition) =>
        KeyColumns.TryGetValue(dataDefinition.Table, out var key)
            ? new BaseDefined { tableName = dataDefinition.Table, PrimaryKey = key }.GetSqlByUpdateData(dataDefinition)
            : null;

    public string? GetCurrentDBTimeStamp() => VevaTabVersionDefined.GetInstance().GetLatestUpdateTime(updateKey);

    [Offered]
    public void SetCurrentDBTimeStamp(string updateTime) => VevaTabVersionDefined.GetInstance().Update(updateKey, updateTime);

    public string GetAppDBVersion() => InitConfigHandler.currAppInfo.LocalDbVersion;

    [Offered]
    public string GetAppBusiness() => InitConfigHandler.currAppInfo.business;

    /// <summary>Ends with the file that is up to date now, or with none.</summary>
    private IEnumerator<Step?> Update(string tables, Func<IncrementalDataDefinition, SqlStatement?> makeSql, Action<DatabaseFile?> ended)
    {
        using var turn = new UpdateTurn(updateKey);
        do yield return null;
        while (!turn.HasCome);

        // The language may change while the server answers; its rows belong to the file for which they were asked.
        var file = DBUtils._DBInstance().File;
        var fetch = HttpHelper.Post(Address(tables), IsAwaited ? null : UnhurriedTime, turn.Ended)
            .ContinueWith(request => new ChangeBatch(request.Result, updateKey, makeSql), TaskScheduler.Default);
        yield return Step.Of(fetch);
        var batch = fetch.Result;
        if (IsAwaited || batch.Reply.IsTimeOut) ServerWatch.Current.Note(batch.Reply);
        if (!batch.IsSuccess) osmer_log.error_log($"更新数据接口请求失败，错误为---{batch.Failure}");

        var write = batch.Count > 0
            ? file.RunBesideFrame(batch.Statements(), batch.Count, share => written = share)
            : Task.FromResult(batch.IsSuccess);
        turn.Writing = write;
        while (!write.IsCompleted)
        {
            Report(written * Share);
            yield return null;
        }

        Report(Share);
        ended(write is { IsCompletedSuccessfully: true, Result: true } ? file : null);
    }

    private string Address(string tables) =>
        $"{Api.BaseUrlJiePou}{NetInterface.GetLatestUpdateData}updateTime={NetInterface.Escape(GetCurrentDBTimeStamp() ?? "")}"
        + $"&dbVersion={NetInterface.Escape(GetAppDBVersion())}{tables}&lang={NetInterface.ApiLanguage}";

    private void Report(float percent)
    {
        if (!IsAwaited) return;
        var neighbours = ViewerContext.Current.Neighbours;
        neighbours.LoadingCover.SetProgressPanelState(neighbours.Ui.IsHorizontal, true, percent, LOAD_STATE.INIT, false);
    }

    private sealed class State
    {
        public DatabaseFile? UpToDate;
    }
}
