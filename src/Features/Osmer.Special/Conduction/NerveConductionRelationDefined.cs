/*
 * Keeps the table of signals in memory and finds the row for an id that arrives as text.
 */
using System.Globalization;

namespace Osmer.Special;

/// <summary>The signals that the host can ask for, in the order of their table.</summary>
public sealed class NerveConductionRelationDefined() : DefinitionTable("nerve_conduction_relation")
{
    public IReadOnlyList<NerveConductionRelationDefinition> list { get; private set; } = [];

    public static NerveConductionRelationDefined GetInstance() => Loaded<NerveConductionRelationDefined>();

    /// <summary>
    /// Compares numbers, not texts, so "007" finds row 7. Null, empty or non-numeric text, a number
    /// beyond int and an unknown id all give null; of two rows with the same id the first counts.
    /// </summary>
    public NerveConductionRelationDefinition? GetNerveConductionRelationById(string? Id) =>
        int.TryParse(Id, CultureInfo.InvariantCulture, out var id) ? list.FirstOrDefault(row => row.nerveConductionId == id) : null;

    protected override void Read(DbRows rows) => list =
    [
        .. rows.Select(row => new NerveConductionRelationDefinition(
            row.Number("nerveConductionId"), row["nerveConductionVideoNo"], row["nounNo"], row["nerveConductionStageTime"], row["cameraParams"],
            row["showModelList"], row["menuName"], row["menuType"])),
    ];
}
