using System.Text.RegularExpressions;
using Osmer.Content.Body;

namespace Osmer.Content.Parts;

/// <summary>What people read as the names of parts and groups when the body was last built and don't any more, and all places that still call them so.</summary>
public sealed class FormerWords
{
    private static readonly HashSet<string> Texts = [".csv", ".xml"];

    /// <summary>The two tables that are the names.</summary>
    private const string Names = "body/";

    /// <summary>The words of panels have a list of their own.</summary>
    private const string Panels = "ui/";

    /// <summary>Each with what the part is called now, or nothing when it has gone.</summary>
    private readonly Dictionary<string, string?> former = new(StringComparer.OrdinalIgnoreCase);

    private readonly Regex? words;

    /// <param name="before">The body as it was last built.</param>
    /// <param name="now">The names as their author has changed them.</param>
    public FormerWords(BodyCatalogue before, PartNames now)
    {
        var present = now.Everywhere.Select(part => (part.Name, part.Chinese, part.English)).Concat(now.Groups.Select(group => (group.Name, group.Chinese, group.English)))
            .DistinctBy(named => named.Name).ToDictionary(named => named.Name);
        var known = present.Values.SelectMany(named => new[] { named.Chinese, named.English }).ToHashSet(StringComparer.OrdinalIgnoreCase);
        foreach (var (name, chinese, english) in before.Parts.Where(part => !part.IsAid).Select(part => (part.Name, part.Chinese, part.English))
            .Concat(before.Groups.Select(group => (group.Name, group.Chinese, group.English))))
        {
            var called = present.GetValueOrDefault(name);
            if (IsTold(chinese) && !known.Contains(chinese)) former.TryAdd(chinese, called.Chinese);
            if (IsTold(english) && !known.Contains(english)) former.TryAdd(english, called.English);
        }

        if (former.Count == 0) return;
        // The longest first: a name that holds a former one is right.
        var longer = known.Where(name => former.Keys.Any(word => name.Contains(word, StringComparison.OrdinalIgnoreCase)));
        words = new Regex(string.Join('|', former.Keys.Concat(longer).OrderByDescending(word => word.Length).Select(Pattern)), RegexOptions.IgnoreCase);
    }

    /// <summary>The places in tables, texts and decks, as far as they are no comments.</summary>
    /// <param name="content">The folder of the content.</param>
    public IEnumerable<string> PlacesIn(string content) => words is null ? [] :
        from file in Engine.OrdinaryFile.AllIn(content).Order(StringComparer.Ordinal)
        let place = Path.GetRelativePath(content, file).Replace('\\', '/')
        where Texts.Contains(Path.GetExtension(file)) && !place.StartsWith(Names, StringComparison.Ordinal) && !place.StartsWith(Panels, StringComparison.Ordinal)
        from line in Engine.OrdinaryFile.ReadLines(file).Index()
        where !line.Item.TrimStart(' ', '"').StartsWith('#')
        from Match word in words.Matches(line.Item)
        where former.ContainsKey(word.Value)
        select $"content/{place}:{line.Index + 1}:{word.Index + 1}: \"{word.Value}\" is no name any more{(former[word.Value] is { } called ? $"; the part is called \"{called}\" now" : "")}";

    /// <summary>A single Chinese letter is part of many words.</summary>
    private static bool IsTold(string word) => word.Length > 1;

    private static string Pattern(string word) => char.IsAscii(word[0]) ? $@"\b{Regex.Escape(word)}\b" : Regex.Escape(word);
}
