namespace Osmer.Core.Data;

/// <summary>Quoted names of tables or columns, made by <see cref="Sql"/>.</summary>
public readonly record struct SqlNames
{
    internal SqlNames(string text) => Text = text;

    internal string Text { get; }
}
