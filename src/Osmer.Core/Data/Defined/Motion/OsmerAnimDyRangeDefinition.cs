/*
 * Adds the animation's number and the row's state to a motion range, whose base constructor has
 * already split the start and end cells.
 */
namespace Osmer.Core.Data;

/// <summary>A range of motion of an animation.</summary>
public sealed record OsmerAnimDyRangeDefinition : MotionRange
{
    public OsmerAnimDyRangeDefinition()
    {
    }

    internal OsmerAnimDyRangeDefinition(DbRow row) : base(row) => (AmNo, IsDelete, UpdateTime) = (row["am_no"], row["is_delete"], row["update_time"]);

    public string AmNo { get; set; } = "";
    public string IsDelete { get; set; } = "";
    public string UpdateTime { get; set; } = "";
}
