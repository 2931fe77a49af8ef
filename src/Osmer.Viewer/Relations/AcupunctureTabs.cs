/*
 * Reads the acupuncture tables and turns what they hold into rows, one for each piece of content,
 * which Group then gathers into tabs. The query methods extend ResRelationDao, and the private
 * readers below them collect the rows for an acupoint or a structure with helpers of
 * ResRelationDaoImpl. Rows are added in the order in which they are read. Optional texts are added
 * only where their column holds something, while a section's region without a description gets the
 * NoDescription text instead.
 */
using static Osmer.Viewer.Relations.ResRelationDaoImpl;

namespace Osmer.Viewer.Relations;

/// <summary>The buttons of the acupuncture bar for an acupoint, a structure, a meridian or a section, grouped by their titles.</summary>
public static class AcupunctureTabs
{
    /// <summary>
    /// These three, like the numbers in MeridianTexts, are passed on as the classification of a
    /// row, whereas the numbers from 2900 on are keys of translated texts.
    /// </summary>
    private const string InnerCourseId = "193";
    private const string ZonesId = "206";
    private const string ZonePointsId = "207";
    private const int NoDescriptionText = 2900;
    private const int ZonesText = 2901;
    private const int ZonePointsText = 2902;

    /// <summary>The texts of an acupoint that make its introduction: column, label, and the title that a tab of their own would have.</summary>
    private static readonly (string Column, int Label, string Title)[] PointTexts =
        [("guijing", 70, "归经"), ("dingwei", 71, "定位"), ("zhuzhi", 72, "主治"), ("caozuo", 73, "操作"), ("texing", 74, "特性")];

    /// <summary>
    /// Pairs a column of acu_jl_buwei with the classification of its tab. The order here is the
    /// order in which QueryRelationByJLNo adds the rows.
    /// </summary>
    private static readonly (string Column, string Classification)[] MeridianTexts =
    [
        ("huangdineijing", "194"), ("binghou", "195"), ("zhuzhi", "196"), ("gejue", "197"), ("fenbu", "198"),
        ("yundonggongneng", "200"), ("zishigongneng", "201"), ("linchuangwenti", "202"),
    ];

    /// <summary>
    /// Looked up at each use and not kept, because the language can differ from one call to the
    /// next.
    /// </summary>
    internal static string NoDescription => MultiLanguageSystem.Instance.GetTxtContent(NoDescriptionText);

    private static DBUtils Database => DBUtils._DBInstance();

    extension(ResRelationDao dao)
    {
        /// <summary>The type is "acu" for an acupoint and "model" for a structure; other keys have only their related contents.</summary>
        public IReadOnlyList<IGrouping<string, RowMap>> QueryRelationBySmName(string smName, string type, bool notPonit) => Group(type switch
        {
            "acu" => ReadPoint(smName),
            "model" => ReadStructure(smName),
            _ => ReadRelatedBut(smName, [TabTitles.Introduction]),
        });

        public IReadOnlyList<IGrouping<string, RowMap>> QueryRelationByJLNo(string nounNo)
        {
            List<RowMap> result = [];
            // An unknown meridian gives no tabs at all; of several matching rows only the first
            // counts.
            if (Database.ExecuteQuery($"select * from acu_jl_buwei where jl_no = {nounNo}") is not [var meridian, ..]) return [];
            if (!string.IsNullOrWhiteSpace(meridian["noun_desc"])) AddText(result, IntroductionId, StringUtils.ToStr(meridian["noun_desc"]));
            if (!string.IsNullOrWhiteSpace(meridian["neibuxunxun"])) AddBuilt(result, InnerCourseId, IntroductionRow, MenuType.xunhuan, "");
            // Columns with an empty text are skipped. The texts of gejue and fenbu go in just as
            // they are stored, while the others pass through StringUtils.ToStr first.
            foreach (var (column, classification) in MeridianTexts.Where(text => meridian[text.Column].Length > 0))
                AddText(result, classification, column is "gejue" or "fenbu" ? meridian[column] : StringUtils.ToStr(meridian[column]));
            return Group(result);
        }

        /// <summary>The text of one coloured region of a section.</summary>
        public IReadOnlyList<IGrouping<string, RowMap>> getPouMianMenuList(string? rgbKey)
        {
            // Without a key there are no tabs, but a key that finds no row, or a row with an empty
            // description, still gives one tab with the NoDescription text. If several rows share
            // the key, the last one decides.
            if (StringUtils.isNull(rgbKey)) return [];
            var rows = Database.ExecuteQuery($"select description from acu_fault_rgb where rgb_key = {rgbKey}");
            return dao.QueryInfoMenu("", rows is [.., var last] && last["description"].Length > 0 ? last["description"] : NoDescription);
        }

        /// <summary>One tab with the given text.</summary>
        public IReadOnlyList<IGrouping<string, RowMap>> QueryInfoMenu(string toString, string info)
        {
            List<RowMap> result = [];
            AddText(result, IntroductionId, info);
            return Group(result);
        }

        /// <summary>The coloured regions of a section.</summary>
        public List<RowMap> getFaultRGBList(string pouMianNo) =>
            [.. Database.ExecuteQuery($"select * from acu_fault_rgb where no = {pouMianNo} order by fy_name").Select(row => new RowMap(row, ["no", "rgb_key", "name"]))];

