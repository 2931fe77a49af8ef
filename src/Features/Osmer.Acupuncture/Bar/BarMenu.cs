namespace Osmer.Acupuncture;

/// <summary>What the bar shows of one thing: its two title lines, and a group of rows for each of its buttons.</summary>
public sealed record BarMenu(string Name, string Code, IReadOnlyList<IGrouping<string, RowMap>> Groups)
{
    public static readonly BarMenu Empty = new("", "", []);

    /// <summary>Makes it anew from the tables, for when their language has changed.</summary>
    internal Func<BarMenu>? Source { get; init; }

    internal static BarMenu From(Func<BarMenu> source) => source() with { Source = source };

    internal BarMenu ReadAgain() => Source is null ? this : From(Source);
}
