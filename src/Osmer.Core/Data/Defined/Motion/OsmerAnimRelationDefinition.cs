namespace Osmer.Core.Data;

/// <summary>A node in the tree of animations.</summary>
public sealed record OsmerAnimRelationDefinition
{
    public int Id { get; set; }
    public string AmNo { get; set; } = "";
    public string AmChName { get; set; } = "";
    public int ParentId { get; set; }

    /// <summary>Not used for the order: children come as they stand in the table.</summary>
    public int PartSort { get; set; }

    public string IsDelete { get; set; } = "";
    public string UpdateTime { get; set; } = "";
    public OsmerAnimInfoDefinition? AnimInfoDefinition { get; set; }
    public List<OsmerAnimRelationDefinition> Children { get; set; } = [];

    /// <summary>Takes over what the same tree says in another language.</summary>
    public void TakeWords(OsmerAnimRelationDefinition? other)
    {
        if (other is null) return;
        AmChName = other.AmChName;
        AnimInfoDefinition?.TakeWords(other.AnimInfoDefinition);
        foreach (var child in Children) child.TakeWords(other.Children.Find(twin => twin.Id == child.Id));
    }
}
