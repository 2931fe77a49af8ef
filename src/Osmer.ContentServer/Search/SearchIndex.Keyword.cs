using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using ToolGood.Words.Pinyin;

namespace Osmer.ContentServer;

internal sealed partial class SearchIndex
{
    /// <summary>How a name answers what was typed, the closest first.</summary>
    private enum Match
    {
        OwnName,
        OtherName,
        Initials,
        FirstWords,
        Beginning,
        Word,
        LooseInitials,
        Within,
        None,
    }

    /// <summary>In "ACL knee", the first word says more than the second.</summary>
    [GeneratedRegex("^[A-Z]{3,}$")]
    private static partial Regex Initialism();

    [GeneratedRegex(@"(?:^|;)(?:LU|LI|ST|SP|HT|SI|BL|KI|PC|TE|GB|LR|GV|CV)(\d+)(?:;|$)")]
    private static partial Regex PointCode();

    /// <param name="tissue">What it is made of, if that is bone or muscle.</param>
    private sealed class Keyword(JObject row, string? tissue)
    {
        /// <summary>Of a word that is only its first letter.</summary>
        private const int WordsOfLetter = 3;

        private readonly List<SpokenName> names = [.. NamesIn(row).Select(name => new SpokenName(name))];
        private readonly string sound = $"{row["keyword_pinyin"]}", initials = $"{row["keyword_cqlszx"]}";

        /// <summary>Whoever searches English names means a word by two or three letters, and no initials.</summary>
        private readonly bool isChinese = WordsHelper.HasChinese($"{row["res_name"]}");

        /// <summary>Of all its names, each as a whole.</summary>
        private HashSet<string> Sounds => field ??= [.. Pinyin.ToLowerInvariant().Split(';')];

        /// <summary>The words of each name in Latin letters that say what is meant, and how much one of their letters says.</summary>
        private IReadOnlyList<(IReadOnlyList<string> Words, int Weight)> Phrases => field ??= [.. LatinNames.Select(name => (WordForms.TellingWords(name), Initialism().IsMatch(name) ? WordsOfLetter : 1))];

        /// <summary>The words of its names in both languages; none of the Chinese one.</summary>
        private IReadOnlyList<IReadOnlyList<string>?> OwnWords => field ??= [.. OwnNames.Select(name => WordsHelper.HasChinese(name) ? null : WordForms.PlainWords(name))];

        public string Name { get; } = $"{row["res_name"]}";

        /// <summary>In both languages.</summary>
        public string[] OwnNames { get; } = [.. NamesIn(row).Take(2)];

        public string[] Nicknames { get; } = [.. NamesIn(row).Skip(2)];

        /// <summary>How the name sounds, then its other names: people say 心脏 for 心.</summary>
        public string Pinyin { get; } =
            $"{row["keyword_pinyin"]};{WordsHelper.GetPinyin(string.Join(';', NamesIn(row).Skip(1).Where(name => !new SpokenName(name).IsCode)))}";

        /// <summary>Exercises are called after muscles, which are meant by "bicep" rather than "Biceps curl".</summary>
        public bool IsMovement { get; } = $"{row["res_type"]}" == "animation";

        /// <summary>The body comes first, then what it does, then its acupoints.</summary>
        public int Rank => IsMovement ? 1 : $"{row["res_type"]}".StartsWith("acu", StringComparison.Ordinal) ? 2 : 0;

        public bool IsOfBody => Rank == 0;

        public bool IsPoint => Rank == 2;

        /// <summary>Whether it is a view of many acupoints.</summary>
        public bool HasPoints { get; } = $"{row["res_type"]}" == "acu";

        public string? Tissue => tissue;

        /// <summary>Those in Latin letters; only they are misspelt.</summary>
        public IReadOnlyList<string> LatinNames => field ??= [.. NamesIn(row).Where(name => !WordsHelper.HasChinese(name))];

        /// <summary>How many letters the name of this muscle has, if the whole of it stands in a text; else 0.</summary>
        public int MuscleWithin(SpokenName text) =>
            tissue == Muscle ? names.Where(name => (!IsNickname(name) || name.Letters.Contains('肌')) && !IdleWords.IsKind(name.Letters) && name.IsWithin(text)).Select(name => name.Letters.Length).DefaultIfEmpty().Max() : 0;

        /// <summary>Whether its own name stands in a text, in either language.</summary>
        public bool IsNamedIn(SpokenName text, IReadOnlySet<string> words) => OwnWords.Zip(names).Any(name => name.First is null ? name.Second.IsWithin(text) : name.First.All(words.Contains));

