using System.Text.RegularExpressions;

namespace Osmer.ContentServer;

/// <summary>
/// A name, or what somebody typed, as words that may be a little off: with a slip of the finger, as one hears it, or in Latin.
/// "Siatic nerve", "femer" and "nervus radialis" lie near names that they aren't.
/// </summary>
internal sealed partial class NearName
{
    /// <summary>Words that say of what kind a structure is, which in Latin stands first, and what anatomists' Latin says otherwise than English.</summary>
    private static readonly Dictionary<string, string> Latin = new()
    {
        ["musculus"] = "muscle", ["musculi"] = "muscle", ["m"] = "muscle", ["mm"] = "muscle",
        ["nervus"] = "nerve", ["nervi"] = "nerve", ["n"] = "nerve", ["nn"] = "nerve",
        ["arteria"] = "artery", ["arteriae"] = "artery", ["a"] = "artery", ["aa"] = "artery",
        ["vena"] = "vein", ["venae"] = "vein", ["v"] = "vein", ["vv"] = "vein",
        ["os"] = "bone", ["ossa"] = "bone",
        ["ligamentum"] = "ligament", ["ligamenta"] = "ligament", ["lig"] = "ligament", ["ligg"] = "ligament",
        ["articulatio"] = "joint", ["articulationes"] = "joints", ["costa"] = "rib", ["costae"] = "ribs", ["pulmo"] = "lung", ["pulmones"] = "lungs",
        ["coxae"] = "hip", ["genus"] = "knee", ["cubiti"] = "elbow", ["humeri"] = "shoulder", ["manus"] = "hand", ["pedis"] = "foot",
        ["prima"] = "first", ["secunda"] = "second", ["tertia"] = "third",
        ["communis"] = "common", ["commune"] = "common", ["magna"] = "great", ["parva"] = "small",
        ["profundus"] = "deep", ["profunda"] = "deep", ["dexter"] = "right", ["dextra"] = "right", ["sinister"] = "left", ["sinistra"] = "left",
    };

    /// <summary>What names do without, and what nobody misses in them.</summary>
    private static readonly HashSet<string> Optional = ["the", "of", "in", "and", "left", "right", "muscle", "muscles", "bone", "bones"];

    private static readonly Dictionary<string, string> Opposite = new() { ["left"] = "right", ["right"] = "left" };

    /// <summary>The endings by which Latin and English forms of a word differ, the longest first: radialis and radial, subclavia and subclavian.</summary>
    private static readonly string[] Endings =
    [
        "oidalis", "oidale", "oideus", "oideum", "oidea", "arius", "arium", "ianus", "iana", "icus", "icum", "eous", "aria", "alis", "aris", "atum", "atus",
        "oid", "eal", "eus", "eum", "ius", "ium", "ous", "ior", "ale", "are", "ary", "ata", "ate", "ica", "ian", "ens", "ent",
        "ea", "ia", "ii", "us", "um", "is", "al", "ar", "ic", "ae", "id", "es", "a", "e", "i", "y", "s",
    ];

    private readonly Word[] words;
    private readonly string whole;

    /// <param name="text">What was typed, or a name.</param>
    /// <param name="known">The words of all names: whoever types one of them means no other.</param>
    public NearName(string text, IReadOnlySet<string>? known = null)
    {
        words = [.. Separator().Split(text.ToLowerInvariant()).Where(word => word.Length > 0).Select(word => new Word(word, known))];
        whole = string.Concat(words.Select(word => word.Sound));
    }

    /// <summary>Its words, with the endings in which Latin and English differ and without.</summary>
    public IEnumerable<string> Words => words.SelectMany(word => new[] { word.Text, word.Stem });

    /// <summary>The same with its first words in English, if they are Latin; nothing otherwise.</summary>
    public static string? InEnglish(string typed)
    {
        var parts = Separator().Split(typed.ToLowerInvariant()).Where(word => word.Length > 0).ToArray();
        // A single letter is an abbreviation only in front of a name, and "a heart" is English.
        return parts.Length > 1 && Latin.TryGetValue(parts[0], out var kind) && (parts[0] != "a" || typed.Contains("a.", StringComparison.OrdinalIgnoreCase))
            ? string.Join(' ', parts[1..].Select(word => word.Length > 2 ? Latin.GetValueOrDefault(word, word) : word).Append(kind))
            : null;
    }

    /// <summary>Whether anatomists' Latin has it for what names say in English.</summary>
    public static bool IsLatin(string word) => Latin.ContainsKey(word);

