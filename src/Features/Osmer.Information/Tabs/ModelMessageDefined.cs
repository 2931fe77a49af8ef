/*
 * Turns grouped database rows into the tabs of a structure or view. getMenuList and
 * getMenuWithType query the relations and pass the groups to MakeMenus, which makes at most one
 * tab of each. getContent chooses by type whether the whole group counts or its first row only,
 * and leaves the single-row types to GetContent. A null content means that there is nothing to
 * show, and its tab is dropped. No tabs are kept here between calls, so each call queries again
 * and returns new objects.
 */
using Osmer.Viewer.Relations;

namespace Osmer.Information;

/// <summary>Makes the tabs of the information panel out of what the content database relates to a structure or a view.</summary>
public sealed class ModelMessageDefined
{
    private readonly ResRelationDao RelationDao = new ResRelationDaoImpl();

    public static ModelMessageDefined GetInstance() => ViewerContext.Current.Shared<ModelMessageDefined>();

    /// <summary>All tabs, in their order.</summary>
    public List<ModelMenu> getMenuList(string modelName) => MakeMenus(RelationDao.QueryRelationBySmName(modelName), modelName);

    /// <summary>The first tab of a type, or nothing.</summary>
    public ModelMenu? getMenuWithType(string modelName, string type) =>
        MakeMenus(RelationDao.QueryRelationBySmName(modelName, type).Where(group => group.First().Text("type") == type), modelName).FirstOrDefault();

    /// <summary>What a group of rows opens, or nothing when it can't be shown.</summary>
    public Content? getContent(string modelMenuType, IGrouping<string, RowMap> iGrouping, string modelName) => modelMenuType switch
    {
        MenuType.animation => new AnimationContent { animationList = [.. iGrouping.Select(ReadAnimation)] },
        MenuType.videoList or MenuType.GN or MenuType.LS or MenuType.DL => new VideoListContent { vodeoList = [.. iGrouping.Select(ReadVideo)] },
        // An entry that no camera looks at can't be opened.
        MenuType.NBZ or MenuType.NJG or MenuType.NXT or MenuType.BZ or MenuType.JG or MenuType.XT =>
            ReadEntries(iGrouping.First(), entry => entry.camera_params.Length > 0) is { Count: > 0 } entries ? new BZJGXTContent { BZJGXTList = entries } : null,
        _ => GetContent(modelMenuType, iGrouping.First(), modelName),
    };

    /// <summary>What a single row opens; lists that are made of several rows stay empty.</summary>
    public Content? GetContent(string modelMenuType, RowMap iGrouping, string modelName) => modelMenuType switch
    {
        MenuType.text => new TextContent { text = iGrouping.Text("content") },
        MenuType.SSP when iGrouping["content"] is RowMap origin => ReadOrigin(origin),
        MenuType.gongxue or MenuType.zhipei => new XGSJContent
        {
            highModelName = modelName,
            title = iGrouping.Text("title"),
            // Rows of these types keep the camera where others have their icon.
            camera_params = iGrouping.PlainText("icon_url"),
            moedl_list = iGrouping.Text("content"),
        },
        MenuType.video => new SingleVideoContent
        {
            icon_url = iGrouping.Text("icon_url"),
            video_url = iGrouping.Text("content"),
            title = iGrouping.Text("title"),
        },
        MenuType.animation => new AnimationContent { animationList = [] },
        MenuType.videoList or MenuType.GN or MenuType.LS or MenuType.DL => new VideoListContent { vodeoList = [] },
        MenuType.NBZ or MenuType.NJG or MenuType.NXT => new BZJGXTContent { BZJGXTList = ReadEntries(iGrouping, _ => true) },
        MenuType.KQPM => new OralPouMianContent { oralList = [.. RowsIn(iGrouping).Select(ReadSection)] },
        _ => null,
    };

    /// <summary>
    /// Both public queries end here, so they agree on which tabs exist. For getMenuWithType this
    /// means that a first group without showable content is passed over and the next one of that
    /// type is returned.
    /// </summary>
    private List<ModelMenu> MakeMenus(IEnumerable<IGrouping<string, RowMap>> groups, string modelName)
    {
        List<ModelMenu> menus = [];
        // The order of the groups becomes the order of the tabs; nothing is sorted here.
        foreach (var group in groups)
        {
            // The first row speaks for its group: three videoList rows make one tab with three
            // videos, but its title, icons and ids come from the first. A group must hold at least
            // one row, or First throws.
            var first = group.First();
            var type = first.Text("type");
            // Content is null for an unknown type, for an SSP row without a nested row, and for
            // bone lists in which no entry has a camera. Empty sections of the mouth still give a
            // tab, as their content is an empty list.
            if (getContent(type, group, modelName) is not { } content) continue;
            menus.Add(new ModelMenu
            {
                rw_id = first.Text("rw_id"),
                type = type,
                content = content,
                res_fy_icon_url = first.Text("res_fy_icon_url"),
                select_icon_url = first.Text("select_icon_url"),
                res_fy_name = first.Text("res_fy_name"),
                res_fy_id = first.Text("res_fy_id"),
            });
        }
        osmer_log.osmer_write_log("resultList --");
        return menus;
    }

    /// <summary>
    /// Some types keep a nested list of rows in "content" where others have text. Anything that
    /// isn't such a list counts as empty, so callers need no null check.
    /// </summary>
    private static List<RowMap> RowsIn(RowMap row) => row["content"] as List<RowMap> ?? [];

    /// <summary>
    /// The two callers want different entries: getContent drops those without camera parameters,
    /// while GetContent keeps them all. The order of the rows is kept.
    /// </summary>
    private static List<BZJGXT> ReadEntries(RowMap row, Predicate<BZJGXT> isWanted) => RowsIn(row).ConvertAll(BZJGXT.Read).FindAll(isWanted);

    /// <summary>
    /// For animations "content" holds the number that AnimationMenuController later puts into its
    /// MotionRequest, and by which AnimationListEquality compares entries.
    /// </summary>
    private static Animation ReadAnimation(RowMap row) =>
        new() { am_icon_url = row.Text("icon_url"), am_name = row.Text("title"), am_no = row.Text("content") };

    /// <summary>
    /// Here the same "content" column holds the video's address.
    /// </summary>
    private static Video ReadVideo(RowMap row) =>
        new() { icon_url = row.Text("icon_url"), title = row.Text("title"), video_url = row.Text("content") };

    /// <summary>
    /// Reads one nested row, not the relation row around it. Oral.id is not filled and stays null.
    /// </summary>
    private static Oral ReadSection(RowMap row) => new()
    {
        sm_name = row.Text("sm_name"),
        model_name = row.Text("model_name"),
        model_type = row.Text("model_type"),
        camera_params = row.PlainText("camera_params"),
    };

    /// <summary>
    /// Expects the row nested in "content"; GetContent checks that there is one before it calls
    /// this.
    /// </summary>
    private static SSPContent ReadOrigin(RowMap row) => new()
    {
        mod_name = row.Text("mod_name"),
        ch_name = row.Text("ch_name"),
        en_name = row.Text("en_name"),
        load_model_list = row.Text("load_model_list"),
        start_model = row.Text("start_model"),
        qr = row.Text("qr"),
        qg = row.Text("qg"),
        qb = row.Text("qb"),
        stop_model = row.Text("stop_model"),
        zr = row.Text("zr"),
        zg = row.Text("zg"),
        zb = row.Text("zb"),
        start_desc = row.Text("start_desc"),
        stop_desc = row.Text("stop_desc"),
        camera_params = row.PlainText("camera_params"),
    };
}
