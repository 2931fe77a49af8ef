/*
 * Reads the table duanceng_relation into records and finds one by its frame or by a section model.
 * Both searches go through the base's First, and callers start from GetInstance.
 */
namespace Osmer.Special;

/// <summary>Which section models belong to which frame of a CT picture.</summary>
[Offered]
public sealed class DuanCengRelationDefined() : RecordTable<DuanCengRelationDefinition>("duanceng_relation")
{
    public static DuanCengRelationDefined GetInstance() => Loaded<DuanCengRelationDefined>();

    public DuanCengRelationDefinition? GetInfoByCtKuangName(string name) => First(row => row.ct_kuang_name == name);

    /// <summary>
    /// Either side counts: with U above and D below, both "U" and "D" find the same row.
    /// </summary>
    public DuanCengRelationDefinition? GetInfoByDuanCengModelName(string name) => First(row => row.duanceng_up_model_name == name || row.duanceng_down_model_name == name);

    protected override DuanCengRelationDefinition Record(DbRow row) => new(row["ct_kuang_name"], row["duanceng_up_model_name"], row["duanceng_down_model_name"]);

    /// <summary>
    /// Hands out the record itself; its properties can't be set after creation.
    /// </summary>
    protected override DuanCengRelationDefinition Own(DuanCengRelationDefinition record) => record;
}
