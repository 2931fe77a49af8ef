using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>The muscles that somebody asks for by what they do, in either language: "what opens the jaw", 张口的肌肉, "jaw opener". The content has the movements, and the words for them.</summary>
internal sealed partial class AskedMuscles
{
    private const string Movement = "movement", Part = "part", Deed = "deed", Way = "way", AnyMovement = "move";

    /// <summary>Fewer are the beginning of too many words.</summary>
    private const int FewestLetters = 2;

    private readonly Meanings meanings;
    private readonly List<(Reading Said, string[] Muscles)> actions;

    /// <param name="words">How people call movements, and what moves.</param>
    /// <param name="actions">What muscles do, and which do it, the strongest first.</param>
    public AskedMuscles(IReadOnlyCollection<JObject> words, IReadOnlyCollection<JObject> actions)
    {
        meanings = new(words, IsIdle);
        this.actions = [.. from row in actions from said in $"{row["action"]}".Split(';') select (Read(said), $"{row["muscles"]}".Split(';'))];
    }

    /// <summary>Those that it knows, for whoever misspells them: "radial deviation" is no slip.</summary>
    public IEnumerable<string> Words => meanings.Words.Concat(actions.SelectMany(action => action.Said.Rest));

    /// <summary>The names of those that do what a text says, the strongest first; null if it doesn't ask so.</summary>
    public IReadOnlyList<string>? In(string text)
    {
        var said = Read(PlaceOfMuscle().Replace(text, "muscle "));
        var asks = said.Others.Contains("muscle") || said.Others.Contains("肌");
        if (Doing(said, asks) is { } doing) return doing;
        if (MuscleInPlace().IsMatch(text) && said.WithoutPlace is var moving && moving.Has(Movement)) return Doing(moving, asks);
        if (!said.IsBare) return null;
        var isQuestion = asks || IdleWords.Asks(said.Others.FirstOrDefault(""));
        var each = OneByOne(text);
        if (each.Count > 1) return DoingAll(each, isQuestion);
        if (!isQuestion) return null;
        // "Does the b" may begin "the back" as well as "bends", and with "flexes and ad" another movement begins.
        var last = said.Begun.Split(' ')[^1];
        string[] begun = asks || said.Has(Part) ? [said.Begun, last, ""] : [said.Begun, last];
        return begun.Select(word => DoingMore(said with { Begun = word })).FirstOrDefault(more => more.Length > 0) ?? (asks && said.Has(Movement) ? [] : null);
    }

    /// <summary>Those of the longest movement that fits. Who says how or what moves besides means another one; who doesn't ask for a muscle must say nothing else at all, and what moves. The bottom is no part, for there is a bottom lip.</summary>
    private string[]? Doing(Reading said, bool asks) => actions
        .Where(action => action.Said.Moving.SetEquals(said.Moving) && action.Said.Rest.IsSubsetOf(said.Rest)
            && (asks || ((action.Said.Has(Part) || action.Said is { Moving.Count: > 0, Rest.Count: > 0 }) && said.Rest.Except(action.Said.Rest).All(IsIdle))))
        .OrderByDescending(action => action.Said.Rest.Count).Select(action => action.Muscles).FirstOrDefault();

    /// <summary>Those that make each of several movements; where one can't make them all, as "abduct and adduct", those that make any.</summary>
    /// <param name="isQuestion">Else only a muscle that makes them all is meant: "evert and plantar flex the foot", but not "flexion and extension of the knee".</param>
    private string[]? DoingAll(IReadOnlyCollection<(Reading Said, Reading WithPart)> each, bool isQuestion)
    {
        var exactly = each.Select(one => Doing(one.Said, asks: true) ?? Doing(one.WithPart, asks: true) ?? []).ToList();
        if (Shared(exactly) is var all && (all.Length > 0 || (isQuestion && each.Any(one => one.WithPart.JustMoves)))) return all;
        if (!isQuestion) return null;
        // The muscle that "extends and adducts the arm" doesn't straighten it, but moves it back.
        var somehow = each.Select(one => actions.Where(action => action.Said.Rest.Count == 0 && one.WithPart.Moving.IsSubsetOf(action.Said.Moving)).SelectMany(action => action.Muscles));
        return Shared(somehow) is [_, ..] most ? most : [.. exactly.SelectMany(muscles => muscles).Distinct()];

        static string[] Shared(IEnumerable<IEnumerable<string>> muscles) => [.. muscles.Aggregate(Enumerable.Intersect)];
    }

