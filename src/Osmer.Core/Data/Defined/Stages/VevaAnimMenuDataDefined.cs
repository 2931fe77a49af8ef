namespace Osmer.Core.Data;

/// <summary>The menu entries of the joints.</summary>
public sealed class VevaAnimMenuDataDefined() : RecordTable<VevaAnimMenuDataDefinition>("veva_anim_menu_data")
{
    public static VevaAnimMenuDataDefined GetInstance() => Loaded<VevaAnimMenuDataDefined>();

    public List<VevaAnimMenuDataDefinition> GetMenuDataDefByMenuDataNos(IReadOnlyCollection<string> menuDataNos) => All(entry => menuDataNos.Contains(entry.MenuDataNo));

    protected override VevaAnimMenuDataDefinition Record(DbRow row) => new()
    {
        MenuDataId = row.Number("menu_data_id"),
        MenuDataNo = row["menu_data_no"],
        MenuNo = row["menu_no"],
        MenuContainState = row["menu_contain_state"],
        ModelList = row["model_list"],
    };

    protected override VevaAnimMenuDataDefinition Own(VevaAnimMenuDataDefinition record) =>
        record with { MenuInfoDefinition = VevaAnimMenuInfoDefined.GetInstance().GetMenuInfoByMenuNo(record.MenuNo) };
}
