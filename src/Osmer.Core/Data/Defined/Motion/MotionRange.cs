namespace Osmer.Core.Data;

/// <summary>A measured motion: its value at one frame and at another.</summary>
public abstract record MotionRange
{
    protected MotionRange()
    {
    }

    protected MotionRange(DbRow row)
    {
        (DyStart, DyEnd, DyType, DyUnit) = (row["dy_start"], row["dy_end"], row["dy_type"], row["dy_unit"]);
        (StartFrame, StartVaule) = CellText.Pair(row, "dy_start", '#');
        (EndFrame, EndVaule) = CellText.Pair(row, "dy_end", '#');
    }

    public string DyStart { get; set; } = "";
    public string DyEnd { get; set; } = "";

    /// <summary>The name of the motion.</summary>
    public string DyType { get; set; } = "";

    public string DyUnit { get; set; } = "";
    public float StartFrame { get; set; }
    public float StartVaule { get; set; }
    public float EndFrame { get; set; }
    public float EndVaule { get; set; }
}
