namespace Osmer.Core.Data;

/// <summary>The parts that a joint puts into one menu.</summary>
public sealed record VevaAnimMenuDataDefinition
{
    public int MenuDataId { get; set; }
    public string MenuDataNo { get; set; } = "";
    public string MenuNo { get; set; } = "";
    public string MenuContainState { get; set; } = "";
    public string ModelList { get; set; } = "";
    public VevaAnimMenuInfoDefinition? MenuInfoDefinition { get; set; }
}
