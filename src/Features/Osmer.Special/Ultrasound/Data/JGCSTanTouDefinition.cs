namespace Osmer.Special;

/// <summary>A position of the probe on a muscle; <c>jg_tantou_no</c> also names the probe that its animation shows.</summary>
public sealed record JGCSTanTouDefinition(int id, string jg_muscle_no, string jg_tantou_no, string camera_params)
{
    public JGCSTanInfoDefinition? def { get; init; }

    /// <summary>One that has no information goes by its key.</summary>
    public string Caption => def?.name ?? jg_tantou_no;
}
