namespace Osmer.Special;

/// <summary>What can be tapped in the circulation view, by name; the first row of a name counts.</summary>
public sealed class CirculatorySystemDefined() : DefinitionTable("PC_CirculatorySystem")
{
    private Dictionary<string, CirculatorySubmodelDefinition> list = [];

    public static CirculatorySystemDefined GetInstance() => Loaded<CirculatorySystemDefined>();

    public CirculatorySubmodelDefinition? GetDefByName(string name) => list.GetValueOrDefault(name);

    protected override void Read(DbRows rows) => list = rows.DistinctBy(row => row["sm_name"]).ToDictionary(row => row["sm_name"], row => new CirculatorySubmodelDefinition
    {
        sm_name = row["sm_name"],
        sm_ch_name = row["sm_ch_name"],
        sm_en_name = row["sm_en_name"],
        sm_description = row["sm_description"],
        relativedName = row["relativedName"],
    });
}
