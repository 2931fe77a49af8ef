namespace Osmer.Special;

/// <summary>The positions of the probe on all muscles; each is handed out with its information.</summary>
public sealed class JGCSTantouDef() : RecordTable<JGCSTanTouDefinition>("veva_jg_muscle_tantou")
{
    public static JGCSTantouDef GetInstance() => Loaded<JGCSTantouDef>();

    public List<JGCSTanTouDefinition>? GetTantouByMusle(JGCSMuscleDefinition? muscle) => muscle is null ? null : All(position => position.jg_muscle_no == muscle.jg_muscle_no);

    /// <summary>The position whose animation is the view of this number.</summary>
    public JGCSTanTouDefinition? GetTantouByView(string noun) => First(position => JGCSTantouInfoDef.GetInstance().GetInfoById(position)?.am_no == noun);

    protected override JGCSTanTouDefinition Record(DbRow row) => new(row.Number("id"), row["jg_muscle_no"], row["jg_tantou_no"], row["camera_params"]);

    protected override JGCSTanTouDefinition Own(JGCSTanTouDefinition record) => record with { def = JGCSTantouInfoDef.GetInstance().GetInfoById(record) };
}
