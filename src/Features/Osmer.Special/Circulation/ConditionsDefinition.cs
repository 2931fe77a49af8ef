namespace Osmer.Special;

/// <summary>A circulation, and the parts that its switch shows and hides.</summary>
public sealed record ConditionsDefinition(string choiceid, string name, string modelnames)
{
    public IReadOnlyList<string> modellist { get; } = modelnames.Split(',', StringSplitOptions.RemoveEmptyEntries);
}
