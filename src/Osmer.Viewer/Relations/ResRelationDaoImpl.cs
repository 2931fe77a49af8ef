/*
 * Gathers the tabs of a structure from several tables and the packaged videos into one flat list,
 * then groups it by title. The order in which rows are added is the order of the tabs, since
 * grouping keeps the place where a title first appears. Rows of res_web come with their
 * classification joined on; the other tabs are made by AddBuilt, which takes title and icons from
 * ClassificationTable. NerveTabs uses the same helpers, so changes to them reach its tabs too.
 */
namespace Osmer.Viewer.Relations;

/// <summary>Reads the rows of the tabs from the content database and puts them into their order.</summary>
public sealed partial class ResRelationDaoImpl : ResRelationDao
{
    /// <summary>
    /// Numbers of classifications, held as text because they are compared with res_fy_id and used
    /// as keys of ClassificationTable.Entries.
    /// </summary>
    internal const string IntroductionId = "190";
    private const string StructuresId = "173";
    private const string LandmarksId = "174";
    private const string FormPartsId = "185";
    private const string AnimationsId = "176";
    internal const string OriginId = "177";
    private const string BloodSupplyId = "178";
    private const string NerveSupplyId = "179";
    internal const string SectionsId = "199";

    /// <summary>
    /// Values for rw_id in tabs that AddBuilt makes, which have no row in res_web to take one from.
    /// </summary>
    internal const string IntroductionRow = "15";
    internal const string LandmarkRow = "10449";
    internal const string BuiltRow = "-1";

    /// <summary>The columns of a tab's row; those of the classification come from its own table.</summary>
    private static readonly string[] Columns =
        ["rw_id", "title", "content", "icon_url", "res_fy_id", "type", "res_fy_name", "res_fy_icon_url", "select_icon_url", "sort"];

    public ResBzjgDao ResBzjgDao { get; } = new ResBzjgDaoImpl();

    public ResRgbDao RgbDao { get; } = new ResRgbDaoImpl();

    private static DBUtils Database => DBUtils._DBInstance();

    public IReadOnlyList<IGrouping<string, RowMap>> QueryRelationBySmName(string smName)
    {
        var introductions = ReadIntroductions(smName);
        // Introductions have to be read first, because their presence decides which other rows are
        // kept and how they are ordered.
        var rows = ReadRows(smName, hasIntroduction: introductions.Count > 0);

        List<RowMap> result = [.. introductions];
        // The landmark table knows the kinds as JG, BZ and XT, while the tabs carry the types NJG,
        // NBZ and NXT; hence both are passed.
        AddLandmarks(result, smName, MenuType.JG, MenuType.NJG);
        AddLandmarks(result, smName, MenuType.BZ, MenuType.NBZ);
        AddLandmarks(result, smName, MenuType.XT, MenuType.NXT);
        QueryVevaContent(smName, MenuType.GN, result);
        result.AddRange(Of(AnimationsId));
        // Only the first origin row is used, and the whole row becomes the content of the tab.
        if (RgbDao.QueryRgbByModName(smName) is [var origin, ..]) AddBuilt(result, OriginId, BuiltRow, MenuType.SSP, origin);
        result.AddRange(Of(BloodSupplyId));
        result.AddRange(Of(NerveSupplyId));
        // Takes what has no fixed place above. Without the first condition animations, blood and
        // nerve supply would be listed twice; rows with a landmark type are left out because
        // AddLandmarks builds those tabs from their own table.
        result.AddRange(rows.Where(row =>
            row.PlainText("res_fy_id") is not (AnimationsId or BloodSupplyId or NerveSupplyId)
            && row.PlainText("type") is not (MenuType.NBZ or MenuType.NJG or MenuType.NXT)));
        if (queryKqpmContent(smName) is { Count: > 0 } sections) AddBuilt(result, SectionsId, BuiltRow, MenuType.KQPM, sections);
        QueryVevaContent(smName, MenuType.LS, result);
        QueryVevaContent(smName, MenuType.DL, result);
        return Group(result);

        IEnumerable<RowMap> Of(string classification) => rows.Where(row => row.PlainText("res_fy_id") == classification);
    }

    public IReadOnlyList<IGrouping<string, RowMap>> QueryRelationBySmName(string smName, string type)
    {
        // Starts from the unfiltered related rows, so introductions, videos and the rules of
        // ReadRows play no part here. For a landmark kind the built tab keeps the type that was
        // asked for, such as BZ, and not NBZ.
        var result = ReadRelatedRows(smName).FindAll(row => row.PlainText("type") == type);
        if (type is MenuType.BZ or MenuType.JG or MenuType.XT) AddLandmarks(result, smName, type, type);
        return Group(result);
    }

