namespace Osmer.Core.Data;

/// <summary>Parts that belong together under one name.</summary>
public sealed record VevaSubmodeParentDefinition(string Parent, string ParentChName, string ModelList)
{
    /// <summary>The parts' names in their order.</summary>
    public string[] ModelNames { get; } = ModelList.Split(',');
}
