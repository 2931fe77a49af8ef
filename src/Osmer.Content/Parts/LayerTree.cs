using System.Text.Json;
using System.Text.Json.Nodes;
using Osmer.Content.Tables;
using Osmer.Engine;

namespace Osmer.Content.Parts;

/// <summary>Writes the tree of the layer panel: groups of parts inside groups, as the tables of groups and parts tell it.</summary>
public static class LayerTree
{
    /// <summary>A group with more rows than this is longer than the panel.</summary>
    private const int MostRows = 16;

    /// <summary>What to tell authors of groups that hold too many rows.</summary>
    public static List<string> Overfilled(Table groups, Table parts)
    {
        // The skin is there twice, and a view shows one of them.
        var rows = parts.Rows.Where(row => row["right_menu_name"] != "皮肤").Select(row => row["layer_parent_name"])
            .Concat(groups.Rows.Select(row => row["parent_name"])).CountBy(group => group).ToDictionary();
        return [.. from row in groups.Rows
                   let count = rows.GetValueOrDefault(row["name"])
                   where count > MostRows
                   select row.Fault("name", $"expected at most {MostRows} rows in the group {row["name"]}, found {count}; give some a group of their own")];
    }

    public static void Write(string path, Table groups, Table parts)
    {
        var nodes = new Dictionary<string, JsonArray>();
        JsonObject? root = null;
        var faults = new List<string>();
        // Only the whole body, which comes first, stands in no other group; what else has none above it is only found by its name.
        foreach (var group in groups.Rows.Where((group, place) => place == 0 || group["parent_name"].Length > 0))
        {
            var node = Node(group["name"], nodes[group["name"]] = []);
            if (root == null)
                root = node;
            else if (nodes.GetValueOrDefault(group["parent_name"]) is { } around && around != nodes[group["name"]])
                around.Add(node);
            else
                faults.Add(group.Fault("parent_name", $"expected the name of a group in a row above, found \"{group["parent_name"]}\""));
        }
        if (faults.Count > 0) throw new ContentException(faults);
        foreach (var part in parts.Rows) nodes.GetValueOrDefault(part["layer_parent_name"])?.Add(Node(part["sm_name"], null));
        SafeFile.Write(path, JsonSerializer.Serialize(Filled(root ?? Node("", []))));
    }

    private static JsonObject Node(string name, JsonArray? children) => new() { ["name"] = name, ["children"] = children };

    /// <summary>Leaves out groups for which the body has no parts yet.</summary>
    private static JsonObject Filled(JsonObject node)
    {
        if (node["children"] is JsonArray children)
        {
            foreach (var child in children.OfType<JsonObject>().ToList())
            {
                if (child["children"] != null && Filled(child)["children"]!.AsArray().Count == 0) children.Remove(child);
            }
        }
        return node;
    }
}
