namespace Osmer.Core.Data;

/// <summary>The tree of animations.</summary>
public sealed class OsmerAnimRelationDefined() : RecordTable<OsmerAnimRelationDefinition>("osmer_anim_relation")
{
    public static OsmerAnimRelationDefined GetInstance() => Loaded<OsmerAnimRelationDefined>();

    /// <summary>The first node of an animation with all that lies below it, or nothing.</summary>
    public OsmerAnimRelationDefinition? GetRelationInfoByAmNo(string amNo)
    {
        if (First(known => known.AmNo == amNo) is { } node) return Resolve(node, [node.Id]);
        osmer_log.osmer_write_log("GetRelationInfoByAmNo----257---relationDefinition is null");
        return null;
    }

    /// <summary>What a node is called in the present language.</summary>
    public string? FindName(int id) => First(node => node.Id == id)?.AmChName;

    public List<OsmerAnimRelationDefinition> GetRelationInfosByParentId(int parentId) => All(node => node.ParentId == parentId);

    protected override IEnumerable<DbRow> Counting(DbRows rows) => rows.Where(IsLive);

    protected override OsmerAnimRelationDefinition Record(DbRow row) => new()
    {
        Id = row.Number("id"),
        AmNo = row["am_no"],
        AmChName = row["am_ch_name"],
        ParentId = row.Number("parent_id"),
        PartSort = row.Number("part_sort"),
        IsDelete = row["is_delete"],
        UpdateTime = row["update_time"],
    };

    protected override OsmerAnimRelationDefinition Own(OsmerAnimRelationDefinition record) => record with { Children = [] };

    /// <summary>A node that was met before is left out, so that a loop ends.</summary>
    private OsmerAnimRelationDefinition Resolve(OsmerAnimRelationDefinition node, HashSet<int> met)
    {
        node.AnimInfoDefinition = OsmerAnimInfoDefined.GetInstance().GetAnimInfoByNounNo(node.AmNo);
        node.Children = [.. GetRelationInfosByParentId(node.Id).Where(child => met.Add(child.Id)).Select(child => Resolve(child, met))];
        return node;
    }
}
