namespace Osmer.Special;

/// <summary>A group of trigger points: those of a part of the body, of a complaint, or under a piece of the skin.</summary>
public sealed class trigger_relation(DbRow row)
{
    public string name { get; } = row["name"];

    /// <summary>The name that lists show, in the language of the content.</summary>
    public string ch_name { get; } = row["ch_name"];

    public string en_name { get; } = row["en_name"];

    public string parent_name { get; } = row["parent_name"];

    public string trigger_no_list { get; } = row["trigger_no_list"];

    public string type { get; } = row["type"];

    public string[] typeList { get; } = row["type"].Split(',');

    /// <summary>Of the kind that was last asked for.</summary>
    public List<trigger_relation> children { get; set; } = [];

    /// <summary>Filled when the relation becomes the current one.</summary>
    public List<trigger_submodel>? triggerSubmodelList { get; set; }

    public trigger_submodel? currentSubmodel { get; set; }

    public bool Is(CfdType kind) => typeList.Contains(kind.ToString());
}