    /// <summary>What the tab is called that lists a kind of landmark: "BZ", "JG" or "XT".</summary>
    public static string TitleOfLandmarks(string type) => ClassificationTable.Entries.GetValueOrDefault(LandmarkTab(type))?.PlainText("res_fy_name") ?? "";

    public List<RowMap> queryKqpmContent(string smName) =>
    [
        .. Database.ExecuteQuery($"select * from res_oral_poumian where sm_name = {smName}")
            .Select(row => new RowMap(row, ["sm_name", "model_name", "model_type", "camera_params"])),
    ];

    /// <summary>The numbers of the contents that belong to a structure or view.</summary>
    private static string[] ReadRelatedIds(string smName) =>
        Database.ExecuteQuery($"select rw_ids from res_relation where sm_name = {smName}") is { Count: > 0 } relations
            ? relations[^1]["rw_ids"].Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            : [];

    /// <summary>The contents that belong to a structure or view, with the titles and icons of their classification.</summary>
    internal static List<RowMap> ReadRelatedRows(string smName)
    {
        // If the structure has several relation rows, the last one counts. Blanks and empty items
        // are dropped: "12, ,15," gives 12 and 15.
        var ids = ReadRelatedIds(smName);
        if (ids.Length == 0) return [];
        // The inner join drops contents whose classification has no row in res_classify.
        return
        [
            .. Database.ExecuteQuery($"""
                select web.*, class.res_fy_name, class.res_fy_icon_url, class.select_icon_url, class.sort
                from res_web web join res_classify class on class.res_fy_id = web.res_fy_id
                where web.rw_id in {ids} order by web.rw_id
                """).Select(row => new RowMap(row, Columns)),
        ];
    }

    /// <summary>
    /// With an introduction the rows keep the query's order by rw_id. Without one they are sorted
    /// by the classification's sort number, where text that is no number counts as 0: "2", "" and
    /// "1" come out as "", "1", "2". Equal numbers keep their order.
    /// </summary>
    private static List<RowMap> ReadRows(string smName, bool hasIntroduction)
    {
        var rows = ReadRelatedRows(smName).FindAll(row => row.PlainText("type") is not ("" or MenuType.html));
        // A structure with an introduction of its own leaves out other texts of that name.
        return hasIntroduction
            ? rows.FindAll(row => TabTitles.InChinese(row.PlainText("res_fy_name")) is not ("" or TabTitles.Introduction))
            : [.. rows.OrderBy(row => int.TryParse(row.PlainText("sort"), out var place) ? place : 0)];
    }

    internal static List<RowMap> ReadIntroductions(string smName)
    {
        List<RowMap> introductions = [];
        // Each matching row gives an introduction, even if its description is empty, and that is
        // enough for ReadRows to leave out other introductions.
        foreach (var row in Database.ExecuteQuery($"select sm_description from veva_submodel where sm_name = {smName}"))
            AddBuilt(introductions, IntroductionId, IntroductionRow, MenuType.text, row["sm_description"]);
        return introductions;
    }

    /// <summary>
    /// Titles A, B, A give two groups, A with two rows and then B with one. Classifications that
    /// share a title therefore share a tab.
    /// </summary>
    internal static IReadOnlyList<IGrouping<string, RowMap>> Group(List<RowMap> rows) => [.. rows.GroupBy(row => row.PlainText("res_fy_name"))];

    /// <summary>Adds a tab that is no row of the database; title and icons are those of its classification.</summary>
    internal static void AddBuilt(List<RowMap> result, string classification, string id, string type, object content, string title = "", string icon = "")
    {
        // A missing classification costs only this tab; the error is logged and the caller goes on
        // with the others.
        if (!ClassificationTable.Entries.TryGetValue(classification, out var look))
        {
            EngineLog.Error($"res_classify has no row {classification}: a tab of type {type} is left out.");
            return;
        }
        // The content is text for introductions and videos, but a row or a list of rows for
        // origins, landmarks and sections, so readers have to go by the type.
        result.Add(new RowMap
        {
            ["rw_id"] = id,
            ["icon_url"] = icon,
            ["type"] = type,
            ["title"] = title,
            ["content"] = content,
            ["res_fy_icon_url"] = look["res_fy_icon_url"],
            ["select_icon_url"] = look["select_icon_url"],
            ["res_fy_name"] = look["res_fy_name"],
            ["res_fy_id"] = classification,
        });
    }

    /// <summary>
    /// Any type other than JG and BZ counts as a form part.
    /// </summary>
    private static string LandmarkTab(string type) => type switch { MenuType.JG => StructuresId, MenuType.BZ => LandmarksId, _ => FormPartsId };

    private void AddLandmarks(List<RowMap> result, string smName, string type, string menuType)
    {
        if (ResBzjgDao.QueryBzjgBySmNameAndType(smName, type) is not { Count: > 0 } landmarks) return;
        AddBuilt(result, LandmarkTab(type), LandmarkRow, menuType, landmarks);
    }
}
