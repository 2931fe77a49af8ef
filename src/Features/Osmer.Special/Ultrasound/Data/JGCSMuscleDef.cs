/*
 * Maps rows of veva_jg_noun_muscle to records and looks them up by a joint's number or by the
 * muscle key of a probe position.
 */
namespace Osmer.Special;

/// <summary>The muscles of all joints.</summary>
public sealed class JGCSMuscleDef() : RecordTable<JGCSMuscleDefinition>("veva_jg_noun_muscle")
{
    public static JGCSMuscleDef GetInstance() => Loaded<JGCSMuscleDef>();

    /// <summary>
    /// A null joint gives null, not an empty list; CommonLeftControler.GetMuscleList logs that null
    /// as an error, and does the sorting by id itself.
    /// </summary>
    public List<JGCSMuscleDefinition>? GetListMuscle(JGCSDefinition? joint) => joint is null ? null : All(muscle => muscle.jg_muscle_noun == joint.nounNo);

    public JGCSMuscleDefinition? GetMuscleOf(JGCSTanTouDefinition? position) => position is null ? null : First(muscle => muscle.jg_muscle_no == position.jg_muscle_no);

    protected override JGCSMuscleDefinition Record(DbRow row) =>
        new(row.Number("id"), row["jg_muscle_noun"], row["jg_muscle_no"], row["jg_muscle_ch_name"], row["jg_muscle_am_no"], row["camera_params"]);

    protected override JGCSMuscleDefinition Own(JGCSMuscleDefinition record) => record;
}
