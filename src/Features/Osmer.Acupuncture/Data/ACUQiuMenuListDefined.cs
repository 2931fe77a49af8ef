/*
 * Reads acupoints and their groups from the content database, where the whole-body code takes the
 * rows of acu_submodel directly and any other code goes through the join with acu_noun_submodel.
 */
namespace Osmer.Acupuncture;

/// <summary>The queries of the list of acupoints.</summary>
public sealed class ACUQiuMenuListDefined
{
    internal const string WholeBody = "ACUBW001";

    public static ACUQiuMenuListDefined Instance { get; } = new();

    private static DBUtils Database => DBUtils._DBInstance();

    public List<acu_submodel> GetAcuSubmodelBygroup_no(string BwName) =>
        BwName == WholeBody ? Read($"select qiu, mingpai, acu_name from acu_submodel") : GetAcuSubmodelByJL(BwName);

    /// <summary>
    /// Points without a name are left out here, and the order is that of the joining table's id.
    /// </summary>
    public List<acu_submodel> GetAcuSubmodelByJL(string jlNo) => Read($"""
        select a.qiu, a.mingpai, b.acu_name from acu_noun_submodel a join acu_submodel b on a.qiu = b.qiu
        where a.no = {jlNo} and b.name is not null order by a.id
        """);

    public acu_group? GetGroupName(string jlNo) => Database.GetDataByProperty<acu_group>($"select * from acu_group where group_no = {jlNo}").FirstOrDefault();

    /// <summary>
    /// Rows are read by column name, so a query given to this must select qiu, mingpai and
    /// acu_name.
    /// </summary>
    private static List<acu_submodel> Read(SqlStatement query) =>
        [.. Database.ExecuteQuery(query).Select(row => new acu_submodel(row["qiu"], row["mingpai"], row["acu_name"]))];

    /// <summary>An acupoint's sphere, plate and name.</summary>
    public sealed record acu_submodel(string qiu, string mingpai, string acu_name);
}