        /// <summary>Whether more than half of a text is its name, in either language.</summary>
        public bool IsMostOf(SpokenName text) => names.Take(2).Any(name => name.Letters.Length * 2 > text.Letters.Length && name.IsWithin(text));

        public IReadOnlyList<NearName> NearNames => field ??= [.. LatinNames.Select(name => new NearName(name))];

        /// <summary>An acupoint's number on its meridian, and those that lie on none behind them; 0 for all else.</summary>
        public int PlaceOnLine { get; } = PointCode().Match($"{row["keyword_list"]}") is { Success: true } code
            ? int.Parse(code.Groups[1].Value, System.Globalization.CultureInfo.InvariantCulture)
            : $"{row["res_type"]}" == "acu_single" ? int.MaxValue : 0;

        public bool IsNamedWith(SpokenName typed) => names[0].Has(typed);

        /// <summary>Whether it is called just so, in either language.</summary>
        public bool HasForName(SpokenName typed) => names.Exists(name => !IsNickname(name) && name.Letters == typed.Letters);

        public bool HasInName(SpokenName typed) => names.Exists(name => !IsNickname(name) && name.Has(typed));

        /// <summary>Whether a word of everybody that it is also called may be on its way. Of "Hartmann's pouch" nobody has typed but the beginning.</summary>
        public bool IsBegunBy(SpokenName typed) => IsOfBody && LatinNames.Any(name => char.IsAsciiLetterLower(name[0]) && new SpokenName(name) is var whole && whole.Has(typed, 0) && !whole.BeginsWithWords(typed));

        /// <param name="words">Each in its forms.</param>
        public bool IsNamedWith(IReadOnlyCollection<SpokenName[]> words) => words.Count > 0 && words.All(forms => ClosenessOf(names[0], forms) <= Match.Word);

        /// <summary>Whether what was typed is one of its names, or a part of its own one.</summary>
        /// <param name="words">The same in its words.</param>
        public bool IsNamedWith(SpokenName typed, IReadOnlyCollection<SpokenName[]> words) =>
            ClosenessTo(typed) <= Match.Initials || ClosenessOf(names[0], typed) <= Match.Word || (isChinese && Pinyin.StartsWith(typed.Letters, AnyCase)) || IsNamedWith(words);

        /// <param name="typed">A name, or its beginning.</param>
        /// <param name="isShort">It was typed in capitals, as initials are.</param>
        public Match ClosenessTo(SpokenName typed, bool isShort = false)
        {
            // Points of the ear are called as parts of the body are, which come first.
            if (names[0].Letters == typed.Letters) return IsOfBody || isChinese || IsPronounced(typed.Letters) ? Match.OwnName : Match.OtherName;
            var closest = names.Min(name => IsNickname(name) && char.IsAscii(typed.Letters[0]) ? WordsOnly(ClosenessOf(name, typed)) : ClosenessOf(name, typed));
            return closest == Match.OtherName || IsPronounced(typed.Letters) ? Match.OtherName
                : (isChinese && (initials.Equals(typed.Letters, AnyCase) || Sounds.Contains(typed.Letters))) || (isShort && IsShortened(typed)) ? Match.Initials
                : closest <= Match.Beginning ? closest
                : Pinyin.StartsWith(typed.Letters, AnyCase) ? Match.Beginning
                : closest == Match.Word || (isChinese && initials.StartsWith(typed.Letters, AnyCase)) ? Match.Word
                : IsShortened(typed) ? Match.LooseInitials
                : isShort && typed.Letters.Length <= MostInitials ? Match.None
                : closest;
        }

        /// <param name="words">Each in its forms. A name must have them all, or it and the own name together: "behind the ear" is no rear end that is also called a behind.</param>
        public Match ClosenessTo(IReadOnlyCollection<SpokenName[]> words)
        {
            // A code may stand beside any name.
            if (words.Any(forms => forms[0].Letters.Any(char.IsAsciiDigit))) return words.Max(forms => forms.Min(form => ClosenessTo(form)));
            var meant = names.FindAll(name => !IsDescription(name) || IsToldBy(name, words));
            var closest = meant.Min(name => words.Max(forms => ClosenessOf(name, forms)));
            return closest == Match.None && meant.Exists(name => words.All(forms => ClosenessOf(name, forms) < Match.None || ClosenessOf(names[0], forms) < Match.None)) ? Match.Within : closest;
        }

        /// <param name="sound">Pinyin.</param>
        /// <param name="isWritten">Other letters than those of the name were typed, which only sound alike; else the pinyin itself, of whichever part.</param>
        public bool SoundsLike(string sound, bool isWritten) =>
            isWritten ? Pinyin.Split(';').Contains(sound, StringComparer.OrdinalIgnoreCase) : isChinese ? Pinyin.Contains(sound, AnyCase) : HasSyllables(sound);

