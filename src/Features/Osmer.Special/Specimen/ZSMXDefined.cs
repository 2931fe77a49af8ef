/*
 * Turns the mark rows of one view into the nested entries that a menu lists. ZSMXMarkInfoDefined
 * supplies the groups with their sorted marks, and GetSecondaryData converts each row and then, by
 * calling itself, its children.
 */
namespace Osmer.Special;

/// <summary>Makes the menu of a specimen's marks.</summary>
public sealed class ZSMXDefined
{
    public static ZSMXDefined Instance { get; } = new();

    public List<MultiStyleListSecondaryData> GetMultiStyleListByNounNo(string nounNo) =>
        ZSMXMarkInfoDefined.Instance.GetZSBBSubsignByNounNo(nounNo).ConvertAll(group => GetSecondaryData(group, null));

    public MultiStyleListSecondaryData GetSecondaryData(zsmx_mark_info row, MultiStyleListSecondaryData? parent)
    {
        var entry = new MultiStyleListSecondaryData
        {
            name = row.name,
            ch_name = row.sort == 0 ? row.ch_name : $"{row.sort}.{row.ch_name}",
            iconurl = row.icon_url,
            data = row,
            parent = parent,
        };
        // The entry already has its parent here, because IsAbove climbs that chain by name: a row
        // A below an entry A is dropped, which ends the recursion.
        entry.children = [.. row.children.Where(child => !IsAbove(child, entry)).Select(child => GetSecondaryData(child, entry))];
        return entry;
    }

    /// <summary>Rows that name each other as parents would never end.</summary>
    private static bool IsAbove(zsmx_mark_info row, MultiStyleListSecondaryData? entry) => entry is not null && (entry.name == row.name || IsAbove(row, entry.parent));
}
