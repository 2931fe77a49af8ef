/*
 * Serves rows of veva_RightMenuData, each being one layer of the menu whose number is RmId.
 * OsmerRightMenuDefined asks here for one layer at a time when it builds a menu.
 */
namespace Osmer.Core.Data;

/// <summary>The layers of all menus.</summary>
public sealed class OsmerRightMenuDataDefined() : RecordTable<OsmerRightMenuDataDefinition>("veva_RightMenuData")
{
    public static OsmerRightMenuDataDefined GetInstance() => Loaded<OsmerRightMenuDataDefined>();

    /// <summary>
    /// Layer numbers are compared as text, so "2" matches layer 2 but "02" doesn't.
    /// </summary>
    public List<OsmerRightMenuDataDefinition> GetMenuDatasByRmIdAndLayerNos(int rmId, IReadOnlyCollection<string> layerNoList) =>
        All(layer => layer.RmId == rmId && layerNoList.Contains(CellText.Of(layer.LayerNo)));

    public List<OsmerRightMenuDataDefinition> GetRightMenuListByRmid(int rmId) => All(layer => layer.RmId == rmId);

    [Offered]
    public List<OsmerRightMenuDataDefinition> GetBlueformListByRmIdAndLayer(int rmId, int layerNo) => All(layer => layer.RmId == rmId && layer.LayerNo == layerNo);

    [Offered]
    public List<OsmerRightMenuDataDefinition> GetAllRightMenuList() => All(_ => true);

    /// <summary>
    /// ModelNameList is split from the same cell that ModelStrList keeps whole; empty entries drop
    /// out, so "a,,b" gives a and b.
    /// </summary>
    protected override OsmerRightMenuDataDefinition Record(DbRow row) => new()
    {
        Id = row.Number("id"),
        RmId = row.Number("rm_id"),
        LayerNo = row.Number("layer_no"),
        ModelStrList = row["model_list"],
        RmName = row["rm_name"],
        BlueformStrList = row["blueform_list"],
        ModelNameList = [.. row["model_list"].Split(',', StringSplitOptions.RemoveEmptyEntries)],
    };

    /// <summary>
    /// The with expression alone would share the mutable ModelNameList between both records, so the
    /// list is copied too.
    /// </summary>
    protected override OsmerRightMenuDataDefinition Own(OsmerRightMenuDataDefinition record) => record with { ModelNameList = [.. record.ModelNameList] };
}
