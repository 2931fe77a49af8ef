using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Osmer.Content.Body;

namespace Osmer.Content.Parts;

/// <summary>The parts of the body in their fixed order, and the short texts by which tables pick some of them.</summary>
/// <param name="parts">The parts.</param>
/// <param name="otherSets">Sets that hold some of them once more.</param>
/// <param name="looseGroups">Groups of which each part is a whole by itself.</param>
public sealed class PartList(IReadOnlyList<PartEntry> parts, IEnumerable<string>? otherSets = null, IReadOnlySet<string>? looseGroups = null)
{
    public const int Hidden = 0, Ghost = 2, HiddenForGood = 4;

    public const string Middle = "middle";

    /// <summary>Begins the list of a view that shows another body than the male one.</summary>
    public const string Body = "body=";

    private const int Shown = -1;
    private const char Perhaps = '?';
    private const string FemaleBody = Body + "female ", BothBodies = Body + "both ";

    private static readonly Dictionary<string, Func<PartEntry, string>> Properties = new()
    {
        ["name"] = part => part.Name,
        ["set"] = part => part.Set,
        ["tissue"] = part => part.Tissue,
        ["region"] = part => part.Region,
        ["system"] = part => part.System,
        ["layer"] = part => part.Layer.ToString(),
        ["group"] = part => part.Group,
        ["side"] = SideOf,
    };

    /// <summary><c>height=1090..1480</c>: what lies wholly between two heights, in the millimetres of the body's description.</summary>
    private static readonly Regex Between = new(@"^height=(\d{1,4})\.\.(\d{1,4})$", RegexOptions.CultureInvariant);

    public static readonly PartList Empty = new([]);

    private readonly ILookup<string, PartEntry> byName = parts.ToLookup(part => part.Name);

    /// <summary>Many rows pick the same.</summary>
    private readonly ConcurrentDictionary<string, IReadOnlyList<PartEntry>> known = [];

    /// <summary>The parts of the body, without the aids.</summary>
    public IReadOnlyList<PartEntry> All { get; } = [.. parts.Where(part => !part.IsAid)];

    public IEnumerable<PartEntry> Aids => parts.Where(part => part.IsAid);

    public IReadOnlySet<string> Sets { get; } = parts.Select(part => part.Set).Concat(otherSets ?? []).ToHashSet();

    public static string SideOf(PartEntry part) => part.Name.Contains("_L") ? "L" : part.Name.Contains("_R") ? "R" : Middle;

    public PartEntry? Find(string name) => byName[name].FirstOrDefault();

    /// <summary>The structure that a part is a piece of, as the hip bone is for its three; else the part itself.</summary>
    public IEnumerable<PartEntry> WholeOf(PartEntry piece) =>
        piece.Group.Length == 0 || looseGroups?.Contains(piece.Group) == true ? [piece] : All.Where(part => part.Group == piece.Group);

    /// <summary>
    /// Picks by the name of a part or a group, or by properties joined with &amp;, such as <c>set=JR&amp;layer=1</c>;
    /// != turns a condition round, * stands for any letters, and a ? at the end says that there may be none.
    /// </summary>
    /// <exception cref="FormatException">Tells what was expected when nothing is found.</exception>
    public IReadOnlyList<PartEntry> Pick(string selector) => known.GetOrAdd(selector, FindAll);

    private IReadOnlyList<PartEntry> FindAll(string selector)
    {
        IEnumerable<PartEntry> found = selector.StartsWith("set=", StringComparison.Ordinal) ? parts : All;
        foreach (var condition in selector.TrimEnd(Perhaps).Split('&'))
        {
            if (Between.Match(condition) is { Success: true } heights)
            {
                found = found.Where(part => LiesBetween(part, int.Parse(heights.Groups[1].Value), int.Parse(heights.Groups[2].Value)));
                continue;
            }
            var equals = condition.IndexOf('=');
            var other = equals > 0 && condition[equals - 1] == '!';
            var property = equals < 0 ? "name" : condition[..equals].TrimEnd('!');
            var value = Properties.GetValueOrDefault(property)
                ?? throw new FormatException($"expected one of {string.Join(", ", Properties.Keys)} before the =, found \"{property}\"");
            var fits = Matcher(condition[(equals + 1)..]);
            found = found.Where(part => (fits(value(part)) || (equals < 0 && fits(part.Group))) != other);
        }
        var picked = found.ToList();
        return picked.Count > 0 || selector.EndsWith(Perhaps)
            ? picked
            : throw new FormatException($"expected the name of a part, or properties that some part has; nothing is found by \"{selector}\"");
    }

