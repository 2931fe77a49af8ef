namespace Osmer.Special;

/// <summary>The groups of trigger points, and the trees that they form.</summary>
public sealed class CFDRelationDefined() : DefinitionTable("trigger_relation")
{
    private List<trigger_relation> list = [];

    public static CFDRelationDefined GetInstance() => Loaded<CFDRelationDefined>();

    public trigger_relation? GetTriggerRelationInfoByName(string name, CfdType cfdType) => list.Find(relation => relation.name == name && relation.Is(cfdType));

    /// <summary>The same relation as the table has it now, which may be in another language.</summary>
    public trigger_relation? Renewed(trigger_relation relation) => Find(relation.name);

    public trigger_relation? Find(string name) => list.Find(relation => relation.name == name);

    public List<trigger_relation> GetTriggerRelationInfoByParentName(string parentName, CfdType cfdType)
    {
        // A row has one parent, so the only ring that can be reached leads through the start.
        return Below(parentName);

        List<trigger_relation> Below(string name)
        {
            var found = list.FindAll(relation => relation.parent_name == name && relation.name != parentName && relation.Is(cfdType));
            foreach (var relation in found) relation.children = Below(relation.name);
            return found;
        }
    }

    public List<ProgressiveListItem> GetCommonDataByCDFData(string parentName, CfdType cfdType) =>
        GetTriggerRelationInfoByParentName(parentName, cfdType).ConvertAll(relation => GetCommonListItemByCfdRelation(relation, 0, null));

    public static ProgressiveListItem GetCommonListItemByCfdRelation(trigger_relation relation, int layer, ProgressiveListItem? parent)
    {
        var item = new ProgressiveListItem { Layer = layer, Parent = parent, Name = relation.ch_name, data = relation, NextLayerRefresh = layer == 0 };
        item.Children = relation.children.ConvertAll(child => GetCommonListItemByCfdRelation(child, layer + 1, item));
        return item;
    }

    protected override void Read(DbRows rows) => list = [.. rows.DistinctBy(row => row["name"]).Select(row => new trigger_relation(row))];
}
