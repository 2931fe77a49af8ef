/*
 * Looks up rows of acu_jl_buwei by id, on a shared instance that GetInstance brings up to date
 * first. Both look-ups turn the numeric JlId into text and compare it with the caller's text, so
 * an id matches only in its plain decimal form.
 */
namespace Osmer.Core.Data;

/// <summary>The meridians and the regions of the body.</summary>
public sealed class OsmerAcuJlBuweiDefined() : RecordTable<OsmerAcuJlBuweiDefinition>("acu_jl_buwei")
{
    public static OsmerAcuJlBuweiDefined GetInstance() => Loaded<OsmerAcuJlBuweiDefined>();

    /// <summary>The lines whose ids stand in a comma-separated list, in the order of the table.</summary>
    public List<OsmerAcuJlBuweiDefinition> GetJlListByIds(string idList)
    {
        var ids = idList.Split(',');
        return All(line => ids.Contains(CellText.Of(line.JlId)));
    }

    [Offered]
    public OsmerAcuJlBuweiDefinition? GetJlListById(string jlId) => First(line => CellText.Of(line.JlId) == jlId);

    protected override OsmerAcuJlBuweiDefinition Record(DbRow row) => new()
    {
        JlId = row.Number("jl_id"),
        JlNo = row["jl_no"],
        type = row["type"],
        JlName = row["jl_name"],
        LabelA = row["label_a"],
        NounDesc = row["noun_desc"],
        Neibuxunxun = row["neibuxunxun"],
        Huangdineijing = row["huangdineijing"],
        Binghou = row["binghou"],
        Zhuzhi = row["zhuzhi"],
        Gejue = row["gejue"],
        FenBu = row["fenbu"],
        Yincangzhedang = row["yincangzhedang"],
        QiuList = row["qiu_list"],
        Jingbie = row["jingbie"],
        Jingjing = row["jingjing"],
        Luomai = row["luomai"],
        Pibu = row["pibu"],
        JiePou = row["jiepou"],
        LineModelList = row["line_model_list"],
        LineHightModelList = row["line_hight_model_list"],
    };

    /// <summary>
    /// A shallow copy is enough while the record holds only numbers and strings; a list member
    /// would stay shared.
    /// </summary>
    protected override OsmerAcuJlBuweiDefinition Own(OsmerAcuJlBuweiDefinition record) => record with { };
}
