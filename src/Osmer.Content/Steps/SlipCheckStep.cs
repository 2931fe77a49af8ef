using Osmer.Content.Body;
using Osmer.Content.Exams;
using Osmer.Content.Parts;
using Osmer.Content.Tables;
using Osmer.Engine;

namespace Osmer.Content.Steps;

/// <summary>Finds the slips of authors that can be told without building anything, all together, before minutes go into the body.</summary>
internal sealed class SlipCheckStep(Workshop shop) : BuildStep(shop)
{
    private const string Product = "checked for slips";

    /// <summary>Of the files in which authors write.</summary>
    private static readonly string[] Endings = [".body", ".csv", ".json", ".text"];

    private readonly List<string> faults = [];

    /// <summary>Kept from the first reading on: this step and those behind it would else read it again.</summary>
    private Description? description;

    public override void Run()
    {
        var body = Shop.Source("body");
        // The first build needs it in any case, so it is read while the ledger looks through the builder's code. Mistakes in it are told below.
        if (Ledger.IsEmpty) Task.Factory.StartNew(() => (description = Description.Read(body)).Prepare(), TaskCreationOptions.LongRunning);
        var key = KeyOf(body, Shop.Source("tables"), Shop.Source("texts"), Shop.Source("relations"), ExamTables.FolderIn(Shop.Sources));
        // The program runs with an earlier design while this one has a mistake, so its author hears of it here.
        var design = Shop.Source("ui", "theme.json");
        if (File.Exists(design) && DesignFile.FaultIn(design) is { } fault) faults.Add(fault);
        // As if the file weren't there, all that stands in it would be missing without a word.
        faults.AddRange(from folder in Directory.EnumerateDirectories(Shop.Sources, "*", new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint })
                        where Endings.Contains(Path.GetExtension(folder))
                        select $"content/{Path.GetRelativePath(Shop.Sources, folder)}: expected a file, found a folder");
        if (faults.Count == 0 && Ledger.Holds(Product, key)) return;
        var names = Try(() => Described.By("content/body", () => PartNames.Read(body)));
        List<Table> tables = ReadFolder("tables"), texts = ReadFolder("texts");
        List<Table> all = [.. tables, .. texts, .. ReadFolder("relations")];
        faults.AddRange(all.SelectMany(table => table.PlainFaults()));
        if (names is not null) CheckNames(names, all);
        var exams = Try(() => ExamTables.Read(Shop.Sources));
        // The last to be ready, while it is read on a thread of its own.
        description = Try(() => Described.By("content/body", () => Description.Read(body)));
        if (names is not null && description is not null) Try(() => Described.By("content/body", () => names.Checked(description.Parts)));
        // Texts of muscles and groups of the layer tree need the parts, but no mesh.
        if (faults.Count == 0 && Try(() => BodyRows.AddTo(tables, new BodyCatalogue("", [.. TableDraft.PartsOf(description!.Parts, names!)], names!.Groups), texts)) is { } parts)
            CheckQuestions(exams, tables, parts, names!.Groups);
        if (faults.Count > 0) throw new ContentException(faults);
        Ledger.Note(Product, key, []);
    }

    private List<Table> ReadFolder(string name) =>
        Directory.Exists(Shop.Source(name)) ? Try(() => TableFolder.Read(Shop.Source(name), "content/" + name)) ?? [] : [];

    private void CheckNames(PartNames names, List<Table> tables)
    {
        if (BodyCatalogue.Read(Shop.Catalogue) is { } before)
        {
            var lost = new LostNames(before, names);
            // Code may speak of parts that only some bodies have.
            Shop.Steps.Warn([.. lost.PlacesIn(Path.Combine(Shop.Sources, "..", "src"), "src")]);
            List<string> places = [.. lost.PlacesIn(Shop.Sources, "content")];
            faults.AddRange(places);
            // A sentence may go on using a name that the body has given up.
            Shop.Steps.Warn([.. new FormerWords(before, names).PlacesIn(Shop.Sources)]);
            if (places.Count > 0) return;
        }

        var named = new PartList([.. names.Everywhere.Select(TableDraft.EntryOf)]);
        faults.AddRange(tables.SelectMany(table => table.NameFaults(named)));
    }

    private void CheckQuestions(ExamTables? exams, List<Table> tables, PartList parts, IReadOnlyList<PartGroup> groups)
    {
        if (exams is null || Try(() => new Examiner(Shop.Sources, tables, parts, groups)) is not { } examiner) return;
        foreach (var question in exams.Questions)
        {
            Try(() =>
            {
                examiner.Check(question);
                return question;
            });
        }
    }

    private T? Try<T>(Func<T?> read) where T : class
    {
        try
        {
            return read();
        }
        catch (ContentException error)
        {
            faults.AddRange(error.Faults);
            return null;
        }
    }
}
