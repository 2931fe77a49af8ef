namespace Osmer.Core.Data;

/// <summary>The time of the newest change that was applied, for each update key.</summary>
public sealed class VevaTabVersionDefined() : DefinitionTable(TabVersion)
{
    public const string TabVersion = "veva_tab_version";

    private List<VevaTabVersionDefinition> list = [];

    public static VevaTabVersionDefined GetInstance() => Loaded<VevaTabVersionDefined>();

    public string? GetLatestUpdateTime(string tabName)
    {
        Initialize();
        return list.Find(row => row.TabName == tabName)?.UpdateTime;
    }

    /// <summary>Stores the time; a key without a row gets one.</summary>
    public void Update(string tabName, string updateTime) => DBUtils._DBInstance().File.RunTogether(TimeStatements(tabName, updateTime));

    /// <summary>The statements that store a time, to run together with the changes that it stands for.</summary>
    internal static IEnumerable<SqlStatement> TimeStatements(string tabName, string updateTime)
    {
        yield return Sql.Statement($"update veva_tab_version set update_time = {updateTime} where tab_name = {tabName}");
        yield return Sql.Statement($"""
            insert into veva_tab_version (id, tab_name, version, remark, update_time)
            select (select coalesce(max(id), 0) + 1 from veva_tab_version), {tabName}, 0, '', {updateTime}
            where not exists (select 1 from veva_tab_version where tab_name = {tabName})
            """);
    }

    protected override void Read(DbRows rows) => list =
        [.. rows.Select(row => new VevaTabVersionDefinition(
            row.Number("id"), row["tab_name"], row.Number("version"), row["remark"], row["update_time"]))];
}
