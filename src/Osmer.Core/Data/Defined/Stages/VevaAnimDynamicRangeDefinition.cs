namespace Osmer.Core.Data;

/// <summary>A range of motion of a stage.</summary>
public sealed record VevaAnimDynamicRangeDefinition : MotionRange
{
    public VevaAnimDynamicRangeDefinition()
    {
    }

    internal VevaAnimDynamicRangeDefinition(DbRow row) : base(row) => (DyId, DyNo) = (row.Number("dy_id"), row["dy_no"]);

    public int DyId { get; set; }
    public string DyNo { get; set; } = "";
}
