using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>What somebody asks for by its kind and where it lies, in either language: "nerves of the knee", 膝盖的神经. The content has the places.</summary>
/// <param name="places">What lies at each.</param>
/// <param name="names">Those of all structures: "left facial nerve" is one of them, and not what lies in the face.</param>
internal sealed partial class AskedPlaces(IEnumerable<JObject> places, IEnumerable<string> names)
{
    private readonly Dictionary<string, string[]> known =
        (from row in places from asked in $"{row["asked"]}".Split(';') select (Asked: Plain(asked), Parts: $"{row["parts"]}".Split(';')))
        .ExceptBy(names.Select(Plain), pair => pair.Asked).DistinctBy(pair => pair.Asked).ToDictionary();

    /// <summary>The names of what lies there, the chief first; null if a text says anything else.</summary>
    public IReadOnlyList<string>? In(string text) => known.GetValueOrDefault(Plain(text));

    /// <summary>"What bones are in the left hand" is "bone hand". Behind the knee lies something else than in it.</summary>
    private static string Plain(string text) =>
        string.Join(' ', WordForms.PlainWords(Around().Replace(text, "")).Where(word => IdleWords.IsKind(word) || !(IdleWords.Asks(word) || IdleWords.Contains(word))).Order());

    /// <summary>What stands around place and kind in a language that writes no blanks.</summary>
    [GeneratedRegex(@"[左右]侧?|(?:[上里中]面?)?[的有]|部位|周围|附近|哪[些个]|什么|(?:多少|几)[块条根]?|[是叫都]|(?<=\p{IsCJKUnifiedIdeographs}) ")]
    private static partial Regex Around();
}
