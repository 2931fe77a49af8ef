namespace Osmer.BodyTools;

/// <summary>Collects the levels of a structure: itself first, then each group upwards. A group that is its own ancestor ends the chain.</summary>
public static class LevelChain
{
    private const string NoParent = "0";

    /// <summary>None for a blank name, or for a structure that belongs to no group.</summary>
    public static List<ResModelParentDefinition> NewGetModelParentChildLeveInfo(string? name)
    {
        if (string.IsNullOrWhiteSpace(name)) return [];
        if (SubmodelDefined.GetInstance().GetDefByName(name) is not { layer_parent_name.Length: > 0 } part)
        {
            osmer_log.error_log("Parent child data not found！！");
            return [];
        }

        var itself = new ResModelParentDefinition
        {
            name = part.sm_name,
            ch_name = part.sm_ch_name,
            en_name = part.sm_en_name,
            description = part.sm_description,
            load_model_list = part.sm_name,
        };
        return [itself, .. FindFatherList(part.layer_parent_name)];
    }

    /// <summary>The captions of a level and of those above it, from a server's list.</summary>
    [Offered]
    public static List<string> GetModelParentChildLevelInfo(List<ParentChileLevelData>? parentChileLevels, string name)
    {
        List<ParentChileLevelData> met = [];
        Climb(name);
        return met.ConvertAll(level => level.ch_name);

        void Climb(string wanted)
        {
            foreach (var level in (parentChileLevels ?? []).Where(level => level.name == wanted && level.parent_name != wanted && !met.Contains(level)))
            {
                met.Add(level);
                if (level.parent_name != NoParent) Climb(level.parent_name);
            }
        }
    }

    private static IEnumerable<ResModelParentDefinition> FindFatherList(string name)
    {
        HashSet<string> met = [];
        while (!string.IsNullOrWhiteSpace(name) && met.Add(name) && ResModelParentDefined.GetInstance().GetDefinitionByName(name) is { } group)
        {
            yield return group;
            name = group.parent_name;
        }
    }
}
