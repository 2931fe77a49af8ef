/*
 * Reads the nerves in table order, which CranialNervePanel relies on: the row at index 0 belongs
 * to its first button.
 */
namespace Osmer.Special;

/// <summary>The cranial nerves, from the first to the twelfth.</summary>
public sealed class CranialNerveDefined() : DefinitionTable("CranialNerve")
{
    public IReadOnlyList<CranialNerveDefiniton> list { get; private set; } = [];

    public static CranialNerveDefined GetInstance() => Loaded<CranialNerveDefined>();

    /// <summary>
    /// These splits keep empty entries, so an empty cell becomes an array with one empty name, not
    /// an array without entries.
    /// </summary>
    protected override void Read(DbRows rows) => list =
    [
        .. rows.Select(row => new CranialNerveDefiniton(
            row["cn_name"], row["en_name"], row["description"], row["nerveroot"].Split(','), row["lujing"].Split(','), row["fenbu"].Split(','),
            row["xianwei_models"].Split(','), row.Number("xianwei_btns"))),
    ];
}