    /// <summary>While a question is on its way, those that do what may be said next.</summary>
    private string[] DoingMore(Reading said)
    {
        var ways = said.Begun.Length == 0 ? [] : meanings.BegunWith(said.Begun)
            // With "h" rather a hip begins than a humerus.
            .Where(way => said.Begun.Length > FewestLetters || way.Key == way.Value[0].Word).Select(way => way.Value).ToList();
        var begun = ways.SelectMany(words => words).ToHashSet();
        if (!said.Has(Movement) && !begun.Any(word => word.Kind == Movement)) return [];
        var moving = said.Moving;
        if (said.JustMoves && !ways.Exists(words => words is [{ Kind: Way }]) && (said.Has(Part) || begun.Any(word => word.Kind == Part)))
        {
            // What moves the elbow bends or straightens it, but "move the eye outw" says whither.
            moving = [.. moving.Where(word => word.Kind == Part)];
            begun.RemoveWhere(word => word.Kind != Part);
        }

        var more = actions.Where(action => moving.IsSubsetOf(action.Said.Moving) && action.Said.Rest.Count == 0 && (said.Begun.Length == 0 || action.Said.Moving.Except(moving).Any(begun.Contains))).ToList();
        var fewest = more.Select(action => action.Said.Moving.Count).DefaultIfEmpty().Min();
        return
        [
            .. from action in more
               where action.Said.Moving.Count == fewest
               from muscle in action.Muscles.Index()
               group muscle.Index by muscle.Item into places
               // What people ask for in many ways is meant rather than what hardly anybody does.
               orderby places.Min(), -places.Count(place => place == places.Min())
               select places.Key,
        ];
    }

    /// <summary>"Bends the hip and straightens the knee" as two. Where only one of them names a part, as in "flexes and adducts the wrist", it moves in both.</summary>
    private List<(Reading Said, Reading WithPart)> OneByOne(string text)
    {
        List<List<Meaning>> movements = [[]];
        foreach (var clause in And().Split(text).Select(clause => Read(clause).Known))
        {
            // "Laterally" belongs to what follows it: "extends and laterally rotates".
            if (clause.Any(IsMovement) && movements[^1].Exists(IsMovement)) movements.Add([]);
            foreach (var word in clause)
            {
                if (IsMovement(word) && movements[^1].Exists(IsMovement)) movements.Add([]);
                movements[^1].Add(word);
            }
        }

        return [.. movements.Select((words, place) => (Reading.Of(words), Reading.Of([.. words, .. PartsOf(place)])))];

        static bool IsMovement(Meaning word) => word.Kind == Movement;

        // Its own, or those that are named next, or else last.
        List<Meaning> PartsOf(int place) =>
            movements.Skip(place).Concat(movements.Take(place).Reverse()).Select(words => words.FindAll(word => word.Kind == Part)).FirstOrDefault(parts => parts.Count > 0, []);
    }

    private Reading Read(string text)
    {
        var (known, others, begun) = meanings.Read(text);
        return new(known, others, begun);
    }

    private static bool IsIdle(string word) => word is "muscle" or "肌" or "肉" || Meanings.IsIdle(word);

    [GeneratedRegex(@"\band\b|[&,，、和并且及与又]|同时")]
    private static partial Regex And();

    /// <summary>"The muscle in the arm that bends the elbow" doesn't bend the arm.</summary>
    [GeneratedRegex(@"^.*\bmuscles?\b.*\b(?:that|which)\b")]
    private static partial Regex PlaceOfMuscle();

    /// <summary>Nor does "what muscle in the arm bends the elbow".</summary>
    [GeneratedRegex(@"\bmuscles? (?:in|of|on|at)\b")]
    private static partial Regex MuscleInPlace();

    /// <param name="Known">What a text says of movements.</param>
    /// <param name="Others">All other words.</param>
    /// <param name="Begun">The last of them, if it may be on its way to a known one.</param>
    private sealed record Reading(IReadOnlyList<Meaning> Known, IReadOnlyList<string> Others, string Begun)
    {
        public HashSet<Meaning> Moving { get; } = [.. Known.Where(word => word.Kind != Deed)];

        public HashSet<string> Rest { get; } = [.. Known.Where(word => word.Kind == Deed).Select(word => word.Word), .. Others.Where(word => !IsIdle(word))];

        /// <summary>What follows the first part.</summary>
        public Reading WithoutPlace => new([.. Known.SkipWhile(word => word.Kind != Part).Skip(1)], Others, Begun);

        /// <summary>Whether it doesn't say how.</summary>
        public bool JustMoves => Moving.Where(word => word.Kind != Part).ToList() is [{ Word: AnyMovement }];

        public bool IsBare => Rest.All(Begun.Split(' ').Contains);

        public static Reading Of(IReadOnlyList<Meaning> words) => new(words, [], "");

        public bool Has(string kind) => Known.Any(word => word.Kind == kind);
    }
}
