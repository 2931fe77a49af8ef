/*
 * Looks up landmarks, muscles and materials by bone name, colour code or type and maps the rows to
 * objects. Each query but QueryBzjgBySmNameAndType goes through Ask, which logs the statement and
 * runs it on the shared DBUtils instance. Values are mostly read with Plain, so a database null
 * arrives as an empty text.
 */
namespace Osmer.Core.Data;

/// <summary>Reads the landmarks of bones from the content database.</summary>
public sealed class ResBzjgDaoImpl : ResBzjgDao
{
    /// <summary>
    /// The key in the RowMap is mode_no but the column is model_no, so it is filled apart from
    /// Columns.
    /// </summary>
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

    /// <summary>
    /// A given pzk wins, and smName and rgb are then ignored. Without it both must be present, or
    /// the result is null rather than an empty list; the rows are chosen by rgb and splitType.
    /// </summary>
    public List<VevaBzjg>? queryVevaBzjg(string? pzk, string? smName, string? rgb, string splitType) =>
        !StringUtils.isNull(pzk) ? queryVevaBzjgsByPzk(pzk, splitType)
        : StringUtils.isNull(smName) || StringUtils.isNull(rgb) ? null
        : [.. Ask("sql------", $"select * from veva_bzjg where rgb = {rgb} and type = {splitType}").Select(VevaBzjg.Read)];

    /// <summary>
    /// The inner select turns pzk into its colour codes, and the outer one takes the rows with
    /// those codes, so rows with another pengzhuangkuang come too. The type limits only the outer
    /// select.
    /// </summary>
    public List<VevaBzjg>? queryVevaBzjgsByPzk(string? pzk, string splitType) => StringUtils.isNull(pzk) ? null :
    [
        .. Ask("sql------", $"select * from veva_bzjg where rgb in (select rgb from veva_bzjg where pengzhuangkuang = {pzk}) and type = {splitType}").Select(VevaBzjg.Read),
    ];

    public List<ModelMatRelation> GetRelationsByType(string type) =>
    [
        .. Ask("", $"select a.sm_name, b.normal_mat, b.higtlight_mat, b.translucent_mat from veva_model_part a join part_mat b on a.part_name = b.part_name where b.type = {type}")
            .Select(row => new ModelMatRelation(row.Plain("sm_name"), row.Plain("normal_mat"), row.Plain("higtlight_mat"), row.Plain("translucent_mat"))),
    ];

    /// <summary>
    /// The left join keeps a box that has no muscle; its muscle texts are then empty. When nothing
    /// matches, the caller gets a blank VevaRgb, not null.
    /// </summary>
    public VevaRgb queryVevaRgb(string pzkOrRgb, string splitType) => Ask("", $"""
        select a.*, b.* from veva_rgb_split_img a left join veva_rgb b on a.rgb = b.qrgb or a.rgb = b.zrgb
        where (a.pengzhuangkuang = {pzkOrRgb} or b.qrgb = {pzkOrRgb} or b.zrgb = {pzkOrRgb}) and a.split_type = {splitType} limit 1
        """).Select(row => VevaRgb.Read(row, isInsertion: pzkOrRgb.StartsWith("H_", StringComparison.Ordinal))).FirstOrDefault() ?? new VevaRgb();

    public string querypzkBySmName(string smName, string type, bool isMuilt)
    {
        var names = isMuilt ? smName.Split(',') : [smName];
        // Without a match group_concat still gives one row, holding null, which Plain turns into
        // an empty text.
        return Ask("", $"select group_concat(pengzhuangkuang) as str from veva_bzjg where type = {type} and sm_name in {names}")
            .Select(row => row.Plain("str"))
            .FirstOrDefault() ?? "";
    }

    /// <summary>
    /// The condition on split_type also drops names without a box, despite the left join.
    /// </summary>
    public List<ModelRelationMat> queryReplaceModelMatList(IEnumerable<string> smNames, string type) =>
    [
        .. Ask("sql:", $"""
            select a.sm_name, b.material_name from (select distinct pengzhuangkuang, sm_name from veva_bzjg where sm_name in {smNames}) a
            left join veva_rgb_split_img b on a.pengzhuangkuang = b.pengzhuangkuang where b.split_type = {type}
            """).Select(row => new ModelRelationMat(row.Plain("sm_name"), row.Plain("material_name"))),
    ];

    public List<ModelRelationMat> queryReplaceModelMatsBysmNames(IEnumerable<string> smNames, string type) =>
    [
        .. Ask("queryReplaceModelMatsBysmNames sql:", $"select distinct sm_name, high_r from veva_bzjg where sm_name in {smNames} and type = {type}")
            .Select(row => new ModelRelationMat(row.Plain("sm_name"), row.Plain("high_r"))),
    ];

    private static DbRows Ask(string heading, SqlStatement statement)
    {
        // The text holds placeholders; the bound values are kept apart in statement.Values and are
        // not logged.
        osmer_log.osmer_write_log(heading + statement.Text);
        return DBUtils._DBInstance().ExecuteQuery(statement);
    }
}
