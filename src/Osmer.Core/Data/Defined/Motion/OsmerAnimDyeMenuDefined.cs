namespace Osmer.Core.Data;

/// <summary>The roles in which the muscles of an animation are dyed.</summary>
public sealed class OsmerAnimDyeMenuDefined() : RecordTable<OsmerAnimDyeMenuDefinition>("osmer_anim_dye_menu")
{
    public static OsmerAnimDyeMenuDefined GetInstance() => Loaded<OsmerAnimDyeMenuDefined>();

    /// <summary>The menu of each id with the parts of the list at the same place; without a list it has none.</summary>
    public List<OsmerAnimDyeMenuDefinition> GetDyeMenuInfosBydyeMenuList(IReadOnlyList<string> dyeMenuIdList, IReadOnlyList<string> dyeMenuModelList)
    {
        List<OsmerAnimDyeMenuDefinition> menus = [];
        for (var i = 0; i < dyeMenuIdList.Count; i++)
        {
            var id = CellText.Whole(dyeMenuIdList[i]);
            if (First(known => known.DyeId == id) is not { } menu)
            {
                osmer_log.error_log($"菜单数据填写有误---{dyeMenuIdList[i]}");
                continue;
            }
            menu.ModelNameList = CellText.Entries(dyeMenuModelList.ElementAtOrDefault(i) ?? "");
            osmer_log.osmer_write_log($"GetDyeMenuInfosBydyeMenuList-----420---{string.Join(',', menu.ModelNameList)}");
            menus.Add(menu);
        }
        return menus;
    }

    /// <summary>What is known of each part, by the name that it has in the animation.</summary>
    public Dictionary<string, SubmodelDefinition> GetModelDicByModelList(IEnumerable<string> modelNameList)
    {
        Dictionary<string, SubmodelDefinition> parts = [];
        foreach (var name in modelNameList)
            if (SubmodelDefined.GetInstance().GetDefByName(PublicTools.GetModelNameWithNoPrefix(name)) is { } part) parts.TryAdd(name, part);
        return parts;
    }

    protected override IEnumerable<DbRow> Counting(DbRows rows) => rows.Where(IsLive);

    protected override OsmerAnimDyeMenuDefinition Record(DbRow row) => new()
    {
        DyeId = row.Number("dye_id"),
        DyeName = row["dye_name"],
        DyeModelMatSuffix = row["dye_model_mat_suffix"],
        IconUrl = row["icon_url"],
        IsDelete = row["is_delete"],
        UpdateTime = row["update_time"],
    };

    protected override OsmerAnimDyeMenuDefinition Own(OsmerAnimDyeMenuDefinition record) => record with { ModelNameList = [], ModelInfoDic = [] };
}
