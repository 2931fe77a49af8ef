namespace Osmer.Core.Data;

/// <summary>Asks the database for an acupoint by the name of its sphere.</summary>
public static class OsmerAcuSubmodelDefined
{
    /// <summary>Of several rows the last one counts.</summary>
    public static OsmerAcuSubmodelDefinition? GetSubModelByQiu(string qiuName) =>
        RowsOf(qiuName) is [.., var row] ? RowType<OsmerAcuSubmodelDefinition>.Properties.ReadLeniently(row) with { id = null } : null;

    /// <summary>Where the point lies, in words; empty for an unknown point.</summary>
    public static string QueryDingweiBySmName(string smName) => RowsOf(smName) is [var row, ..] ? row["dingwei"] : "";

    private static DbRows RowsOf(string qiu) => DBUtils._DBInstance().ExecuteQuery($"select * from acu_submodel where qiu = {qiu}");
}
