/*
 * Builds menus from the parallel lists in a view's row. GetRightMenusByNoun splits them and pairs
 * their entries by position, Menu adds the name and icon from this table, and Layer fetches each
 * layer from OsmerRightMenuDataDefined.
 */
namespace Osmer.Core.Data;

/// <summary>Builds the menus of a view, anew for each request.</summary>
public sealed class OsmerRightMenuDefined() : RecordTable<RightMenuInfoDefinition>("veva_right_menu")
{
    public static OsmerRightMenuDefined GetInstance() => Loaded<OsmerRightMenuDefined>();

    public RightMenuInfoDefinition? GetMenuInfo(int rmId) => First(menu => menu.RmId == rmId);

    public RightMenuInfoDefinition? GetMenuInfo(string rmName) => First(menu => menu.RmName == rmName);

    /// <summary>The menus of the view that a number stands for; nothing when there is no such view.</summary>
    public List<OsmerRightMenuDefinition>? GetRightMenusByNounNo(string noun) => GetRightMenusByNoun(OsmerAnimNounDefined.GetInstance().GetAnimNoun(noun));

    public List<OsmerRightMenuDefinition>? GetRightMenusByNoun(veva_noun? noun)
    {
        // Null means no view; a view without menus gives an empty list.
        if (string.IsNullOrWhiteSpace(noun?.nounNo)) return null;
        List<OsmerRightMenuDefinition> menus = [];
        if (string.IsNullOrWhiteSpace(noun.rm_list)) return menus;
        // With rm_list "4,7", rm_layerlist_list "1,2,3:1,2" and layer_list "2,1", menu 4 has three
        // layers and starts at 2, menu 7 has two and starts at 1.
        var (ids, groups, starts) = (noun.rm_list.Split(','), noun.rm_layerlist_list.Split(':'), noun.layer_list.Split(','));
        for (var i = 0; i < ids.Length; i++)
        {
            // A bad id is skipped, yet the index moves on, so later menus keep their own layers.
            if (CellText.Whole(ids[i]) is not { } id) EngineLog.Error($"\"{ids[i]}\" in rm_list of the view {noun.nounNo} is no number of a menu.");
            else if (i < groups.Length && i < starts.Length) menus.Add(Menu(id, CellText.Entries(groups[i]), starts[i]));
            else menus.Add(Menu(id, [], ""));
        }
        return menus;
    }

    protected override RightMenuInfoDefinition Record(DbRow row) => new(row.Number("rm_id"), row["rm_name"], row["normal_img"]);

    protected override RightMenuInfoDefinition Own(RightMenuInfoDefinition record) => record;

    /// <summary>
    /// A layer without a row still gets an entry, which keeps the list in step with LayerStrList
    /// and the level.
    /// </summary>
    private static OsmerRightMenuDataDefinition Layer(int id, string number) =>
        OsmerRightMenuDataDefined.GetInstance().GetMenuDatasByRmIdAndLayerNos(id, [number]).FirstOrDefault()
        ?? new() { RmId = id, LayerNo = number.ToInt32() };

    private OsmerRightMenuDefinition Menu(int id, List<string> layers, string start)
    {
        var info = GetMenuInfo(id);
        // The level is a position counted from 1, not a layer number: start "5" in "3,5,8" gives
        // 2, and a start that isn't listed gives 0.
        var level = layers.IndexOf(start) + 1;
        return new()
        {
            TotalLayer = layers.Count,
            NowLayerNo = level,
            InitLayerNo = level,
            RmId = id,
            RmName = info?.RmName ?? "",
            IconUrl = info?.NormalImgUrl ?? "",
            LayerStrList = layers,
            OsmerRightMenuDataDefinitions = layers.ConvertAll(number => Layer(id, number)),
        };
    }
}
