namespace Osmer.Core.Data;

/// <summary>Reads the landmarks of bones from the content database.</summary>
public sealed class ResBzjgDaoImpl : ResBzjgDao
{
    private const string ModelNumber = "mode_no";

    private static readonly string[] Columns =
    [
        "id", "sm_name", "sm_ch_name", "sm_en_name", "r", "g", "b", "description", "camera_params",
        "high_r", "high_g", "high_b", "type", "res_fy_id", "img_url",
    ];

    public List<RowMap> QueryBzjgBySmNameAndType(string smName, string type) =>
    [
        .. DBUtils._DBInstance()
            .ExecuteQuery($"select * from veva_bzjg where sm_name in {PartGroups.MembersWith(smName)} and type = {type}")
            .Select(row => new RowMap(row, Columns) { [ModelNumber] = row["model_no"] }),
    ];
}
