/*
 * Holds the rows of the table in their order; each definition splits its own part names at commas
 * and drops the empty ones.
 */
namespace Osmer.Special;

/// <summary>The circulations that can be switched.</summary>
public sealed class ConditionsDefined() : DefinitionTable("ChoiceConditions")
{
    public IReadOnlyList<ConditionsDefinition> list { get; private set; } = [];

    public static ConditionsDefined GetInstance() => Loaded<ConditionsDefined>();

    protected override void Read(DbRows rows) => list = [.. rows.Select(row => new ConditionsDefinition(row["choiceid"], row["name"], row["modelnames"]))];
}
