using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <param name="Word">The first of those that mean the same.</param>
internal sealed record Meaning(string Word, string Kind);

/// <summary>What words mean to whoever asks in place of naming, in either language: "opens", "opener" and 张开 are one.</summary>
internal sealed partial class Meanings
{
    private static readonly string[] Endings = ["s", "es", "ed", "ing", "er", "ers", "or", "ors"];

    /// <summary>What people say around a deed, and the beginning of "the".</summary>
    private static readonly HashSet<string> Idle =
        [.. "help make use used when by as allow enable responsible t th".Split(' '), .. "的地得把将使让你我您人被能会用来去其时可以哪些个块条什么是有叫做作在了着需要请问并且同时和又既".Select(letter => $"{letter}")];

    /// <summary>What each way of saying something means; the words of a way are parted by blanks.</summary>
    private readonly Dictionary<string, IReadOnlyList<Meaning>> known = [];

    private readonly HashSet<string> vocabulary;
    private readonly Func<string, bool> isIdle;
    private int longest;

    /// <param name="rows">Each has words that mean the same.</param>
    /// <param name="isIdle">Whether a word that none of them has means nothing.</param>
    public Meanings(IReadOnlyCollection<JObject> rows, Func<string, bool> isIdle)
    {
        this.isIdle = isIdle;
        vocabulary = [.. rows.SelectMany(row => WordsOf($"{row["words"]}"))];
        // What others mean is known before them.
        foreach (var row in rows.OrderBy(row => $"{row["means"]}".Length > 0))
        {
            List<string[]> ways = [.. $"{row["words"]}".Split(';').Select(way => WordsOf(way).ToArray())];
            var meaning = $"{row["means"]}" is { Length: > 0 } means ? Read(means).Known : [new Meaning(string.Join(' ', ways[0]), $"{row["kind"]}")];
            foreach (var way in ways) known.TryAdd(string.Join(' ', way), meaning);
            longest = Math.Max(longest, ways.Max(way => way.Length));
        }
    }

    /// <summary>Those that it knows, for whoever misspells them.</summary>
    public IEnumerable<string> Words => vocabulary.Where(word => char.IsAsciiLetter(word[0])).SelectMany(word => new[] { word, $"{word}s" });

    public IEnumerable<KeyValuePair<string, IReadOnlyList<Meaning>>> BegunWith(string letters) => known.Where(way => way.Key.StartsWith(letters, StringComparison.Ordinal));

    public static bool IsIdle(string word) => Idle.Contains(word) || IdleWords.Asks(word) || IdleWords.Contains(word);

    /// <summary>What a text says, all its other words, and the last of these if it may be on its way to a known one.</summary>
    public (IReadOnlyList<Meaning> Known, IReadOnlyList<string> Others, string Begun) Read(string text)
    {
        var words = WordsOf(text).Select(Plain).ToList();
        List<Meaning> meant = [];
        List<string> others = [];
        for (var at = 0; at < words.Count;)
        {
            var length = Math.Min(longest, words.Count - at);
            while (length > 0 && !known.ContainsKey(string.Join(' ', words.GetRange(at, length)))) length--;
            if (length > 0) meant.AddRange(known[string.Join(' ', words.GetRange(at, length))]);
            else others.Add(words[at]);
            at += Math.Max(length, 1);
        }

        // Of "the big t" the last two begin "big toe".
        var begun = Enumerable.Range(1, longest).Reverse().Where(length => length <= others.Count && others.TakeLast(length).SequenceEqual(words.TakeLast(length)))
            .Select(length => string.Join(' ', others.TakeLast(length))).FirstOrDefault(end => !isIdle(end) && BegunWith(end).Any(), "");
        return (meant, others, begun);
    }

    /// <summary>Words of a text that aren't known yet mean only themselves. Blanks part them in Chinese, too.</summary>
    public void Learn(string text)
    {
        foreach (var word in text.Split([' ', ';']).Select(word => WordsOf(word).Select(Plain).ToArray()).Where(word => !word.All(isIdle)))
        {
            vocabulary.UnionWith(word);
            known.TryAdd(string.Join(' ', word), [new Meaning(string.Join(' ', word), "")]);
            longest = Math.Max(longest, word.Length);
        }
    }

    /// <summary>Chinese letters one by one.</summary>
    private static IEnumerable<string> WordsOf(string text) => Word().Matches(Owner().Replace(text.ToLowerInvariant(), "the")).Select(word => word.Value);

    /// <summary>"Opens", "opener" and "opening" are "open", and "breathing" is rather "breathe" than "breath".</summary>
    private string Plain(string word)
    {
        if (vocabulary.Contains(word) || IdleWords.Joins(word)) return word;
        var stems = from ending in Endings
                    where word.EndsWith(ending, StringComparison.Ordinal)
                    let stem = word[..^ending.Length]
                    from form in new[] { stem + 'e', stem, stem.Length > 2 && stem[^1] == stem[^2] ? stem[..^1] : stem }
                    select form;
        return stems.Append(WordForms.Single(word)).FirstOrDefault(vocabulary.Contains, IdleWords.Asks(word) ? word : WordForms.Single(word));
    }

    [GeneratedRegex(@"\p{IsCJKUnifiedIdeographs}|[a-z0-9]+")]
    private static partial Regex Word();

    [GeneratedRegex(@"\b(?:your|ur|my|our|his|her|their|an?)\b")]
    private static partial Regex Owner();
}
