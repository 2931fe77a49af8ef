namespace Osmer.ContentServer;

/// <summary>The words of which names are made, and which of them somebody meant who wrote it a little differently.</summary>
internal sealed class Vocabulary
{
    /// <summary>Of shorter words any other would be a slip away.</summary>
    private const int Short = 3;

    private const int Few = 7;
    private const int Many = 9;

    /// <summary>A word that sounds alike is nearer than one with a letter too few.</summary>
    private const double OfSound = 0.2;

    /// <summary>"Hart" is rather the heart than a part of "hard palate".</summary>
    private const double OfPart = 0.3;

    /// <summary>Of two that are as near, the one is meant of which more names are made.</summary>
    private const double OfUse = 0.05;

    /// <summary>The word may still be on its way.</summary>
    private const double OfRest = 0.6;

    /// <summary>Hardly anybody is wrong about the first letter.</summary>
    private const double OfFirst = 0.2;

    /// <summary>"Solus" is rather soleus than soles.</summary>
    private const double OfEnd = 0.1;

    private const int MostMeant = 4;

    private readonly HashSet<string> known;
    private readonly List<Entry> words;

    /// <param name="names">In Latin letters.</param>
    public Vocabulary(IReadOnlyCollection<string> names)
    {
        known = [.. names.SelectMany(WordForms.WordsOf)];
        var uses =
            (from name in names.Where(name => !IsShortened(name)).Select(WordForms.WordsOf).Append(WordForms.All)
             from word in name
             where word.Length >= Short && word.All(char.IsAsciiLetter) && !NearName.IsLatin(word)
             select (Word: word, Single: WordForms.Single(word), IsWhole: name.Count == 1)).ToList();
        // A word is as usual in the one number as in the other.
        var rarities = uses.GroupBy(use => use.Single).ToDictionary(same => same.Key, same => (same.Any(use => use.IsWhole) ? 0 : OfPart) - (Math.Log(same.Count()) * OfUse));
        words = [.. uses.DistinctBy(use => use.Word).Select(use => new Entry(use.Word, Spelling.SoundOf(use.Word), rarities[use.Single]))];
    }

    /// <summary>"LES" and "SCM" are no words.</summary>
    public static bool IsShortened(string name) => name.Skip(1).Any(char.IsAsciiLetterUpper);

    /// <summary>Whoever types a word of some name means no other.</summary>
    public bool Knows(string word) => WordForms.Of(word).Any(known.Contains);

    /// <summary>Whether it stands in a name just so. "Palmars" doesn't, and may be the plural of a word as well as another with a slip.</summary>
    public bool Has(string word) => known.Contains(word);

    /// <summary>The words that may be meant, the likeliest first; none when none is near.</summary>
    /// <param name="allowed">So many slips, or as many as a word of its length bears.</param>
    /// <param name="mayBegin">It may still be on its way.</param>
    /// <param name="isAlone">No other words beside it tell whether it was meant: "vegas nerve" is one, a table no tubule.</param>
    public List<string> Meant(string typed, double? allowed = null, bool mayBegin = false, bool isAlone = true)
    {
        var sound = Spelling.SoundOf(typed);
        var most = Math.Min(typed.Length <= Short ? 0 : typed.Length <= Short + (isAlone ? 2 : 1) ? 1 : typed.Length <= Few ? 1.25 : typed.Length <= Many ? 2 : 3, allowed ?? double.MaxValue);
        var near = new List<(string Word, double Distance)>();
        foreach (var word in words)
        {
            if (word.Sound[0] != sound[0] && Spelling.Between(typed[0], word.Text[0]) == Spelling.Whole) continue;
            if (DistanceTo(word) is { } distance) near.Add((word.Text, distance + word.Rarity + (typed[0] == word.Text[0] ? 0 : OfFirst) + (typed.EndsWith(word.Text[^2..], StringComparison.Ordinal) ? 0 : OfEnd)));
        }

        // Not every word of a name stands in the plural anywhere.
        return near.Count == 0 && WordForms.Single(typed) is var single && single != typed ? Meant(single, allowed, mayBegin, isAlone)
            : [.. near.OrderBy(pair => pair.Distance).Take(MostMeant).Select(pair => pair.Word)];

        double? DistanceTo(Entry word)
        {
            var limit = most - (typed.Length == Short + 1 ? Math.Max(0, word.Rarity) : 0);
            if (Math.Abs(word.Text.Length - typed.Length) <= most + 1 || Math.Abs(word.Sound.Length - sound.Length) <= most)
            {
                var (seen, heard) = (Spelling.Slips(typed, word.Text), Spelling.Slips(sound, word.Sound) + OfSound);
                if ((typed.Length > Short && seen <= limit) || heard <= (sound.Length < Short ? 0 : limit) + OfSound) return (seen + heard) / 2;
            }

            if (!mayBegin || sound.Length <= Short || word.Sound.Length <= sound.Length) return null;
            var begun = (word.Text.StartsWith(typed, StringComparison.Ordinal) ? 0 : Spelling.Slips(sound, word.Sound.AsSpan(0, sound.Length))) + OfRest;
            return begun <= Math.Min(limit, Spelling.Whole) + OfSound ? begun : null;
        }
    }

    private sealed record Entry(string Text, string Sound, double Rarity);
}
