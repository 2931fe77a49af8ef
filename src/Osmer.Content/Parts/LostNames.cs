using System.Text.RegularExpressions;
using Osmer.Content.Body;

namespace Osmer.Content.Parts;

/// <summary>Names that parts and groups had when the body was last built and don't have any more, and all places that still call them so.</summary>
public sealed partial class LostNames
{
    private static readonly HashSet<string> Texts = [".csv", ".json", ".txt", ".text", ".xml", ".body", ".cs"];

    /// <summary>Each with what it is called now, or nothing.</summary>
    private readonly Dictionary<string, string?> lost;

    /// <param name="before">The body as it was last built.</param>
    /// <param name="now">The names as their author has changed them.</param>
    public LostNames(BodyCatalogue before, PartNames now)
    {
        HashSet<string> known = [.. now.Everywhere.Select(naming => naming.Name), .. now.Groups.Select(group => group.Name)];
        var old = before.Parts.Where(part => !part.IsAid).Select(part => (part.Name, part.Chinese, part.English))
            .Concat(before.Groups.Select(group => (group.Name, group.Chinese, group.English))).DistinctBy(named => named.Name).ToDictionary(named => named.Name);
        lost = old.Values.Where(named => !known.Contains(named.Name) && IsNoWord(named.Name))
            .ToDictionary(named => named.Name, named => now.WrittenFor(named.Chinese, named.English, name => !old.ContainsKey(name)));
    }

    /// <summary>The places in the texts of a folder, as far as they are no comments.</summary>
    /// <param name="folder">Where to look, also in all folders below.</param>
    /// <param name="name">The folder as messages name it.</param>
    public IEnumerable<string> PlacesIn(string folder, string name) => lost.Count == 0 || !Directory.Exists(folder) ? [] :
        from file in Engine.OrdinaryFile.AllIn(folder).Order(StringComparer.Ordinal)
        let place = Path.GetRelativePath(folder, file).Replace('\\', '/')
        where Texts.Contains(Path.GetExtension(file)) && !Compiled().IsMatch(place)
        from line in Engine.OrdinaryFile.ReadLines(file).Index()
        where !Comment().IsMatch(line.Item)
        from Match word in Name().Matches(line.Item)
        where IsLost(word.Value)
        select $"{name}/{place}:{line.Index + 1}:{word.Index + 1}: {Describe(word.Value)}";

    /// <summary>A name such as Wei may also be a word of a text.</summary>
    private static bool IsNoWord(string name) => name.AsSpan(1).ContainsAnyInRange('A', 'Z') || name.Contains('_');

    /// <summary>A star stands for both sides.</summary>
    private bool IsLost(string word) => "LR".All(side => lost.ContainsKey(word.Replace('*', side)));

    private string Describe(string word)
    {
        if (lost[word.Replace('*', 'L')] is not { } written) return $"expected the name of a part, found \"{word}\", which no part is called any more";
        var own = word.Contains("_R") ? written.Replace('*', 'R') : word.Contains("_L") ? written.Replace('*', 'L') : written;
        return $"expected {own}, as content/body/names.csv has it now, found \"{word}\"";
    }

    [GeneratedRegex("(^|/)(bin|obj)/")]
    private static partial Regex Compiled();

    [GeneratedRegex(@"^\s*(""?#|//)")]
    private static partial Regex Comment();

    [GeneratedRegex(@"[A-Za-z][A-Za-z0-9_*]*")]
    private static partial Regex Name();
}
