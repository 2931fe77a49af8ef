/*
 * Turns the .body files of a folder into parts, areas and a posture. Load splits the files into
 * statements, and Run walks them by index: Carry handles what stands outermost, Form and AddShape
 * what builds up a Blend inside a part, template or area. Parts marked as last, stands and areas
 * are only noted by index on the way and read afterwards, because they refer to what must be known
 * by then. A part passes through three lists, written, lying and Parts, and keeps the same index
 * in them. The journal, paints, mouths, borders, region and tails are scratch state of the part
 * being read, so reading is done by one thread at a time, under a lock once the description is
 * built.
 */
using System.Globalization;
using System.Numerics;
using System.Text;

namespace Osmer.Content.Body;

/// <summary>Reads the body from text files: one statement a line, parts made of shapes. The language is explained in the README.</summary>
public sealed class Description
{
    /// <summary>More along a part would take hours and all memory; the finest parts have half as many.</summary>
    private const int MostCells = 5000;

    /// <summary>
    /// The line is the one on which the statement ends, where it goes on over several. There is at
    /// least one word, so Words[0] can be asked for without a check.
    /// </summary>
    private sealed record Statement(string File, int Line, string[] Words);

    /// <summary>
    /// Of holds the names as they are written after of=, parts and groups alike. The constructor
    /// resolves them to parts, while MovedWith and PullWith compare the bare names.
    /// </summary>
    private sealed record OwnPull(string[] Of, Pulls Pulls, bool IsLeftAlone)
    {
        /// <summary>
        /// A part with sides isn't moved yet if the pull is for the left alone: the pull is kept
        /// beside it for later. Its key must change all the same, or a mesh built without the pull
        /// would be taken for it.
        /// </summary>
        public Part Moved(Part part) =>
            IsLeftAlone && part.Sides ? part with { LeftAlone = [.. part.LeftAlone, Pulls], Key = Part.KeyOf($"{part.Key} left {Pulls}") } : Pulls.Moved(part);
    }

    /// <summary>
    /// First is the index of the first statement inside the block, so the heading stands at First -
    /// 1. A grid of 0 means that the shape isn't sampled.
    /// </summary>
    private sealed record Template(string[] Parameters, int First, float Grid, bool Even);

    /// <summary>For each folder what was last read from it, for as long as somebody uses that.</summary>
    private static readonly Dictionary<string, (string Text, WeakReference<Description> Read)> Known = [];

    /// <summary>
    /// Guards the journal, the paints and the shared shapes, which even a finished description
    /// changes when a template is asked for. The description before it stands works on the same
    /// collections and so takes the same lock.
    /// </summary>
    private readonly Lock reading;
    private readonly List<Statement> statements = [];
    private readonly Dictionary<string, Template> templates = [];

    /// <summary>Templates with a grid are worked out once for all their uses, kept with the text that they are made from.</summary>
    private readonly Dictionary<string, (Shape Shape, string Text)> shared = [];
    /// <summary>
    /// Filled by each let outside of parts and templates. What is put off to the end, such as areas
    /// and stands, sees the values that hold after the last statement.
    /// </summary>
    private readonly Dictionary<string, float> globals = [];
    /// <summary>
    /// Indices into the statements, noted in passing and read by the constructor when the rest has
    /// been run.
    /// </summary>
    private readonly List<int> last = [], areas = [], stands = [];

    /// <summary>Rows that are moved to the surface of a shape.</summary>
    private readonly List<Lazy<List<float[]>>> laying = [];

    /// <summary>The parts as they are written, before the pulls that stand outside of them, and then before the body stands.</summary>
    private readonly List<Part> written = [], lying = [];

    /// <summary>So many of them come from the description that this one goes on from, and may be described anew.</summary>
    private readonly int inherited;

    /// <summary>Its own statements begin here; their shapes may take the names of those before them.</summary>
    private readonly int begun;

    /// <summary>
    /// Rows of all pulls without of=, gathered from the files so that they become one Pulls in the
    /// end.
    /// </summary>
    private readonly List<float[]> pullRows = [];

    /// <summary>Those that move only some parts, which are named by parts or groups.</summary>
    private readonly List<OwnPull> ownPulls = [];

    /// <summary>All that the part being read is made from, as text: the key by which built meshes are kept.</summary>
    private readonly StringBuilder journal = new();

    /// <summary>
    /// Filled while the statements of a part run and emptied before the next part, which is why a
    /// finished part takes copies.
    /// </summary>
    private readonly List<Paint> paints = [];
    private readonly List<Mouth> mouths = [];
    private readonly List<Shape> borders = [];
    private Blend region = new(), tails = new();

    /// <summary>They move all that the description holds.</summary>
    private readonly Pulls pulls;