    /// <summary>How far a name lies from what was typed: 0 for the same words, and nothing when it can't be meant.</summary>
    public double? DistanceTo(NearName name)
    {
        if (words.Length == 0 || name.words.Length == 0) return null;
        var left = name.words.ToList();
        var sum = 0d;
        foreach (var word in words)
        {
            // The last word may still be on its way.
            var (nearest, distance) = left.Select(other => (other, word.DistanceTo(other, mayBegin: word == words[^1]))).DefaultIfEmpty().MinBy(pair => pair.Item2 ?? double.MaxValue);
            if (distance is { } near)
            {
                sum += near;
                left.Remove(nearest!);
            }
            else if (!Optional.Contains(word.Text))
            {
                // Blanks are forgotten, too, or set where there are none.
                return Word.Slips(whole, name.whole, words.Sum(typed => typed.Doubtful)) is { } slips ? slips + 0.5 : null;
            }
        }

        // Whoever names a side means no vessel of the other.
        if (left.Exists(word => Opposite.TryGetValue(word.Text, out var side) && Array.Exists(words, typed => typed.Text == side))) sum++;
        // Of "Femoral nerve" and "Femoral branch of genitofemoral nerve" the first is meant.
        return sum + left.Count(word => !Optional.Contains(word.Text)) * 0.4;
    }

    [GeneratedRegex(@"[^\p{L}\p{N}]+")]
    private static partial Regex Separator();

    private sealed class Word
    {
        /// <summary>Words of so few letters can't be off by any.</summary>
        private const int Short = 3;

        /// <summary>With more slips a word of so few would be any other: "table" the ureter.</summary>
        private const int Few = 7;

        private const int Many = 9;

        private readonly string[] forms;

        public Word(string text, IReadOnlySet<string>? known)
        {
            (Text, Sound, forms) = (text, Spelling.SoundOf(text), [.. WordForms.Of(text)]);
            var ending = Endings.FirstOrDefault(ending => text.Length >= ending.Length + 2 && text.EndsWith(ending, StringComparison.Ordinal)) ?? "";
            Stem = Spelling.SoundOf(text[..^ending.Length]);
            Doubtful = known?.Contains(text) == true || (Stem.Length > Short && known?.Contains(Stem) == true) ? 0 : text.Length;
        }

        public string Text { get; }

        public string Stem { get; }

        /// <summary>So many of its letters may be slips.</summary>
        public int Doubtful { get; }

        /// <summary>As one would write down what one hears.</summary>
        public string Sound { get; }

        public double? DistanceTo(Word other, bool mayBegin)
        {
            if (Text == other.Text) return 0;
            // Both have an ending, or the stem is long enough: "corium" is no "cor".
            if ((Stem == other.Stem && (Stem.Length > Short || (Stem.Length < Sound.Length && Stem.Length < other.Sound.Length))) || forms.Contains(other.Text)) return 0.3;
            if (Slips(Sound, other.Sound, Doubtful) is { } slips) return slips + 0.2;
            return mayBegin && Sound.Length > Short + 1 && other.Sound.Length > Sound.Length ? Slips(Sound, other.Sound[..Sound.Length], Doubtful) + 1.2 : null;
        }

        /// <summary>How many letters are wrong, missing, too many or in the wrong order; nothing when it is too many.</summary>
        /// <param name="typed">So many were typed that may be wrong.</param>
        public static double? Slips(string one, string other, int typed)
        {
            if (one.Length == 0 || other.Length == 0) return null;
            // Hardly anybody is wrong about the first letter.
            var beginsRight = one[0] == other[0];
            var allowed = typed <= Short || (typed <= Few && !beginsRight) ? 0 : typed <= Few || !beginsRight ? 1 : typed <= Many ? 2 : 3;
            if (Math.Abs(one.Length - other.Length) > allowed) return null;
            int[] before = [], last = [.. Enumerable.Range(0, other.Length + 1)];
            for (var i = 1; i <= one.Length; i++)
            {
                var row = new int[other.Length + 1];
                row[0] = i;
                for (var j = 1; j <= other.Length; j++)
                {
                    row[j] = Math.Min(Math.Min(last[j], row[j - 1]) + 1, last[j - 1] + (one[i - 1] == other[j - 1] ? 0 : 1));
                    if (i > 1 && j > 1 && one[i - 1] == other[j - 2] && one[i - 2] == other[j - 1]) row[j] = Math.Min(row[j], before[j - 2] + 1);
                }

                (before, last) = (last, row);
            }

            return last[^1] <= allowed ? last[^1] + (beginsRight ? 0 : 1.5) : null;
        }
    }
}
