/*
 * Turns a row of the questions table into a Question with its options and the letter of the right
 * one. Make copies rows that are written out; for others Ask chooses by the ask cell a method that
 * looks up the right answer in the muscles, the attachments, the landmarks or the layer tree.
 * Parts and groups are given by Chinese names, which PartsNamed resolves to parts, and names or
 * answers that don't fit throw a FormatException inside row.Read. Check goes the same way ahead of
 * the build, except for questions about bones.
 */
using System.Security.Cryptography;
using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Exams;

/// <summary>Makes the choice questions, and looks up the answers of those that the tables of the body can tell.</summary>
/// <param name="tables">With the rows of groups and landmarks that the builder adds.</param>
internal sealed class Examiner(string content, IReadOnlyList<Table> tables, PartList parts, IReadOnlyList<PartGroup> groups)
{
    private const string Letters = "ABCD";

    private readonly List<Muscle> muscles = Muscle.ReadAll(content, parts);
    /// <summary>
    /// Several parts may share a Chinese name, which a dictionary would refuse. An unknown name
    /// gives an empty sequence here, and PartsNamed turns that into an error.
    /// </summary>
    private readonly ILookup<string, PartEntry> byName = parts.All.ToLookup(part => part.Chinese);

    /// <summary>
    /// Read at the first question about an origin or insertion, then kept.
    /// </summary>
    private IReadOnlyList<TableRow> Ends => field ??=
        Table.Open($"content/tables/{Attachments.Table}.csv", Path.Combine(content, "tables", Attachments.Table + ".csv")).Rows;

    public Question Make(TableRow row)
    {
        var (id, isEasy) = (int.Parse(row["id"]), row["easy"].Length > 0);
        // Empty options are kept in the list, so that each letter still points to its own place.
        if (ExamTables.IsWritten(row)) return new(id, Naming.In(row, "title"), [.. "abcd".Select(letter => Naming.In(row, $"{letter}"))], row["correct"], isEasy);
        // For stranger and member the others cell names all four options, and the right one is
        // found among them. For the other kinds it names just the three wrong ones.
        var (title, right, wrong) = row.Read("others", others => Ask(row["ask"], row["about"], others.Split(' ')));
        if (wrong.Append(right).Distinct().Count() != Letters.Length)
            throw new ContentException(row.Fault("others", "expected three wrong answers that differ from each other and from the right one"));
        // Always the same place for a question: stored answers name their options by letter.
        var place = SHA256.HashData(BitConverter.GetBytes(id))[0] % Letters.Length;
        // The place is 0 to 3 and three wrong answers are in the list, so 3 appends. With place 2
        // the right answer becomes C and the third wrong one moves to D. From here on the list
        // holds all the options.
        wrong.Insert(place, right);
        return new(id, title, wrong, $"{Letters[place]}", isEasy);
    }

    /// <summary>Finds the slips of a question before the body is built, when nobody knows yet on which bone a landmark lies.</summary>
    public void Check(TableRow row)
    {
        // For a bone, only the names of the other answers are looked up now; the landmark itself
        // and whether those answers are wrong wait for Make.
        if (row["ask"] == "bone") row.Read("others", others => Array.ConvertAll(others.Split(' '), PartsNamed));
        else Make(row);
    }

    private static Naming Sentence(string chinese, string english, Naming subject) =>
        new(string.Format(chinese, subject.Chinese), string.Format(english, InSentence(subject.English)));

    /// <summary>
    /// Lowers the first letter alone and needs a name that isn't empty.
    /// </summary>
    private static string InSentence(string name) => char.ToLowerInvariant(name[0]) + name[1..];

    private static FormatException Unknown(string what, string name) => new($"expected {what}, found \"{name}\"");

    private (Naming Title, Naming Right, List<Naming> Wrong) Ask(string kind, string about, string[] others) => kind switch
    {
        "nerve" => AskSupply("{0}由哪条神经支配？", "Which nerve supplies the {0}?", about, others, muscle => muscle.Nerve),
        "artery" => AskSupply("{0}主要由哪条动脉供血？", "Which artery is the main supply of the {0}?", about, others, muscle => muscle.Artery),
        "origin" => AskEnd("{0}起于何处？", "Where does the {0} arise?", about, others, "start_desc"),
        "insertion" => AskEnd("{0}止于何处？", "Where does the {0} insert?", about, others, "stop_desc"),
        "bone" => AskBone(about, others),
        "stranger" or "member" => AskGroup(about, others, kind == "member"),
        _ => throw Unknown("nerve, artery, origin, insertion, bone, stranger or member to be asked", kind),
    };

