using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>What is written about how the body moves: its joints, and what belongs to its muscles.</summary>
public sealed class MovingBody
{
    /// <summary>What their file may say behind the names of muscles.</summary>
    private const string Habits = "'into PART', 'ends BONE', 'with PART', 'over JOINT [MILLIMETRES]', 'on PART', 'merges PART', 'lies MILLIMETRES [BENT]', "
        + "'sheet', 'wall LOWER UPPER', 'joined [straight]', 'winds', 'firm', 'beside', 'hinged', 'swivels', 'unbound', 'broad START END' or 'fan [START END]'";

    public const string MuscleSet = "JR";

    private const string PeopleFile = "people";

    private readonly PartNames names;
    private readonly List<(string Muscle, string Part)> companions = [];

    public MovingBody(string content)
    {
        Folder = FolderIn(content);
        var standing = Description.Read(Path.Combine(content, "body")).With(Folder);
        var described = standing.Described.Parts.ToLookup(part => part.Groups.Contains(PeopleFile));
        (Described, PeopleParts, Posture) = (described[false].ToDictionary(part => part.Name), [.. described[true]], standing.Posture);
        Parts = standing.Parts.Where(part => Described.ContainsKey(part.Name)).ToDictionary(part => part.Name);
        names = PartNames.Read(Path.Combine(content, "body"));
        Skeleton = Skeleton.Read(Path.Combine(Folder, "joints.text"), Described, Posture);
        DescribedSkeleton = Skeleton.Read(Path.Combine(Folder, "joints.text"), Described, Posture.None);
        WordLines.Read(Path.Combine(Folder, "muscles.text"), AddMuscles);
    }

    public string Folder { get; }

    public Dictionary<string, Part> Parts { get; }

    /// <summary>The same parts where they are described.</summary>
    public Dictionary<string, Part> Described { get; }

    /// <summary>How the body comes to stand from there.</summary>
    public Posture Posture { get; }

    /// <summary>The people who exercise, and their equipment, where they are described.</summary>
    public List<Part> PeopleParts { get; }

    public Skeleton Skeleton { get; }

    /// <summary>The joints where they are described.</summary>
    public Skeleton DescribedSkeleton { get; }

    /// <summary>Muscles that end in another part instead of on a bone, and that part.</summary>
    public Dictionary<string, Part> Tendons { get; } = [];

    /// <summary>Muscles that end on another bone than the nearest one, and that bone.</summary>
    public Dictionary<string, Part> Insertions { get; } = [];

    /// <summary>Parts that follow the bones beside them, although they have a line from end to end.</summary>
    public HashSet<string> Sheets { get; } = [];

    /// <summary>Parts that span the space between the bones of two joints of the trunk, and bend with all joints between.</summary>
    public Dictionary<string, (int Lower, int Upper)> Walls { get; } = [];

    /// <summary>Muscles so broad at one end that no single line tells how they move: each fibre is drawn between its own two places.
    /// The numbers tell where on the way, from 0 to 1, it passes over from one bone to the other.</summary>
    public Dictionary<string, (float Start, float End)> Fans { get; } = [];

    /// <summary>Muscles that form one sheet with others, all of them in their order, and whether they run straight from bone to bone.</summary>
    public Dictionary<string, (Part[] Row, bool IsStraight)> Joined { get; } = [];

    /// <summary>Parts with long tendons, the joint behind which these lie on bones of their own, and how far behind it that begins.</summary>
    public Dictionary<string, (int Joint, float Behind)> Over { get; } = [];

    /// <summary>Muscles whose tendon winds around the bone that it ends on, and for how many millimetres.</summary>
    public Dictionary<string, (float Straight, float Bent)> Lying { get; } = [];

    /// <summary>Muscles that are wrapped around a bone which turns about its own length.</summary>
    public HashSet<string> Winding { get; } = [];

    /// <summary>Thin muscles over a large head of bone, to which they don't come nearer when the joint bends.</summary>
    public HashSet<string> Firm { get; } = [];

    /// <summary>Bands that pass a joint at an end of its axis, over muscles that don't let them in.</summary>
    public HashSet<string> Beside { get; } = [];

    /// <summary>Muscles whose flesh turns on the origin as on a hinge when the joint bends far.</summary>
    public HashSet<string> Hinged { get; } = [];

    /// <summary>Muscles on a bone that turns far below them; their tendon ends between its direction and their own.</summary>
    public HashSet<string> Swivelling { get; } = [];

