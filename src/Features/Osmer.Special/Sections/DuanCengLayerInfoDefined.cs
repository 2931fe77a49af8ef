/*
 * Reads the table duanceng_layer_info into records and gives them out as a list. Callers use
 * GetInstance, which goes through the base's Loaded.
 */
namespace Osmer.Special;

/// <summary>The layers of CT sections.</summary>
[Offered]
public sealed class DuanCengLayerInfoDefined() : RecordTable<DuanCengLayerInfoDefinition>("duanceng_layer_info")
{
    public static DuanCengLayerInfoDefined GetInstance() => Loaded<DuanCengLayerInfoDefined>();

    public List<DuanCengLayerInfoDefinition> GetList() => All(_ => true);

    /// <summary>
    /// Only the layer's number is parsed; the height, lists and cameras stay text for the caller to
    /// read.
    /// </summary>
    protected override DuanCengLayerInfoDefinition Record(DbRow row) => new(
        row.Number("layer_no"), row["icon_url"], row["shuipingmian_y"], row["ct_model_name"], row["ct_struct_model_list"],
        row["duanceng_up_list"], row["camera_params_up"], row["duanceng_down_list"], row["camera_params_down"]);

    protected override DuanCengLayerInfoDefinition Own(DuanCengLayerInfoDefinition record) => record;
}