    private (Naming, Naming, List<Naming>) AskSupply(string chinese, string english, string name, string[] others, Func<Muscle, Supply> supplyOf)
    {
        var heads = PartsNamed(name);
        // One shared part is enough, so the name of a single head finds its whole muscle. The
        // first match in the list counts.
        var supply = supplyOf(muscles.Find(muscle => muscle.Heads.Intersect(heads).Any()) ?? throw Unknown("a muscle of relations/muscles.csv", name));
        // The first is the nerve or artery itself; those after it are its branches, or have a lesser share.
        var right = supply.Branch ?? new Naming(supply.Parts[0].Chinese, supply.Parts[0].English);
        // The other answers are compared with all parts of the supply, not just the first, so a
        // branch or a lesser source can't pass as wrong.
        return (Sentence(chinese, english, NamingOf(name)), right, Wrong(others, supply.Parts));
    }

    private (Naming, Naming, List<Naming>) AskEnd(string chinese, string english, string name, string[] others, string column)
    {
        // The wrong answers are the same column's texts for other muscles. Whether they differ
        // from the right one is left to the count in Make.
        return (Sentence(chinese, english, NamingOf(name)), EndOf(name), [.. others.Select(EndOf)]);

        Naming EndOf(string muscle) => Naming.In(Ends.FirstOrDefault(row => row["ch_name"] == muscle) ?? throw Unknown($"a muscle of {Attachments.Table}", muscle), column);
    }

    private (Naming, Naming, List<Naming>) AskBone(string name, string[] others)
    {
        // A paired landmark is asked about without its side, so the row marked as left is accepted
        // too.
        List<TableRow> rows = [.. tables.Named(Landmarks.Table).Rows.Where(row => row["sm_ch_name"] == name || row["sm_ch_name"] == name + "（左）")];
        // Rows whose part isn't found or is no bone drop out, and several rows on one bone count
        // once. The next line then demands exactly one.
        List<PartEntry> bones = [.. rows.Select(row => parts.Find(row["sm_name"])).OfType<PartEntry>().Where(part => part.Tissue == "bone").DistinctBy(bone => bone.Chinese)];
        if (bones is not [var bone]) throw Unknown("a landmark that lies on one bone", name);
        return (Sentence("{0}位于哪块骨上？", "Which bone has the {0}?", new(name, rows[0]["sm_en_name"].Replace(" (left)", ""))), new(bone.Chinese, bone.English), Wrong(others, bones));
    }

    private (Naming, Naming, List<Naming>) AskGroup(string name, string[] options, bool asksForMember)
    {
        var group = tables.Named("res_model_parent").Rows.FirstOrDefault(row => row["ch_name"] == name) ?? throw Unknown("a group of the layer tree", name);
        var members = group["load_model_list"].Split(' ').ToHashSet();
        // The key true marks the right answer: for member an option with a part in the group, for
        // stranger one with none. Three members and one outsider thus give a stranger question its
        // single right answer.
        var fitting = options.ToLookup(option => PartsNamed(option).Exists(part => members.Contains(part.Name)) == asksForMember);
        if (fitting[true].ToList() is not [var right]) throw Unknown($"one right answer about {name}", string.Join(' ', fitting[true]));
        var title = asksForMember
            ? new Naming($"下列哪一项属于{name}？", $"Which of these belongs to the {InSentence(group["en_name"])}?")
            : new Naming($"下列哪一项不属于{name}？", $"Which of these does not belong to the {InSentence(group["en_name"])}?");
        return (title, NamingOf(right), [.. fitting[false].Select(NamingOf)]);
    }

    /// <summary>
    /// Refuses a name as soon as it shares one part with the right answer, as a group containing it
    /// does.
    /// </summary>
    private List<Naming> Wrong(string[] names, IReadOnlyList<PartEntry> right) =>
        [.. names.Select(name => PartsNamed(name).Intersect(right).Any() ? throw Unknown("an answer that is wrong", name) : NamingOf(name))];

    /// <summary>
    /// Joins the parts of that name with those of all groups of that name. The result isn't empty,
    /// which NamingOf needs for its first element.
    /// </summary>
    private List<PartEntry> PartsNamed(string name) =>
        byName[name].Concat(groups.Where(group => group.Chinese == name).SelectMany(group => parts.All.Where(part => part.Group == group.Name))).ToList() is [_, ..] found
            ? found : throw Unknown("the Chinese name of a part or a group", name);

    /// <summary>
    /// A group's own English name goes first, since its parts are called differently.
    /// </summary>
    private Naming NamingOf(string name) => new(name, groups.FirstOrDefault(group => group.Chinese == name)?.English ?? PartsNamed(name)[0].English);
}