        /// <summary>The name of a bone-proportional measure; empty for an unknown one.</summary>
        public string getGDBZChName(string modelName) => First($"select videoChName as found from acu_bzgd where modelName = {modelName}");

        public string getJinLuoName(string acuMessage) => First($"select jl_name as found from acu_jl_buwei where jl_no = {acuMessage}");
    }

    /// <summary>
    /// Adds a plain text as a row of the introduction kind; callers check beforehand whether the
    /// text is worth a tab.
    /// </summary>
    internal static void AddText(List<RowMap> result, string classification, string text) => AddBuilt(result, classification, IntroductionRow, MenuType.text, text);

    /// <summary>
    /// Collects an acupoint's rows: its introduction, related contents, section, and the ear zones
    /// and points linked to it. The name may match several rows of acu_submodel; each with any text
    /// gives its own introduction, but only the first section number found is used.
    /// </summary>
    private static List<RowMap> ReadPoint(string name)
    {
        List<RowMap> result = [];
        var points = Database.ExecuteQuery($"select * from acu_submodel where zhen = {name}");
        foreach (var text in points.Select(Introduce).Where(text => text.Length > 0)) AddText(result, IntroductionId, text);
        // The introduction already holds these texts, so related contents with the same titles are
        // left out; otherwise they would appear twice.
        result.AddRange(ReadRelatedBut(name, [.. PointTexts.Select(text => text.Title)]));
        if (points.Select(point => point["poumian_no"]).FirstOrDefault(number => number.Length > 0) is { } section)
            AddBuilt(result, SectionsId, BuiltRow, MenuType.PouMian, section);
        // The relation table is read in both directions: first with the name as a point, to find
        // its zones, then with the name as a zone, to find its points. A name that has no match in
        // one direction gets no row for it.
        AddEarRow(result, ZonesId, ZonesText, QueryErXueRelationByErXueName(name));
        AddEarRow(result, ZonePointsId, ZonePointsText, QueryErXueRelationByErXueQuYuName(name));
        return result;
    }

    private static List<RowMap> ReadStructure(string name)
    {
        // ReadIntroductions supplies the introduction here, so the related rows leave out that
        // title.
        List<RowMap> result = [.. ReadIntroductions(name), .. ReadRelatedBut(name, [TabTitles.Introduction])];
        // The type of the tab is that of the landmarks, behind an "N".
        foreach (var row in result.Where(row => row.PlainText("type") is MenuType.NBZ or MenuType.NJG or MenuType.NXT))
            row["content"] = new ResBzjgDaoImpl().QueryBzjgBySmNameAndType(name, row.PlainText("type")[1..]);
        // Only the first origin found gets a row, and a structure without one gets none.
        if (new ResRgbDaoImpl().QueryRgbByModName(name) is [var origin, ..]) AddBuilt(result, OriginId, BuiltRow, MenuType.SSP, origin);
        return result;
    }

    /// <summary>
    /// Drops rows without a title, and those whose title is in the list. Titles are turned into
    /// Chinese before they are compared, so the list must hold Chinese ones whatever language is
    /// shown.
    /// </summary>
    private static List<RowMap> ReadRelatedBut(string name, string[] titles) =>
        ReadRelatedRows(name).FindAll(row => row.PlainText("res_fy_name") is { Length: > 0 } title && !titles.Contains(TabTitles.InChinese(title)));

    /// <summary>
    /// Puts the filled texts in the order of PointTexts, each with its label and a line break. A
    /// point with only dingwei and zhuzhi gives two lines, labelled with texts 71 and 72; one with
    /// none gives an empty string, which ReadPoint skips.
    /// </summary>
    private static string Introduce(DbRow point) =>
        string.Concat(PointTexts.Where(text => !StringUtils.isNull(point[text.Column])).Select(text => Labelled(text.Label, point[text.Column]) + "\n"));

    /// <summary>
    /// English needs a space between label and text; the other languages join them directly.
    /// </summary>
    private static string Labelled(int label, string text) =>
        MultiLanguageSystem.Instance.GetTxtContent(label) + (MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN ? " " : "") + text;

    /// <summary>
    /// The names are tested before the label is put in front, as a labelled text would never be
    /// blank.
    /// </summary>
    private static void AddEarRow(List<RowMap> result, string classification, int label, string names)
    {
        if (!string.IsNullOrWhiteSpace(names)) AddBuilt(result, classification, LandmarkRow, MenuType.text, Labelled(label, names));
    }

    /// <summary>
    /// The names of all matching zones come back joined in one value. An aggregate without grouping
    /// returns a row even when nothing matches, so the caller has to test the value and not whether
    /// there is a row.
    /// </summary>
    private static string QueryErXueRelationByErXueName(string erXueName) => First($"""
        select group_concat(zone.acu_name) as found from acu_erxue_relation relation
        join acu_submodel zone on zone.qiu = relation.quyu_name where relation.acu_name = {erXueName}
        """);

    private static string QueryErXueRelationByErXueQuYuName(string quyuName) => First($"""
        select group_concat(point.acu_name) as found from acu_erxue_relation relation
        join acu_submodel point on point.qiu = relation.acu_name where relation.quyu_name = {quyuName}
        """);

    /// <summary>
    /// Reads one value, which the query must name "found"; without a row the result is an empty
    /// string.
    /// </summary>
    private static string First(SqlStatement query) => Database.ExecuteQuery(query) is [var row, ..] ? row["found"] : "";
}
