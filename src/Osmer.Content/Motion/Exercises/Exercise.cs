using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Motion;

/// <summary>What a person does for sport or to get well, or the muscle figure for yoga.</summary>
/// <param name="Animation">Its roles are prime movers and synergists; in yoga the lengthening, shortening and stabilising muscles.</param>
/// <param name="SceneType">The type of its view.</param>
public sealed record Exercise(Animation Animation, string SceneType)
{
    /// <summary>The rig of the muscle figure beside the people: the skeleton, and only the muscles that some exercise shows.</summary>
    public const string SkeletonSet = "guge_rig";

    private const int MostMasks = 10;

    private static readonly string[] PersonRoles = ["prime_movers", "synergists"], YogaRoles = ["lengthening", "shortening", "stabilising"];
    private static readonly string[] CompanionEndings = ["_QX", "_NV", "_gugeQx"];

    public bool IsYoga => SceneType == "YOGA_ANIMATION";

    public bool IsBarefoot { get; init; }

    public Part? Equipment { get; init; }

    /// <summary>The muscles that shine through the skin, each with the number of its role; a resting left limb shows none.</summary>
    public List<(Part Muscle, int Role, bool IsOnlyRight)> Masked { get; init; } = [];

    /// <summary>What each muscle does in a posture, by the viewer's names.</summary>
    public List<(string Muscle, int Role, Naming Text)> Sentences { get; init; } = [];

    /// <summary>What the equipment of the man, the woman and the muscle figure is called.</summary>
    public IEnumerable<string> Companions => Equipment is null ? [] : CompanionEndings.Select(ending => Animation.Number + ending);

    /// <summary>The tracks of a person's exercise, and the sets that they move.</summary>
    public (string Name, string Set)[] Tracks =>
    [
        (ClipFile.TrackName, SkeletonSet), .. Person.Both.Select(person => (person.Set, person.Set)),
        .. Equipment is { Sides: true } ? [(Animation.ClipSet, Animation.ClipSet)] : Array.Empty<(string, string)>(),
    ];

    public static Exercise Read(TableRow row, Animation animation, IEnumerable<TableRow> yoga, MovingBody body)
    {
        var exercise = new Exercise(animation, row["type"]);
        if (exercise.IsYoga) return exercise.WithSentences(yoga, body);
        return exercise with
        {
            Animation = animation with { Roles = row.Read(PersonRoles[0], _ => body.NamesByRole(PersonRoles.Select(role => row[role]), null)) },
            IsBarefoot = row["feet"] == "bare",
            Equipment = row.Read(
                "equipment",
                name => name.Length == 0 ? null : body.PeopleParts.Find(part => part.Name == name) ?? throw new FormatException($"people.body has no part '{name}'")),
            Masked = [.. PersonRoles.SelectMany((role, i) =>
                row[role].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => (body.Parts[name], i, row["side"] == "R"))).Take(MostMasks)],
        };
    }

    private static int YogaRole(string word) =>
        Array.IndexOf(YogaRoles, word) is >= 0 and var role ? role : throw new FormatException($"expected one of {string.Join(", ", YogaRoles)}, found \"{word}\"");

    private Exercise WithSentences(IEnumerable<TableRow> rows, MovingBody body)
    {
        List<(string Muscle, int Role, Naming Text)> sentences =
        [
            .. from row in rows
               from muscle in row.Read("muscles", names => names.Split(' ').SelectMany(name => body.NamesOf(name, row["side"] is [var side] ? side : null)).ToList())
               select (muscle, row.Read("role", YogaRole), Naming.In(row, "text")),
        ];
        var roles = YogaRoles.Select((_, role) => sentences.Where(one => one.Role == role).Select(one => one.Muscle).ToList());
        return this with { Sentences = sentences, Animation = Animation with { Roles = [.. roles] } };
    }
}
