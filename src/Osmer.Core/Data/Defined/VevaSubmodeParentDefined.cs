namespace Osmer.Core.Data;

/// <summary>The groups of parts that are selected and shown together.</summary>
public sealed class VevaSubmodeParentDefined() : DefinitionTable("veva_submode_parent")
{
    private readonly Dictionary<string, VevaSubmodeParentDefinition> list = [];

    public static VevaSubmodeParentDefined GetInstance(bool isInit) =>
        isInit ? Loaded<VevaSubmodeParentDefined>() : ViewerContext.Current.Shared<VevaSubmodeParentDefined>();

    /// <summary>The parts of a group; none for a name without a group.</summary>
    public string[] GetChildModelListByParentName(string parentName) => GetDefByName(parentName)?.ModelNames ?? [];

    public VevaSubmodeParentDefinition? GetDefByName(string parentName)
    {
        Initialize();
        return list.GetValueOrDefault(parentName);
    }

    protected override void Read(DbRows rows)
    {
        list.Clear();
        foreach (var row in rows) list.TryAdd(row["parent"], new VevaSubmodeParentDefinition(row["parent"], row["parent_ch_name"], row["model_list"]));
    }
}