    /// <summary>
    /// The collections of the former description are copied, so that this one can add to them
    /// without changing it. Only the new statements are run and only the new parts are moved; those
    /// taken over stay as they were.
    /// </summary>
    private Description(Description? before, string folder)
    {
        (reading, Posture) = (new(), before?.Posture ?? Posture.None);
        if (before != null)
        {
            (statements, templates, shared, globals) = ([.. before.statements], new(before.templates), new(before.shared), new(before.globals));
            (written, lying, Parts, Areas) = ([.. before.written], [.. before.lying], [.. before.Parts], new(before.Areas));
            (pullRows, ownPulls) = ([.. before.pullRows], [.. before.ownPulls]);
        }
        (inherited, begun) = (written.Count, statements.Count);
        // Files are loaded one by one with their faults gathered, so that a mistake in one doesn't
        // hide those in the next. They are thrown before anything runs, since Run and Skip rely on
        // each block having its end.
        var faults = new List<string>();
        foreach (var file in FilesIn(folder)) Gather(faults, () => Load(file));
        ThrowAny(faults);
        Run(begun, statements.Count, null, globals, 0);
        // By now all other parts are written, so a cover among these can reach parts of files that
        // come later in the order.
        foreach (var at in last) ReadLast(at);
        // Nothing else can begin before, so all cores help.
        SideBySide.Select(laying, row => row.Value);
        // Can't be made sooner, as a pull in the last file also moves the parts of the first. Rows
        // taken over from the former description are among them, so new parts follow the old pulls
        // too.
        pulls = new Pulls(pullRows, both: true);
        var small = pulls.In(BuiltPart.SmallFigure);
        // Names become sets of parts here, once all parts are written, so a pull may stand above
        // the part that it names.
        var own = ownPulls.ConvertAll(pull => (Parts: pull.Of.SelectMany(name => PartsCalled(name, written)).ToHashSet(), Pull: pull));
        // A part first takes its own pulls, in the order in which they are written, and then the
        // one for the whole body. The result must keep the order of the written parts, because
        // ReadArea finds a standing part by the index of the lying one.
        lying.AddRange(SideBySide.Select(
            written[lying.Count..], part => (part.Tissue == Posture.Small ? small : pulls).Moved(own.FindAll(pull => pull.Parts.Contains(part)).Aggregate(part, (moved, pull) => pull.Pull.Moved(moved)))));
        // The holds are built up one after another, and each stand is given those above it, among
        // which between= looks for its bones. Without any stand the posture taken over stays; with
        // one or more, a new posture made of these alone replaces it.
        if (stands.Count > 0) Posture = new Posture(stands.Aggregate(new List<Posture.Hold>(), (holds, at) => [.. holds, ReadStand(at, holds)]));
        Parts.AddRange(SideBySide.Select(lying[Parts.Count..], Posture.Moved));
        // Needs the finished Parts and posture, as an area is tied to the standing parts.
        foreach (var at in areas) Gather(faults, () => ReadArea(at));
        // Cover passes silently over a name that matches nothing, so the names are checked here,
        // where the parts that are read last count too.
        faults.AddRange(statements[begun..].SelectMany(LostCovers));
        ThrowAny(faults);
    }

    /// <summary>The same body before it stands.</summary>
    private Description(Description standing)
    {
        (reading, statements, templates, shared, globals) = (standing.reading, standing.statements, standing.templates, standing.shared, standing.globals);
        (written, lying, Parts, pulls, pullRows, ownPulls) = (standing.written, standing.lying, standing.lying, standing.pulls, standing.pullRows, standing.ownPulls);
        // Its parts are the lying ones themselves, not copies, and with no posture whatever is
        // asked for next stays lying as well. Areas are left empty, since they belong to the
        // standing parts.
        Posture = Posture.None;
    }

    /// <summary>
    /// Parts[i] is lying[i] after the posture has moved it.
    /// </summary>
    public List<Part> Parts { get; } = [];

    /// <summary>
    /// By name. A name that was taken over from the former description counts as taken.
    /// </summary>
    public Dictionary<string, Area> Areas { get; } = [];

    /// <summary>How it comes to stand from the places in which it is described.</summary>
    public Posture Posture { get; }

    /// <summary>Parts and shapes in the places in which they are described. What is made there takes the <see cref="Posture"/> when it is done.</summary>
    public Description Described => new(this);

    /// <summary>All who read the same text get the same description, and so share the costly grids of its templates. Nobody may change it.</summary>
    public static Description Read(string folder)
    {
        // The file names belong to the text because each part is in a group called after its file:
        // renaming a file changes the description even if its contents stay.
        var text = string.Concat(FilesIn(folder).Select(file => Path.GetFileName(file) + Engine.OrdinaryFile.ReadAllText(file)));
        var path = Path.GetFullPath(folder);
        // Held while the description is made, so that a second caller waits for the first and then
        // finds it, rather than doing the same work again.
        lock (Known)
        {
            // The text is compared in full, so an edited file leads to a new description. The weak
            // reference lets go of one that nobody holds any more; it is then read afresh.
            if (Known.TryGetValue(path, out var known) && known.Text == text && known.Read.TryGetTarget(out var description)) return description;
            description = new Description(null, folder);
            // Stored only after the constructor has come through, so a faulty text is read and
            // reported again at the next call.
            Known[path] = (text, new(description));
            return description;
        }
    }

    /// <summary>The same with the files of another folder behind its own.</summary>
    public Description With(string folder)
    {
        // The constructor copies this description's collections, and a template asked for at the
        // same time could be adding to them.
        lock (reading) return new Description(this, folder);
    }

    /// <summary>
    /// Begins in threads of their own with what takes seconds on a core or two, and on which much else rests:
    /// the folds of the brain, and how the body comes to stand.
    /// </summary>
    public void Prepare()
    {
        // Returns at once without waiting for the work. Folds are kept in the shared shapes as
        // they are, whereas sampled templates lie there as a Later and are passed over.
        foreach (var folds in shared.Values.Select(template => template.Shape).OfType<Folds>()) Begin(folds.Grow);
        Begin(Posture.Prepare);

        static void Begin(Action work) => Task.Factory.StartNew(work, TaskCreationOptions.LongRunning);
    }

    /// <summary>Where a place goes that is written as those of a part or group are which has a pull of its own.</summary>
    public Vector3 MovedWith(string moved, Vector3 place) =>
        pulls.Moved(ownPulls.FindAll(pull => pull.Of.Contains(moved)).Aggregate(place, (here, pull) => pull.Pulls.Moved(here)));

    /// <summary>A template that takes no numbers.</summary>
    public Shape ShapeNamed(string template)
    {
        // Takes the same way as a part, first through the pulls and then the posture, so that it
        // fits the standing body. A template with parameters is refused, because no values are
        // given.
        lock (reading) return Posture.Moved(pulls.Moved(Instance(template, [], 0)));
    }

