namespace Osmer.Core.Data;

/// <summary>The icons of the animations; of two for one animation the first counts.</summary>
public sealed class OsmerAnimIconDefined() : DefinitionTable("res_web")
{
    private readonly Dictionary<string, string> icons = [];

    public static OsmerAnimIconDefined GetInstance() => Loaded<OsmerAnimIconDefined>();

    public string GetIconUrlByAmNo(string amNo)
    {
        Initialize();
        return icons.GetValueOrDefault(amNo, "");
    }

    protected override void Read(DbRows rows)
    {
        icons.Clear();
        foreach (var row in rows.Where(row => row["type"] == "animation")) icons.TryAdd(row["content"], row["icon_url"]);
    }
}
