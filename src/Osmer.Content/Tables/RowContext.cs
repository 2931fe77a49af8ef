using Osmer.Content.Parts;

namespace Osmer.Content.Tables;

/// <summary>What a value may look at while it is read: the parts of the body and the other values of its row.</summary>
public sealed record RowContext(PartList Parts, Func<string, string> Value)
{
    /// <summary>The states that the row gives to parts, from its column of the kind "parts".</summary>
    public required Func<IReadOnlyList<(PartEntry Part, int State)>> States { get; init; }
}