    /// <summary>The same with its paints, as a part that is no piece of the body.</summary>
    public Part PartOf(string template, string tissue)
    {
        lock (reading)
        {
            // What the last reading left behind would otherwise get into the key and the paints of
            // this part.
            journal.Clear();
            paints.Clear();
            var shape = Instance(template, [], 0);
            return Posture.Moved(pulls.Moved(new Part(template, shape) { Tissue = tissue, Groups = [], Paints = [.. paints], Key = Part.KeyOf(journal.ToString()) }));
        }
    }

    /// <summary>
    /// The order is fixed by character codes, so it is the same on every machine. It matters, since
    /// files run one after another and a let, template or cover depends on what came before.
    /// </summary>
    private static IEnumerable<string> FilesIn(string folder) => Directory.GetFiles(folder, "*.body").Order(StringComparer.Ordinal);

    /// <summary>
    /// Cuts a file into statements. Everything from a # on is dropped, and the separators become
    /// words of their own: 'tube 0 0 0 2;0 0 9 2' gives tube, four numbers, ; and four more. Blank
    /// lines and remarks may stand between a separator and the row that follows it.
    /// </summary>
    private void Load(string file)
    {
        var (words, number, first) = (new List<string>(), 0, statements.Count);
        foreach (var line in Engine.OrdinaryFile.ReadLines(file))
        {
            number++;
            var text = line.Split('#')[0].Replace(";", " ; ").Replace("|", " | ");
            words.AddRange(text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
            // A line that ends in a separator goes on below.
            if (words.Count == 0 || words[^1] is ";" or "|") continue;
            statements.Add(new Statement(Path.GetFileNameWithoutExtension(file), number, [.. words]));
            words.Clear();
        }

        // Checked file by file, so that no block can begin in one file and end in another.
        CheckEnds(statements[first..]);
    }

    /// <summary>Else the parts behind the mistake would be blamed, or taken for pieces of the one before them.</summary>
    private static void CheckEnds(List<Statement> file)
    {
        // Holds the blocks that are open, with the innermost on top.
        var open = new Stack<Statement>();
        foreach (var statement in file)
        {
            // These can't stand inside anything, so one that appears while a block is open proves
            // that an 'end' is missing. With a part, a repeat in it and then another part, the
            // repeat is blamed, as it is the innermost one open.
            var isOutermost = statement.Words[0] is "part" or "shape" or "area" or "stand";
            if (isOutermost && open.TryPeek(out var unended)) throw Unended(unended);
            if (isOutermost || OpensBlock(statement)) open.Push(statement);
            else if (statement.Words[0] == "end" && !open.TryPop(out _))
                throw new InvalidDataException($"{statement.File}.body line {statement.Line}: this 'end' has nothing to end; there is one too many here or above");
        }

        if (open.TryPeek(out var last)) throw Unended(last);

        static InvalidDataException Unended(Statement begun) => new($"{begun.File}.body line {begun.Line}: expected an 'end' for '{string.Join(' ', begun.Words)}'");
    }

    /// <summary>
    /// The word group may come after another, as in 'cut group', so all words are searched. An
    /// option such as group=skin is a different word and opens nothing. CheckEnds and Skip both
    /// count by this rule, so a new kind of block has to be added here.
    /// </summary>
    private static bool OpensBlock(Statement statement) => statement.Words[0] == "repeat" || statement.Words.Contains("group");

    /// <summary>Carries out statements up to the end of the file or block; returns the place after it.</summary>
    private int Run(int at, int stop, Blend? target, Dictionary<string, float> names, float softness)
    {
        // Inside a block the bound is the end of all statements and 'end' does the stopping;
        // CheckEnds has seen to it that there is one.
        while (at < stop)
        {
            var statement = statements[at];
            try
            {
                if (statement.Words[0] == "end") return at + 1;
                // Noted before it is carried out, so that the text of a template it uses comes
                // after it, and so that a let is noted with the names as they were.
                Note(statement, names);
                // Softness is this method's own copy, handed on by reference: a 'soft' holds for
                // the statements after it up to the end of its block, and the block around it
                // keeps its own value.
                at = Carry(statement, at, target, names, ref softness);
            }
            catch (Exception e) when (IsSlip(e))
            {
                // The new exception isn't one that IsSlip knows, so the outer runs let it pass and
                // the message names the innermost statement.
                throw FaultIn(statement, e);
            }
        }
        return at;
    }

    /// <summary>
    /// What a mistake in the text leads to: a malformed word, a missing word or number, or a value
    /// that something refuses. Other exceptions go through unchanged.
    /// </summary>
    private static bool IsSlip(Exception error) => error is FormatException or IndexOutOfRangeException or ArgumentException;

    private static InvalidDataException FaultIn(Statement statement, Exception error) =>
        new($"{statement.File}.body line {statement.Line}: {error.Message} in '{string.Join(' ', statement.Words)}'", error);

    /// <summary>Goes on behind a mistake, where others can be told beside it.</summary>
    private static void Gather(List<string> faults, Action read)
    {
        try
        {
            read();
        }
        catch (InvalidDataException fault)
        {
            faults.Add(fault.Message);
        }
    }

    private static void ThrowAny(List<string> faults)
    {
        // One message with a line for each fault.
        if (faults.Count > 0) throw new InvalidDataException(string.Join('\n', faults));
    }

    /// <summary>Of the names in scope only those that the statement uses can change what it makes.</summary>
    private void Note(Statement statement, Dictionary<string, float> names)
    {
        // With r=3 in scope, the word r is noted as 'r [r=3] ', so another value of r gives
        // another key. Names are looked for anywhere in a word, so one may be noted that the
        // statement doesn't use; that can only make keys differ, never make two different things
        // look the same.
        foreach (var word in statement.Words)
        {
            journal.Append(word).Append(' ');
            if (word.Any(char.IsAsciiLetter))
            {
                foreach (var (name, value) in names)
                {
                    if (word.Contains(name, StringComparison.Ordinal))
                        journal.Append(CultureInfo.InvariantCulture, $"[{name}={value}] ");
                }
            }
        }
        journal.Append('\n');
    }

    /// <summary>
    /// Returns the index of the statement to go on with, which for a block lies behind its end.
    /// </summary>
    private int Carry(Statement statement, int at, Blend? target, Dictionary<string, float> names, ref float softness)
    {
        var words = statement.Words;
        switch (words[0])
        {
            case "let":
                // Written into the scope at hand. Parts, groups and repeats run with copies, so
                // what is set there is gone at their end, while a let outside of them changes the
                // globals.
                names[words[1]] = Formula.Value(words[2], names);
                return at + 1;
            // The block isn't run here but at each use, by Instance, which needs the values of the
            // parameters.
            case "shape":
                AddTemplate(statement, at + 1, names);
                return Skip(at + 1);
            case "area":
                areas.Add(at);
                return Skip(at + 1);
            case "stand":
                stands.Add(at);
                return Skip(at + 1);
            // Must come before the general case for parts, which would read it at once.
            case "part" when words.Contains("last"):
                last.Add(at);
                return Skip(at + 1);
            case "part":
                return ReadPart(statement, at, names);
            case "repeat":
                // Both limits are included: 'repeat i 1 3' runs the block for 1, 2 and 3. Each
                // pass gets a fresh copy of the names and the softness from before the loop, so
                // nothing set in one pass reaches the next. Each comes back with the same place
                // behind the end.
                var next = at;
                for (var i = Formula.Value(words[2], names); i <= Formula.Value(words[3], names); i++)
                    next = Run(at + 1, statements.Count, target, new(names) { [words[1]] = i }, softness);
                return next;
            // Outside a part there is no target, and the pull is for the body; inside one it is
            // left to Form.
            case "pull" when target is null:
                AddPull(PullRows(statement, names));
                return at + 1;
            case "soft" when target is not null:
                softness = Formula.Value(words[1], names);
                return at + 1;
            default:
                return target is not null ? Form(statement, at, target, names, softness)
                    : throw new FormatException("only let, shape, part, area, stand, pull and repeat may stand outside a part");
        }
    }

    /// <summary>Carries out what adds to the shapes that stand above it in a part or template, or changes them.</summary>
    private int Form(Statement statement, int at, Blend target, Dictionary<string, float> names, float softness)
    {
        var words = statement.Words;
        switch (words[0])
        {
            case "rough" or "winding" or "lobules":
                float height = Formula.Value(words[1], names), size = Formula.Value(words[2], names);
                target.Wrap(shape => words[0] switch
                {
                    "rough" => new Rough(shape, height, size),
                    "winding" => new Winding(shape, height, size),
                    _ => new Lobules(shape, height, size),
                });
                return at + 1;
            // Has to be tried before the plain pull, which wants rows of seven numbers.
            case "pull" when new Options(words[1..], names).Text("with") is { } moved:
                PullWith(moved, target);
                return at + 1;
            case "pull":
                var pull = PullRows(statement, names);
                target.Wrap(shape => new Pulled(shape, new Pulls(pull.Rows[0], pull.Has("both"))));
                return at + 1;
            case "cover":
                var options = new Options(words[1..], names);
                // Unless told otherwise the cover is 4 thick, blends with the softness at hand,
                // takes all layers and is mirrored for parts with sides; the word left prevents
                // the mirroring.
                Cover(target, options.Text("of")?.Split(',') ?? [], options.Number("by", 4), options.Number("k", softness), (int)options.Number("above", 0), !options.Has("left"));
                return at + 1;
            case "trim":
                // Goes to the region and not to the target, so the part's own shape isn't changed
                // by it.
                return AddShape(statement with { Words = words[1..] }, at, region, names, 0);
            case "fused":
                // Each border gets a Blend of its own, as the Fusion takes them as separate
                // shapes.
                var border = new Blend();
                borders.Add(border);
                return AddShape(statement with { Words = words[1..] }, at, border, names, 0);
            case "tail":
                // It is pale all along.
                var behind = AddShape(statement with { Words = [.. words[1..], "tendon=1,1"] }, at, tails, names, 0);
                return tails.Strips is not null ? behind : throw new FormatException("a tail is a band that isn't turned, moved or mirrored");
            case "mouth":
                // Seven numbers: a point, a second vector and one more value. With fewer the index
                // fails, which Run reports as a fault in this line. Only a part with a wall makes
                // use of its mouths.
                var mouth = new Options(words[1..], names).Rows[0][0];
                mouths.Add(new Mouth(new Vector3(mouth[0], mouth[1], mouth[2]), new Vector3(mouth[3], mouth[4], mouth[5]), mouth[6]));
                return at + 1;
            case "paint":
                return AddPaint(statement, at, names, softness);
            default:
                return AddShape(statement, at, target, names, softness);
        }
    }

    /// <summary>
    /// Words with an = are options, the others are names of parameters. Smooth goes before grid:
    /// smooth=2 gives an even grid of 2, grid=3 one of 3 that isn't even, and neither gives 0.
    /// </summary>
    private void AddTemplate(Statement statement, int first, Dictionary<string, float> names)
    {
        var (name, words) = (statement.Words[1], statement.Words[2..]);
        var options = new Options([.. words.Where(word => word.Contains('='))], names);
        if (templates.TryGetValue(name, out var other))
        {
            // A template of this description has its First above begun, even if it is the very
            // first statement. One taken over from the former description never has, and so may be
            // described anew.
            if (other.First > begun) throw new FormatException($"there is a shape '{name}' in {statements[other.First - 1].File}.body already");
            // What was made of the former one, for this or another template, isn't what is described now.
            foreach (var made in shared.Where(made => made.Value.Text.Contains(Heading(name), StringComparison.Ordinal)).ToList()) shared.Remove(made.Key);
        }
        templates[name] = new Template(
            [.. words.Where(word => !word.Contains('='))], first, options.Number("smooth", options.Number("grid", 0)), options.Has("smooth"));
    }

    /// <summary>One that stands outside of any part moves all that lies around it, or the parts that it names.</summary>
    private void AddPull(Options pull)
    {
        // A pull with of= keeps its own 'both' and 'left'. The rows of the others are thrown
        // together, and the constructor makes them work on both sides.
        if (pull.Text("of") is { } of) ownPulls.Add(new(of.Split(','), new Pulls(pull.Rows[0], pull.Has("both")), pull.Has("left")));
        else pullRows.AddRange(pull.Rows[0]);
    }

    /// <summary>Takes a shape along with a part or group that has pulls of its own.</summary>
    private void PullWith(string moved, Blend target)
    {
        // Only pulls that have been read by now count, and the name must be one of those written
        // after of=; naming a part doesn't find the pull of its group.
        if (ownPulls.FindAll(pull => pull.Of.Contains(moved)) is not { Count: > 0 } own) throw new FormatException($"no pull above is of '{moved}'");
        foreach (var along in own.Select(pull => pull.Pulls))
        {
            // The statement holds just a name, so the pulls themselves go into the journal.
            // Otherwise the key would stay the same when one of them is changed.
            journal.Append(along);
            target.Wrap(shape => new Pulled(shape, along));
        }
    }

    private static Options PullRows(Statement statement, Dictionary<string, float> names)
    {
        var options = new Options(statement.Words[1..], names);
        return options.Rows[0].TrueForAll(row => row.Length == 7) ? options : throw new FormatException("'pull' wants seven numbers in each row: x y z reach dx dy dz");
    }

    /// <summary>
    /// Isn't called through Run, so it has to turn slips in the heading into faults by itself.
    /// </summary>
    private void ReadLast(int at)
    {
        try
        {
            ReadPart(statements[at], at, globals);
        }
        catch (Exception e) when (IsSlip(e))
        {
            throw FaultIn(statements[at], e);
        }
    }

    private int ReadPart(Statement statement, int at, Dictionary<string, float> names)
    {
        // The search begins behind the parts taken over, so a folder may describe one of those
        // again but not one of its own.
        if (written.FindIndex(inherited, part => part.Name == statement.Words[1]) >= 0) throw new FormatException($"the part '{statement.Words[1]}' is there twice");
        var options = new Options(statement.Words[2..], names);
        var shape = new Blend();
        // Nothing of the former part may be left, or its text would get into this one's key and
        // its paints onto this one's surface.
        journal.Clear();
        paints.Clear();
        mouths.Clear();
        borders.Clear();
        (region, tails) = (new Blend(), new Blend());
        // Run noted the heading already, but the journal has been emptied since, and the options
        // in the heading must be in the key.
        Note(statement, names);
        // The part gets a copy of the names and begins with a softness of 2.
        var next = Run(at + 1, statements.Count, shape, new(names), 2);
        var tissue = options.Text("tissue") ?? "bone";
        var cell = options.Number("cell", 1.5f);
        var size = shape.Bounds.Size;
        // Turned round with a negation so that a cell or size that isn't a number is refused as
        // well. With the usual cell of 1.5 a part has to stay below 7500 mm on its longest side.
        if (!(cell > 0 && Math.Max(size.X, Math.Max(size.Y, size.Z)) < MostCells * cell))
            throw new FormatException($"cells of {cell} mm are too small for a part of {size.X:0} x {size.Y:0} x {size.Z:0} mm");
        var fusion = borders.Count > 0 ? new Fusion(shape, [.. borders]) : null;
        // Paints are copied because the list is emptied for the next part; region and tails are
        // handed over as they are, since the next part gets new ones. The groups begin with the
        // file and the tissue, so of= can name those like any group.
        written.Add(new Part(statement.Words[1], fusion?.Piece ?? shape)
        {
            Fusion = fusion,
            Tissue = tissue,
            Groups = [statement.File, tissue, .. options.Text("group")?.Split(',') ?? []],
            Sides = options.Has("sides"),
            Apart = options.Has("apart"),
            Room = options.Has("room"),
            Tidy = options.Has("tidy"),
            Glass = options.Has("glass"),
            Cell = cell,
            Fine = options.Number("fine", 1),
            FixedDetail = options.Text("detail") is { } detail ? Detail.Named(detail) : null,
            Layer = (int)options.Number("layer", 0),
            Above = (int)options.Number("above", 0),
            Press = options.Text("press"),
            Belly = options.Text("belly"),
            Wall = options.Has("wall") ? WallOf(options, tissue) : null,
            Paints = [.. paints],
            Region = region.IsEmpty ? null : region,
            Swept = options.Has("swept"),
            Tails = tails.IsEmpty ? null : tails,
            Key = Part.KeyOf(journal.ToString()),
        });
        return next;
    }

    /// <summary>
    /// Called while the part is being put together, so the mouths are still its own. The lining has
    /// the colour of the part's tissue if none is named.
    /// </summary>
    private Wall WallOf(Options options, string tissue)
    {
        var (height, size) = options.Pair("folds");
        return new Wall(options.Number("wall", 0), height, size, Tissue.Colour(options.Text("lining") ?? tissue), [.. mouths]);
    }

    private Posture.Hold ReadStand(int at, List<Posture.Hold> before)
    {
        var statement = statements[at];
        var flesh = new Blend();
        journal.Clear();
        Note(statement, globals);
        // The block comes first and stands outside the try, since Run reports faults in it with
        // their own lines.
        Run(at + 1, statements.Count, flesh, new(globals), 2);
        try
        {
            // Only words with an = are options here; flags such as apart and loose are looked up
            // among the words themselves.
            var options = new Options([.. statement.Words[1..].Where(word => word.Contains('='))], globals);
            // Without of= there are no bones, and the stand moves flesh alone. A part named both
            // by itself and through a group is taken once.
            List<Part> bones = [.. (options.Text("of") ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).SelectMany(name => PartsCalled(name, lying)).Distinct()];
            // Turns are written in degrees and needed in radians: 90 becomes about 1.571.
            var (pivot, turn, size, move) = (
                options.Vector("at", default), options.Vector("turn", default) * (MathF.PI / 180), options.Vector("size", Vector3.One), options.Vector("move", default));
            if (bones.Count > 0 && size != Vector3.One) throw new FormatException("only flesh gets another size");
            // The matrices work from left to right: the pivot goes to the origin, then come size
            // and turns about X, Y and Z, then the way back together with the move. With the pivot
            // at 0 0 10 and a turn of 90 about X, the point 0 0 12 becomes 0 0 2, then 0 -2 0, and
            // ends at 0 -2 10. A mere move skips all this, so the pivot can't bring in rounding.
            var way = turn == default && size == Vector3.One ? Matrix4x4.CreateTranslation(move)
                : Matrix4x4.CreateTranslation(-pivot) * Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationX(turn.X) * Matrix4x4.CreateRotationY(turn.Y) * Matrix4x4.CreateRotationZ(turn.Z)
                    * Matrix4x4.CreateTranslation(pivot + move);
            return new Posture.Hold(bones, flesh, way, statement.Words.Contains("apart"))
            {
                Key = Part.KeyOf(journal.ToString()),
                Bar = options.Text("between") is { } between ? ReadBar(bones, between, before) : null,
                IsLoose = statement.Words.Contains("loose"),
            };
        }
        catch (Exception e) when (IsSlip(e))
        {
            throw FaultIn(statement, e);
        }
    }

    private static Bar ReadBar(List<Part> bones, string between, List<Posture.Hold> before)
    {
        // The part must be the only one of the stand, and its shape must have exactly two ends,
        // which become the start and end of the bar.
        if (bones is not [{ Shape.Ends: var ends }] || ends.ToList() is not [var start, var end]) throw new FormatException("between= bends one part, which consists of one band or tube");
        if (between.Split(',') is not [var first, var last]) throw new FormatException("between= wants the bones at both ends");
        // Both ends are tied to the first hold above that contains a bone of that name. Here a
        // name means the part itself, never a group.
        return new(start, end, Holding(first), Holding(last));

        Posture.Hold Holding(string name) =>
            before.Find(hold => hold.Bones.Any(bone => bone.Name == name)) ?? throw new FormatException($"between= wants bones that stand above, and '{name}' isn't one");
    }

    /// <summary>Areas are read when all parts and templates are known.</summary>
    private void ReadArea(int at)
    {
        var (file, line, words) = statements[at];
        var source = $"{file}.body line {line}";
        var shape = new Blend();
        // The journal isn't emptied here, as an area takes no key from it.
        Run(at + 1, statements.Count, shape, new(globals), 2);
        try
        {
            var options = new Options(words[2..], globals);
            List<Part> parts = [.. (options.Text("of") ?? "").Split(',').SelectMany(name => PartsCalled(name, lying)).Distinct()];
            var facing = options.Vector("facing", default);
            // The zone is moved by the pulls as the parts were, so that it still lies where it was
            // drawn on them. A facing of zero stays zero, since making it a unit vector would
            // divide by zero.
            var zone = new Zone(pulls.Moved(shape)) { Facing = facing == default ? default : Vector3.Normalize(facing) };
            // The names are looked up among the lying parts, but the area is kept by the standing
            // ones, found by their common index. Each part gets a zone of its own, because the
            // posture may take each part another way.
            var area = new Area(words[1], new(parts.Select(part => KeyValuePair.Create(Parts[lying.IndexOf(part)], Posture.Moved(part, zone)))), source)
            {
                Sides = options.Has("sides") || parts.Exists(part => part.Sides),
                IsSolid = options.Has("solid"),
                From = options.Vector("from", default),
            };
            if (!Areas.TryAdd(area.Name, area)) throw new FormatException($"the area '{area.Name}' is there twice");
        }
        catch (Exception e) when (e is FormatException or ArgumentException)
        {
            throw new InvalidDataException($"{source}: {e.Message} in '{string.Join(' ', words)}'", e);
        }
    }

    /// <summary>A cover over what nobody is called any more would just be missing.</summary>
    private IEnumerable<string> LostCovers(Statement statement) =>
        from word in statement.Words
        where statement.Words[0] == "cover" && word.StartsWith("of=", StringComparison.Ordinal)
        from name in word[3..].Split(',')
        where !Parts.Exists(part => part.Name == name || part.Groups.Contains(name))
        select FaultIn(statement, new FormatException($"of= wants parts or groups, and none is called '{name}'")).Message;

    /// <summary>A part's own name goes before that of a group or tissue.</summary>
    private static List<Part> PartsCalled(string name, List<Part> among) =>
        among.FindAll(part => part.Name == name) is { Count: > 0 } own ? own
        : among.FindAll(part => part.Groups.Contains(name)) is { Count: > 0 } group ? group
        : throw new FormatException($"of= wants parts or groups, and none is called '{name}'");

    /// <summary>Colours the surface as another tissue where a shape reaches it.</summary>
    private int AddPaint(Statement statement, int at, Dictionary<string, float> names, float softness)
    {
        // The shape goes into a Blend of its own and so adds nothing to the part; it only marks
        // where the colour goes. The two words cut off are 'paint' and the tissue.
        var place = new Blend();
        var next = AddShape(statement with { Words = statement.Words[2..] }, at, place, names, softness);
        paints.Add(new Paint(
            place, Tissue.Colour(statement.Words[1]),
            new Options([.. statement.Words.Where(word => word.StartsWith("edge=", StringComparison.Ordinal))], names).Number("edge", 1)));
        return next;
    }

    private int AddShape(Statement statement, int at, Blend target, Dictionary<string, float> names, float softness)
    {
        var words = statement.Words;
        // The word for the join may be left out, and then the shape is added: in 'cut ball 0 0 0
        // 5' the kind is the second word, in 'ball 0 0 0 5' the first.
        var join = words[0] switch { "cut" => Blend.Join.Cut, "keep" => Blend.Join.Keep, "score" => Blend.Join.Score, _ => Blend.Join.Add };
        if (join != Blend.Join.Add) words = words[1..];
        var kind = words[0];
        var template = kind == "use" ? words[1] : null;
        var options = new Options(words[(template == null ? 1 : 2)..], names);
        // Right for all kinds but a group, which goes on behind its end.
        var next = at + 1;
        Shape shape;
        if (kind == "group")
        {
            // A group is blended within itself first and then joined as one shape, so a cut inside
            // it doesn't reach what stands before the group.
            var inner = new Blend();
            next = Run(at + 1, statements.Count, inner, new(names), softness);
            shape = inner;
        }
        else
        {
            // A template takes the first row as the values of its parameters. With on= the rows
            // are laid on the ground before the shape is made of them.
            shape = template != null ? Instance(template, options.Rows[0][0], softness)
                : kind == "folds" ? FoldsOf(options, softness)
                : options.Text("on") is { } ground ? Laid(Primitive(kind, options), options.Rows, Instance(ground, [], softness), kind == "sheet")
                : Primitive(kind, options)(options.Rows);
        }

        // The order from here on is fixed, whatever the order of the words: etch, grow, mirror,
        // then turn, scale and place. So at= says where the mirrored shape goes and isn't mirrored
        // itself.
        if (options.Text("etch") is { } etch)
        {
            if (etch.Split(',') is not [var surface, var depthBelow]) throw new FormatException("etch wants a shape and a depth, with a comma");
            shape = new Etched(shape, Instance(surface, [], softness), Formula.Value(depthBelow, names));
        }

        if (options.Has("grow")) shape = new Grown(shape, options.Number("grow", 0));
        if (options.Has("mirror")) shape = Placed.Mirror(shape);
        if (options.Has("turn") || options.Has("at") || options.Has("scale"))
        {
            // A shape turns about its own middle, a group or template about its origin.
            var pivot = kind is "group" or "use" ? default : shape.Bounds.Centre;
            shape = new Placed(shape, options.Vector("at", default), options.Vector("turn", default), options.Number("scale", 1), false, pivot);
        }
        // Joins the first shape of the target, so it can't be the first itself.
        if (options.Has("joins")) shape = new Branch(shape, !target.IsEmpty ? target.First : throw new FormatException("what joins a muscle stands below its first shape"));
        float blend = options.Number("k", softness), depth = options.Number("depth", 0.7f);
        target.Put(join, shape, blend, depth);
        // The mirrored copy comes last and so has all the changes above. Unlike mirror, which
        // replaces the shape, both keeps the two of them.
        if (options.Has("both")) target.Put(join, Placed.Mirror(shape), blend, depth);
        return next;
    }

    /// <summary>Adds a layer over all parts of some groups that have been read so far, on both sides of the body or on the left.</summary>
    private void Cover(Blend target, string[] groups, float thickness, float softness, int above, bool both)
    {
        // A part that is apart is covered only if it is called by its own name. Layer 0 always
        // counts: with above=2 the layers 0, 2 and 3 are covered and 1 isn't. The parts are taken
        // as written, before the pulls, because the cover will be pulled itself.
        foreach (var part in written.Where(part => (groups.Contains(part.Name) || (!part.Apart && part.Groups.Overlaps(groups))) && (part.Layer >= above || part.Layer == 0)))
        {
            // A change in a covered part changes the cover too, so the key must tell of it.
            journal.Append(part.Key);
            var layer = new Grown(part.Whole, thickness);
            target.Put(Blend.Join.Add, layer, softness);
            if (part.Sides && both) target.Put(Blend.Join.Add, Placed.Mirror(layer), softness);
        }
    }

    /// <summary>How the use of a template begins in the journal.</summary>
    private static string Heading(string template) => $"shape '{template}' ";

    /// <summary>
    /// Makes the shape of a template by running its block anew, or takes the one that is shared.
    /// Needs the lock or the constructor's thread, as it writes to the journal and the shared
    /// shapes.
    /// </summary>
    private Shape Instance(string name, float[] values, float softness)
    {
        if (!templates.TryGetValue(name, out var template)) throw new FormatException($"there is no shape '{name}'");
        if (values.Length != template.Parameters.Length)
            throw new FormatException($"'{name}' wants {template.Parameters.Length} numbers ({string.Join(' ', template.Parameters)}) and got {values.Length}");
        if (shared.TryGetValue(name, out var known))
        {
            // The text is written as if the block had been run again, so a key doesn't depend on
            // which part used the template first.
            journal.Append(known.Text);
            return known.Shape;
        }
        // Marks where the template's own text begins, so that just this stretch is cut out and
        // kept with the shape. It includes the headings of templates used inside, by which
        // AddTemplate finds what rests on one that is replaced.
        var start = journal.Length;
        journal.Append(CultureInfo.InvariantCulture, $"{Heading(name)}{template.Grid} {template.Even}\n");
        var inner = new Blend();
        // Starts from the globals and not from the names of the user, so a template sees only
        // those and its parameters. A parameter hides a global of the same name.
        var scope = new Dictionary<string, float>(globals);
        for (var i = 0; i < values.Length; i++) scope[template.Parameters[i]] = values[i];
        Run(template.First, statements.Count, inner, scope, softness);
        // Without a grid nothing is shared, and each use has a shape of its own.
        if (template.Grid == 0) return inner;
        // The sampling is costly and is put off by the Later until somebody needs it.
        shared[name] = (new Later(() => new Sampled(inner, template.Grid, template.Even)), journal.ToString(start, journal.Length - start));
        return shared[name].Shape;
    }

    /// <summary>Folds take long to grow, so all uses of the same ones share them.</summary>
    private Shape FoldsOf(Options options, float softness)
    {
        // The row must have exactly three numbers.
        if (options.Rows[0][0] is not [var breadth, var halfWidth, var depth] || options.Text("over") is not { } ground || options.Text("along") is not { } drawn)
            throw new FormatException("'folds' wants a breadth, half a furrow's width, its depth, and two shapes: over= and along=");
        // If no cell is given, eight go to a breadth: a breadth of 12 has cells of 1.5.
        float cell = options.Number("cell", breadth / 8), unrest = options.Number("unrest", 1);
        // All numbers and both shapes are in the name, so folds are shared only if these agree. It
        // has spaces in it, which the name of a template can't have, so the two kinds don't
        // collide in the same dictionary.
        var name = FormattableString.Invariant($"folds {breadth} {halfWidth} {depth} {ground} {drawn} {cell} {unrest}");
        if (shared.TryGetValue(name, out var known))
        {
            journal.Append(known.Text);
            return known.Shape;
        }
        // The text kept is that of the two templates; the numbers are in the journal already, with
        // the statement that uses the folds.
        var start = journal.Length;
        var folds = new Folds(Instance(ground, [], softness), Instance(drawn, [], softness), breadth, halfWidth, depth, cell, unrest);
        shared[name] = (folds, journal.ToString(start, journal.Length - start));
        return folds;
    }

    /// <summary>The shape with its rows moved to the surface of another.</summary>
    private Later Laid(Func<List<List<float[]>>, Shape> make, List<List<float[]>> rows, Shape ground, bool isSheet)
    {
        // Nothing is laid yet. The constructor asks for all these rows at once to spread the work,
        // and each is worked out a single time, whoever asks first.
        var laid = rows.ConvertAll(row => new Lazy<List<float[]>>(() => isSheet ? Ground.DrapeRow(row, ground) : Ground.Drape(row, ground)));
        laying.AddRange(laid);
        return new(() => make(laid.ConvertAll(row => row.Value)));
    }

    /// <summary>What makes the shape of its rows, once all else that is written is known to be right.</summary>
    private static Func<List<List<float[]>>, Shape> Primitive(string kind, Options options)
    {
        // Checks the words at once but makes the shape only when the returned function gets its
        // rows. Ball, block, drum and half take their place from the first row as written and pass
        // over the rows they are given; only tube, band and sheet use those.
        var first = options.Rows[0][0];
        var wanted = kind switch { "ball" or "tube" or "sheet" => 4, "band" => 5, _ => 6 };
        // Every row is checked, not just the first, so that a short one is reported with its
        // statement and not when the shape is made, which may be much later.
        if (options.Rows.SelectMany(line => line).Any(row => row.Length < wanted))
            throw new FormatException($"'{kind}' wants at least {wanted} numbers in each row");
        var centre = new Vector3(first[0], first[1], first[2]);
        var (startTendon, endTendon) = options.Pair("tendon");
        switch (kind)
        {
            case "ball":
                // Four numbers give one radius for all directions: 'ball 0 0 10 5' reaches 5 each
                // way, 'ball 0 0 10 5 4 3' has three half sizes.
                var (half, roundness) = (first.Length == 4 ? new Vector3(first[3]) : new Vector3(first[3], first[4], first[5]), options.Number("power", 2));
                return _ => new Ball(centre, half, roundness);
            case "block":
                var round = options.Number("round", 1);
                return _ => new Block(centre, new Vector3(first[3], first[4], first[5]), round);
            case "drum":
                var (waist, edge) = (options.Number("waist", 0.08f), options.Number("round", 1));
                return _ => new Drum(centre, new Vector3(first[3], first[4], first[5]), waist, edge);
            case "half":
                return _ => new HalfSpace(centre, new Vector3(first[3], first[4], first[5]));
            case "tube":
                return rows => new Tube(rows[0], startTendon, endTendon);
            case "band":
                // Stays null without about=, which is not the same as an axis at 0 0.
                Vector2? axis = options.Has("about") ? new Vector2(options.Pair("about").Item1, options.Pair("about").Item2) : null;
                var (guide, power) = (options.Vector("guide", Vector3.UnitX), options.Number("power", 2));
                return rows => new Band(rows[0], guide, axis, power, startTendon, endTendon);
            case "sheet":
                return rows => new Sheet(rows, startTendon, endTendon);
            default:
                throw new FormatException($"unknown word '{kind}'");
        }
    }

    /// <summary>
    /// Wants the index of the first statement inside a block. If a shape stands at 0, a group at 1,
    /// a ball at 2 and ends at 3 and 4, the call with 1 counts 2, 2, 1, 0 and returns 5. It has no
    /// bound of its own and relies on CheckEnds.
    /// </summary>
    private int Skip(int at)
    {
        for (var depth = 1; depth > 0; at++)
            depth += statements[at].Words is ["end", ..] ? -1 : OpensBlock(statements[at]) ? 1 : 0;
        return at;
    }
}
