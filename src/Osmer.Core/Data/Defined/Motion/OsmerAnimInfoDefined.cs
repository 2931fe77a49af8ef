/*
 * Joins an animation's row with what other tables say of it. A look-up by number first finds the
 * view through OsmerAnimNounDefined, then takes the first live row. Own attaches dye menus and
 * ranges to the copy, and GetAnimInfoByNoun adds the view and right menus last.
 */
namespace Osmer.Core.Data;

/// <summary>The muscle and joint animations; each is handed out with its view, its menus, its dye menus and its ranges.</summary>
public sealed class OsmerAnimInfoDefined() : RecordTable<OsmerAnimInfoDefinition>("osmer_anim_info")
{
    public static OsmerAnimInfoDefined GetInstance() => Loaded<OsmerAnimInfoDefined>();

    public OsmerAnimInfoDefinition? GetAnimInfoByNounNo(string amNo) => GetAnimInfoByNoun(OsmerAnimNounDefined.GetInstance().GetAnimNoun(amNo), amNo);

    /// <summary>Nothing without a view, or without a row of that number.</summary>
    public OsmerAnimInfoDefinition? GetAnimInfoByNoun(veva_noun? noun, string amNo)
    {
        if (string.IsNullOrWhiteSpace(noun?.nounNo)) return null;
        osmer_log.osmer_write_log($"GetAnimInfoByNoun-----{amNo}");
        if (First(known => known.AmNo == amNo) is not { } animation) return null;
        animation.AnimNoun = noun;
        animation.OsmerRightMenuDefinitions = OsmerRightMenuDefined.GetInstance().GetRightMenusByNoun(noun)!;
        return animation;
    }

    protected override IEnumerable<DbRow> Counting(DbRows rows) => rows.Where(IsLive);

    /// <summary>
    /// The first name of each tendon entry is the tendon, the rest its muscles: T, A, B gives T
    /// with A and B, while T alone is dropped.
    /// </summary>
    protected override OsmerAnimInfoDefinition Record(DbRow row) => new(column => row[column])
    {
        Tendons = [.. row["tendon_list"].Split(':').Select(CellText.Entries).Where(names => names.Count > 1).Select(names => (names[0], names[1..]))],
    };

    protected override OsmerAnimInfoDefinition Own(OsmerAnimInfoDefinition record)
    {
        var own = RowType<OsmerAnimInfoDefinition>.Copy(record);
        (own.TposeNameList, own.TrackNameList) = ([.. record.TposeNameList], [.. record.TrackNameList]);
        // Ids and part lists pair by position: with ids "3,5" the second colon-separated list
        // belongs to 5. If either text is blank there are no dye menus.
        own.OsmerAnimDyeMenuDefinitions = string.IsNullOrWhiteSpace(own.DyeMenuIdList) || string.IsNullOrWhiteSpace(own.DyeMenuModelList)
            ? []
            : OsmerAnimDyeMenuDefined.GetInstance().GetDyeMenuInfosBydyeMenuList(own.DyeMenuIdList.Split(','), own.DyeMenuModelList.Split(':'));
        own.OsmerAnimDyRangeDefinitions = OsmerAnimDyRangeDefined.GetInstance().GetDyRangeInfosByAmNo(own.AmNo);
        return own;
    }
}
