/*
 * Holds the table of points in memory and answers lookups by number from it; Read replaces the
 * whole list.
 */
namespace Osmer.Special;

/// <summary>All trigger points, in the order of their table.</summary>
public sealed class CFDSubmodelDefined() : DefinitionTable("trigger_submodel")
{
    private List<trigger_submodel> list = [];

    public static CFDSubmodelDefined GetInstance() => Loaded<CFDSubmodelDefined>();

    /// <summary>
    /// The result keeps table order, not the order asked for: asking for B,A gives A,B if A stands
    /// first. Unknown numbers are dropped.
    /// </summary>
    public List<trigger_submodel> GetTriggerSubmodels(IReadOnlyCollection<string> triggerNoList) => list.FindAll(point => triggerNoList.Contains(point.trigger_no));

    public trigger_submodel? GetTriggerSubmodel(string triggerNo) => list.Find(point => point.trigger_no == triggerNo);

    /// <summary>
    /// Of rows with the same trigger_no, the first one counts.
    /// </summary>
    protected override void Read(DbRows rows) => list =
    [
        .. rows.DistinctBy(row => row["trigger_no"]).Select(row => new trigger_submodel(
            row.Number("trigger_id"), row["en_name"], row["ch_name"], row["tenton_quyu"], row["camera_params"], row["trigger_no"], row["noun_no"],
            row["hide_muscle"], row["height_muscle"])),
    ];
}
