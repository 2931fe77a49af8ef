namespace Osmer.Core.Data;

/// <summary>The groups above the single structures. The first row of a name counts.</summary>
public sealed class ResModelParentDefined() : RecordTable<ResModelParentDefinition>(ModelMeumlayerI)
{
    public const string ModelMeumlayerI = "res_model_parent";

    public static ResModelParentDefined GetInstance() => Loaded<ResModelParentDefined>();

    public ResModelParentDefinition? GetDefinitionByName(string? name) => First(group => group.name == name);

    /// <summary>The first group with this caption, in the user's language.</summary>
    public ResModelParentDefinition? GetDefByChName(string? name) => First(group => group.ch_name == name);

    /// <summary>The group with this caption that holds all of these parts: left and right often have the same.</summary>
    public ResModelParentDefinition? GetDefByChName(string name, IReadOnlyCollection<string> parts) =>
        First(group => group.ch_name == name && parts.All(group.load_model_list.Split(',').Contains));

    /// <summary>The groups with this part that have no place in the layer tree; people speak of them.</summary>
    public List<ResModelParentDefinition> GetSpokenGroups(string part) =>
        All(group => group.parent_name.Length == 0 && group.load_model_list.Split(',').Contains(part));

    [Offered]
    public List<ResModelParentDefinition> GetResInfoByList(IReadOnlyCollection<string> nameList) => All(group => nameList.Contains(group.name));

    [Offered]
    public List<ResModelParentDefinition> GetAllResModelDef() => All(_ => true);

    protected override IEnumerable<DbRow> Counting(DbRows rows) => rows.DistinctBy(row => row["name"]);

    protected override ResModelParentDefinition Record(DbRow row) => RowType<ResModelParentDefinition>.Fields.ReadLeniently(row);

    protected override ResModelParentDefinition Own(ResModelParentDefinition record) => RowType<ResModelParentDefinition>.Copy(record);
}
