/*
 * Keeps the live rows of the motion range table as records, from which OsmerAnimInfoDefined takes
 * the ranges of an animation.
 */
namespace Osmer.Core.Data;

/// <summary>The ranges of motion of the animations.</summary>
public sealed class OsmerAnimDyRangeDefined() : RecordTable<OsmerAnimDyRangeDefinition>("osmer_anim_dy_range")
{
    public static OsmerAnimDyRangeDefined GetInstance() => Loaded<OsmerAnimDyRangeDefined>();

    public List<OsmerAnimDyRangeDefinition> GetDyRangeInfosByAmNo(string amNo) => All(range => range.AmNo == amNo);

    protected override IEnumerable<DbRow> Counting(DbRows rows) => rows.Where(IsLive);

    protected override OsmerAnimDyRangeDefinition Record(DbRow row) => new(row);

    /// <summary>
    /// Strings and floats are all it holds, so a record copy shares nothing changeable.
    /// </summary>
    protected override OsmerAnimDyRangeDefinition Own(OsmerAnimDyRangeDefinition record) => record with { };
}
