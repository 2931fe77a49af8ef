namespace Osmer.Core.Data;

/// <summary>Columns with a value for each, made by <see cref="Sql"/>.</summary>
public readonly record struct SqlPairs
{
    internal SqlPairs(IEnumerable<(string Column, string? Value)> pairs, string separator) => (Pairs, Separator) = (pairs, separator);

    internal IEnumerable<(string Column, string? Value)> Pairs { get; }

    internal string Separator { get; }
}