        /// <summary>Whether its own name sounds just so.</summary>
        public bool IsPronounced(string pinyin) => sound.Equals(pinyin, AnyCase);

        /// <summary>Of Chinese names in an English search nobody types a part: "SIJ" is none of "LuYiSiJiao".</summary>
        private bool HasSyllables(string sound)
        {
            for (var place = Pinyin.IndexOf(sound, AnyCase); place >= 0; place = Pinyin.IndexOf(sound, place + 1, AnyCase))
                if (IsSyllable(place) && IsSyllable(place + sound.Length)) return true;
            return false;

            bool IsSyllable(int at) => at == 0 || at == Pinyin.Length || char.IsUpper(Pinyin[at]) || Pinyin[at] == ';' || Pinyin[at - 1] == ';';
        }

        /// <summary>Whether its name has just these words, in any order and form: "fibular head" is the head of the fibula, rather than a ligament of it.</summary>
        public bool IsSaidWith(IReadOnlyCollection<SpokenName[]> typed) =>
            typed.Count > 1 && names[0].Words.Where(word => !IdleWords.Contains(word) || IdleWords.IsTissue(word)).ToList() is var own && own.Count == typed.Count
            && typed.All(forms => Array.Exists(forms, form => own.Contains(form.Letters)));

        /// <summary>So many letters has the longest of its names that stands in what was typed, be it in another order: those that were typed so, and all.</summary>
        /// <param name="words">All that were typed.</param>
        /// <param name="meant">The same without slips.</param>
        public (int Typed, int Meant) LongestWithin(SpokenName typed, IReadOnlySet<string> words, IReadOnlySet<string> meant)
        {
            var within = names.Where(name => !IdleWords.IsKind(name.Letters) && name.IsWithin(typed)).Select(name => (name.Letters.Length, name.Letters.Length));
            var said = Phrases.Where(phrase => phrase.Words.Count > 0 && phrase.Words.All(meant.Contains) && (!phrase.Words.All(IdleWords.IsKind) || meant.All(IdleWords.IsKind)))
                .Select(phrase => (phrase.Words.Where(words.Contains).Sum(word => word.Length) * phrase.Weight, phrase.Words.Sum(word => word.Length) * phrase.Weight));
            return within.Concat(said).DefaultIfEmpty().Max();
        }

        /// <summary>Chinese names are also typed without a part of them: 股骨髁 for 股骨内侧髁.</summary>
        public bool HasInOrder(SpokenName typed) => names.Exists(name => name.HasInOrder(typed));

        /// <summary>The word itself comes first; the others answer only as words, for "tallus" has to do with "talli", but not with "crystalline".</summary>
        private static Match ClosenessOf(SpokenName name, SpokenName[] forms) =>
            forms.Min(form => name.Letters.Contains(form.Letters, StringComparison.Ordinal) && (form == forms[0] || name.HasWord(form)) ? ClosenessOf(name, form) : Match.None);

        /// <summary>Such as "the muscle at the back of the lower leg", which is no muscle of the lower back.</summary>
        private bool IsDescription(SpokenName name) => IsNickname(name) && name.Breaks.Count > 1 && name.Words.First() is "the" or "what";

        private static bool IsToldBy(SpokenName name, IReadOnlyCollection<SpokenName[]> words) =>
            name.Words.All(word => IdleWords.Asks(word) || IdleWords.Contains(word) || words.Any(forms => Array.Exists(forms, form => form.Letters == word)));

        private static Match WordsOnly(Match match) => match == Match.Within ? Match.None : match;

        /// <summary>Neither its name nor that in the other language. Nobody means letters within a word of these: the anus is no part of "manus".</summary>
        private bool IsNickname(SpokenName name) => names.IndexOf(name) > 1;

        private static Match ClosenessOf(SpokenName name, SpokenName typed) =>
            !name.Letters.Contains(typed.Letters, StringComparison.Ordinal) ? Match.None
            : name.Letters == typed.Letters ? Match.OtherName
            : name.BeginsWithWords(typed) ? Match.FirstWords
            : name.Has(typed, 0) ? Match.Beginning
            : name.Breaks.Any(place => name.Has(typed, place)) ? Match.Word
            : name.Has(typed) ? Match.Within
            : Match.None;

        private static IEnumerable<string> NamesIn(JObject row) => $"{row["res_name"]};{row["keyword_list"]}".Split(';');

        private bool IsShortened(SpokenName typed) =>
            typed.Letters.Length >= FewestInitials && names.Exists(name => name.Breaks.Count >= typed.Letters.Length - 1 && name.Initials == typed.Letters);
    }
}