    /// <summary>How closely a name or pattern that picks a part names it: by its own name rather than by its group's, then by the letters besides stars.</summary>
    public static (bool ByItsName, int Letters) ClosenessOf(string pattern, PartEntry part) =>
        (Matcher(pattern.TrimEnd(Perhaps))(part.Name), pattern.Count(letter => letter is not ('*' or Perhaps)));

    /// <summary>Reads a list of selectors with the state that each gives its parts, such as <c>set=GG set=JR:0 GuGu_L:-3</c>; later ones overrule earlier ones.</summary>
    public IReadOnlyList<(PartEntry Part, int State)> PickStates(string text) => PickStates(text, Pick);

    /// <summary>The same for what a view shows: the male body, or the female one if the list begins with <c>body=female</c>; <c>body=both</c> leaves nothing out.</summary>
    public IReadOnlyList<(PartEntry Part, int State)> PickView(string text) =>
        text.StartsWith(BothBodies, StringComparison.Ordinal) ? PickStates(text[BothBodies.Length..])
        : text.StartsWith(FemaleBody, StringComparison.Ordinal) ? PickStates(text[FemaleBody.Length..], selector => PickIn(Presence.Female, selector))
        : PickStates(text, selector => PickIn(Presence.Male, selector));

    private static Func<string, bool> Matcher(string pattern) => pattern.Split('*') is [var start, .. var between, var end] ? text => HasInOrder(text, start, between, end) : pattern.Equals;

    /// <summary>Each piece is taken where it first comes: a regular expression would try all places of all pieces, and with many stars never end.</summary>
    private static bool HasInOrder(string text, string start, string[] between, string end)
    {
        if (!text.StartsWith(start, StringComparison.Ordinal)) return false;
        var at = start.Length;
        foreach (var piece in between)
        {
            var found = text.IndexOf(piece, at, StringComparison.Ordinal);
            if (found < 0) return false;
            at = found + piece.Length;
        }

        return text.Length - at >= end.Length && text.EndsWith(end, StringComparison.Ordinal);
    }

    private List<PartEntry> PickIn(Presence body, string selector)
    {
        var conditions = selector.TrimEnd(Perhaps).Split('&');
        bool IsAskedFor(PartEntry part) => conditions.Any(condition => !condition.Contains('=') || condition == "set=" + part.Set);
        List<PartEntry> picked = [.. Pick(selector).Where(part => part.Only == Presence.Always || part.Only == body || (part.Only == Presence.Asked && IsAskedFor(part)))];
        return picked.Count > 0 || selector.EndsWith(Perhaps) ? picked
            : throw new FormatException($"expected parts of the {body.ToString().ToLowerInvariant()} body, \"{selector}\" finds only others; "
                + $"a list for the female one begins with {FemaleBody.Trim()}");
    }

    private List<(PartEntry Part, int State)> PickStates(string text, Func<string, IReadOnlyList<PartEntry>> pick)
    {
        var states = new Dictionary<PartEntry, int>(ReferenceEqualityComparer.Instance);
        foreach (var item in text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            var colon = item.IndexOf(':');
            var state = Shown;
            if (colon >= 0 && !int.TryParse(item[(colon + 1)..], out state))
                throw new FormatException($"expected a state from -3 to 4 after the colon, found \"{item}\"");
            if (state is < -3 or > 4) throw new FormatException($"expected a state from -3 to 4, found {state} in \"{item}\"");
            foreach (var part in pick(colon < 0 ? item : item[..colon])) states[part] = state;
        }
        return [.. from part in parts where states.ContainsKey(part) select (part, states[part])];
    }

    private static bool LiesBetween(PartEntry part, int lowest, int highest) =>
        part.Described.Lowest >= lowest && part.Described.Highest <= highest;
}
