namespace Osmer.Core.Data;

/// <summary>The files that can be downloaded, by asset and platform.</summary>
public sealed class VevaFileDownLoadDefined() : DefinitionTable(FileDownload)
{
    public const string FileDownload = "veva_file_download";
    public const string PrimaryKey = "id";

    private List<VevaFileDownLoadDefinition> list = [];

    /// <summary>The table; its rows are read now or at the first look-up.</summary>
    public static VevaFileDownLoadDefined GetInstance(bool isInit) =>
        isInit ? Loaded<VevaFileDownLoadDefined>() : ViewerContext.Current.Shared<VevaFileDownLoadDefined>();

    [Offered]
    public VevaFileDownLoadDefinition? GetDefByRefNameAndPlat(string refName, string plat)
    {
        Initialize();
        return list.Find(file => file.RefName == refName && file.Platform == plat);
    }

    /// <summary>Writes a file's record over the row with this id; the local folder is forgotten.</summary>
    [Offered]
    public void Update(int id, VevaFileDownLoadDefinition definition) =>
        Write($"update veva_file_download set {Sql.Set(WithoutFolder(definition))} where id = {id}");

    /// <summary>Adds a row without an id and without a local folder.</summary>
    [Offered]
    public void Insert(VevaFileDownLoadDefinition definition)
    {
        var values = WithoutFolder(definition).ToList();
        Write($"insert into veva_file_download ({Sql.Names(values.Select(pair => pair.Column))}) values {values.Select(pair => pair.Value)}");
    }

    /// <summary>The statement that applies a change row of the server to the table, or none.</summary>
    public SqlStatement? GetSqlByUpdateData(IncrementalDataDefinition change)
    {
        if (change.Data is null) return null;
        var file = new VevaFileDownLoadDefinition(change.Data);
        var oldId = change.Old is null ? 0 : new VevaFileDownLoadDefinition(change.Old).Id;
        return ChangeRowSql.For(change.Type, FileDownload, PrimaryKey, $"{(oldId == 0 ? file.Id : oldId)}", $"{file.Id}",
            [("id", $"{file.Id}"), .. Values(file, file.LocalDic)], nameof(VevaFileDownLoadDefinition));
    }

    protected override void Read(DbRows rows) => list = [.. rows.Select(row => new VevaFileDownLoadDefinition
    {
        Id = row.Number("id"),
        RefName = row["ref_name"],
        FileName = row["file_name"],
        FileType = row["file_type"],
        DownUrl = row["down_url"],
        Platform = row["platform"],
        LocalDic = row["local_dic"],
        FileSize = row["file_size"],
        VersionNo = row["version_no"],
        UpdateTime = row["update_time"],
        DbVersions = row["db_versions"],
    })];

    private static void Write(SqlStatement statement)
    {
        osmer_log.osmer_write_log($"---{statement}");
        DBUtils._DBInstance().ExecuteQuery(statement);
    }

    private static IEnumerable<(string Column, string? Value)> WithoutFolder(VevaFileDownLoadDefinition file) => Values(file, "");

    private static IEnumerable<(string Column, string? Value)> Values(VevaFileDownLoadDefinition file, string folder) =>
    [
        ("ref_name", file.RefName),
        ("file_name", file.FileName),
        ("file_type", file.FileType),
        ("down_url", file.DownUrl),
        ("platform", file.Platform),
        ("local_dic", folder),
        ("file_size", file.FileSize),
        ("version_no", file.VersionNo),
        ("update_time", file.UpdateTime),
        ("db_versions", file.DbVersions),
    ];
}
