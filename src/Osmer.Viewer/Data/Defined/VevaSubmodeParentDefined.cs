namespace Osmer.Viewer.Data;

/// <summary>The groups of parts that are selected and shown together.</summary>
public sealed class VevaSubmodeParentDefined() : DefinitionTable("veva_submode_parent")
{
    private List<VevaSubmodeParentDefinition> list = [];

    public static VevaSubmodeParentDefined GetInstance(bool isInit) =>
        isInit ? Loaded<VevaSubmodeParentDefined>() : ViewerContext.Current.Shared<VevaSubmodeParentDefined>();

    /// <summary>The parts of a group; none for a name without a group.</summary>
    public string[] GetChildModelListByParentName(string parentName)
    {
        Initialize();
        return list.Find(group => group.Parent == parentName)?.ModelList.Split(',') ?? [];
    }

    protected override void Read(DbRows rows) =>
        list = [.. rows.Select(row => new VevaSubmodeParentDefinition(row["parent"], row["parent_ch_name"], row["model_list"]))];
}
