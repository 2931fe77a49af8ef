namespace Osmer.Core.Data;

/// <summary>The menus of the staged animations.</summary>
public sealed class VevaAnimMenuInfoDefined() : RecordTable<VevaAnimMenuInfoDefinition>("veva_anim_menu_info")
{
    public static VevaAnimMenuInfoDefined GetInstance() => Loaded<VevaAnimMenuInfoDefined>();

    public VevaAnimMenuInfoDefinition? GetMenuInfoByMenuNo(string menuNo) => First(menu => menu.MenuNo == menuNo);

    protected override VevaAnimMenuInfoDefinition Record(DbRow row) => new(row.Number("menu_id"), row["menu_no"], row["menu_ch_name"], row["menu_icon_url"]);

    protected override VevaAnimMenuInfoDefinition Own(VevaAnimMenuInfoDefinition record) => record;
}
