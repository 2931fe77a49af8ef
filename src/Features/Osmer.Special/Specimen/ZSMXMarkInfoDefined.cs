namespace Osmer.Special;

/// <summary>Reads the marks of specimens.</summary>
public sealed class ZSMXMarkInfoDefined
{
    private const string Root = "root";

    public static ZSMXMarkInfoDefined Instance { get; } = new();

    /// <summary>The groups of a view with their marks in order; a group without a row of its own is left out.</summary>
    public List<zsmx_mark_info> GetZSBBSubsignByNounNo(string nounNo)
    {
        var rows = Read($"select * from zsmx_mark_info where nounNo = {nounNo} or nounNo = {Root}");
        List<zsmx_mark_info> groups = [];
        foreach (var marks in rows.Where(row => row.parent_name != Root).GroupBy(row => row.parent_name))
        {
            if (rows.Find(row => row.name == marks.Key) is not { } group) continue;
            group.children = [.. marks.OrderBy(mark => mark.sort)];
            groups.Add(group);
        }

        return groups;
    }

    public zsmx_mark_info? GetMarkInfoByName(string name) => Read($"select * from zsmx_mark_info where name = {name}").LastOrDefault();

    private static List<zsmx_mark_info> Read(SqlStatement query) =>
    [
        .. DBUtils._DBInstance().ExecuteQuery(query).Select(row => new zsmx_mark_info(
            row["name"], row["ch_name"], row.Number("sort"), row["en_name"], row["parent_name"], row["nounNo"], row["icon_url"], row["camera_params"], row["description"])),
    ];
}
