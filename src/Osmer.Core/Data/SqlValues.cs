namespace Osmer.Core.Data;

/// <summary>A list of values, made by <see cref="Sql"/>.</summary>
public readonly record struct SqlValues
{
    internal SqlValues(IEnumerable<string?> values) => Values = values;

    internal IEnumerable<string?> Values { get; }
}
