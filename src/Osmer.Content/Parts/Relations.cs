using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>Gives a part or a view further contents; it has one row for all of them.</summary>
public static class Relations
{
    public static void Add(Table relations, string name, string contents)
    {
        if (relations.Rows.LastOrDefault(row => row["sm_name"] == name) is { } known)
        {
            contents = $"{known["rw_ids"]},{contents}";
            relations.Remove(known);
        }

        relations.Add(new Dictionary<string, string> { ["sm_name"] = name, ["rw_ids"] = contents });
    }
}
