namespace Osmer.ContentServer;

/// <summary>Writes what somebody typed in the letters of the names: simplified ones for traditional, and pinyin without its tones.</summary>
internal static class TypedLetters
{
    private const string Toned = "āáǎàēéěèīíǐìōóǒòūúǔùǖǘǚǜ", Plain = "aaaaeeeeiiiioooouuuuvvvv";

    private static readonly Lazy<Dictionary<char, char>> Simplified = new(Read);

    public static string Of(string text) => string.Concat(text.ToLowerInvariant().Select(letter => Simplified.Value.GetValueOrDefault(letter, letter)));

    /// <summary>Each line has a simplified letter, then the traditional ones that it stands for.</summary>
    private static Dictionary<char, char> Read()
    {
        using var lines = new StreamReader(typeof(TypedLetters).Assembly.GetManifestResourceStream("TraditionalLetters.txt")!);
        var letters = Toned.Zip(Plain).ToDictionary(pair => pair.First, pair => pair.Second);
        while (lines.ReadLine() is { Length: > 0 } line)
            foreach (var traditional in line.AsSpan(1)) letters[traditional] = line[0];
        return letters;
    }
}