    /// <summary>Muscles with long tendons that no band holds down beside the joint.</summary>
    public HashSet<string> Unbound { get; } = [];

    /// <summary>Muscles that lie on a wide area of bone, and where on their way, from 0 to 1, they leave it.</summary>
    public Dictionary<string, (float Start, float End)> Broad { get; } = [];

    /// <summary>Muscles with long tendons that end in the common one of another such muscle.</summary>
    public Dictionary<string, Part> Merging { get; } = [];

    /// <summary>Parts that lie on a muscle with long tendons, and go with it.</summary>
    public Dictionary<string, Part> Carried { get; } = [];

    public static string FolderIn(string content) => Path.Combine(content, "motion");

    /// <summary>What the viewer calls a described part on one side, or on both.</summary>
    public IEnumerable<string> NamesOf(string described, char? side)
    {
        var part = Find(described);
        return (!part.Sides ? "L" : side?.ToString() ?? "LR").Select(one => names.All(part, one)[0].Name);
    }

    /// <summary>The viewer's names for lists of muscles, each with their tendons; what several lists have stays in the first.</summary>
    public List<string>[] NamesByRole(IEnumerable<string> lists, char? side)
    {
        var taken = new HashSet<string>();
        return [.. lists.Select(list => list.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Select(muscles => muscles
            .Concat(companions.Where(pair => muscles.Contains(pair.Muscle)).Select(pair => pair.Part))
            .Where(taken.Add).SelectMany(name => NamesOf(name, side)).ToList())];
    }

    /// <summary>The muscles for which a tendon is shown, all by the viewer's names.</summary>
    public IEnumerable<string> MusclesOf(string tendon) =>
        from pair in companions
        from side in "LR"
        where NamesOf(pair.Part, side).Contains(tendon)
        from muscle in NamesOf(pair.Muscle, side)
        select muscle;

    private Part Find(string name) => Parts.GetValueOrDefault(name) ?? throw new FormatException($"no part of the body is called '{name}'");

    private (int Lower, int Upper) Span(string lower, string upper)
    {
        var joint = Skeleton[upper];
        while (joint >= 0 && joint != Skeleton[lower]) joint = Skeleton.Joints[joint].Parent;
        return joint >= 0 && lower != upper ? (joint, Skeleton[upper]) : throw new FormatException($"the joint '{upper}' doesn't hang on '{lower}'");
    }

    private void AddMuscles(string[] words)
    {
        foreach (var muscle in words[0].Split(',').Select(name => Find(name).Name))
        {
            if (words is [_, "sheet"]) Sheets.Add(muscle);
            else if (words is [_, "wall", var lower, var upper]) Walls[muscle] = Span(lower, upper);
            else if (words is [_, "fan"]) Fans[muscle] = (0, 1);
            else if (words is [_, "fan", var start, var end]) Fans[muscle] = (WordLines.Number(start), WordLines.Number(end));
            else if (words is [_, "on", var carrier]) Carried[muscle] = Find(carrier);
            else if (words is [_, "merges", var leader]) Merging[muscle] = Find(leader);
            else if (words is [_, "joined"] or [_, "joined", "straight"]) Joined[muscle] = ([.. words[0].Split(',').Select(Find)], words.Length > 2);
            else if (words is [_, "winds"]) Winding.Add(muscle);
            else if (words is [_, "firm"]) Firm.Add(muscle);
            else if (words is [_, "beside"]) Beside.Add(muscle);
            else if (words is [_, "hinged"]) Hinged.Add(muscle);
            else if (words is [_, "swivels"]) Swivelling.Add(muscle);
            else if (words is [_, "unbound"]) Unbound.Add(muscle);
            else if (words is [_, "ends", var bone]) Insertions[muscle] = Find(bone);
            else if (words is [_, "broad", var leaves, var left]) Broad[muscle] = (WordLines.Number(leaves), WordLines.Number(left));
            else if (words is [_, "over", var joint, ..]) Over[muscle] = (Skeleton[joint + "_L"], words.Length > 3 ? WordLines.Number(words[3]) : LongTendons.Behind);
            else if (words is [_, "lies", var length, ..]) Lying[muscle] = (WordLines.Number(length), WordLines.Number(words[^1]));
            else if (words is [_, "into", var tendon]) Tendons[muscle] = Find(tendon);
            else if (words is not [_, "with", _]) throw new FormatException($"expected {Habits} behind the muscles");
            if (words is [_, "into" or "with", var other] && Find(other).Tissue != "muscle") companions.Add((muscle, other));
        }
    }
}
