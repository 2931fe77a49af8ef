using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;
using Osmer.Content.Acupuncture;
using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Cards;
using Osmer.Content.Challenge;
using Osmer.Content.Decks;
using Osmer.Content.Exams;
using Osmer.Content.Figures;
using Osmer.Content.Motion;
using Osmer.Content.Parts;
using Osmer.Content.Tables;
using Osmer.Content.Ultrasound;

namespace Osmer.Content;

/// <summary>Builds the packaged files of the viewer from the folder content/, as far as they are missing or out of date.</summary>
public sealed class ContentBuild
{
    private const string CatalogueFile = "parts.json", WithFaults = "with faults";

    private readonly string sources;
    private readonly string output;
    private readonly Detail level;
    private readonly BuildSteps steps;
    private readonly BuildLedger ledger;
    private readonly Lazy<AreaSubjects> areas;
    private readonly Lazy<Animations?> animations;
    private readonly Lazy<List<BuiltPart>> built;
    private readonly CancellationToken cancel;
    private readonly Action? partsBuilt;
    private List<BuiltPart>? withAids;

    private ContentBuild(BuildTurn turn, string level, IProgress<BuildProgress>? progress, CancellationToken cancel, string ledgerFile = "ledger.json", Action? partsBuilt = null)
    {
        var root = turn.Root;
        sources = Path.Combine(root, "content");
        output = Path.Combine(root, "build");
        this.level = Detail.Named(level);
        this.cancel = cancel;
        steps = new BuildSteps(progress);
        this.partsBuilt = partsBuilt;
        (areas, animations, built) = (new(() => FromBody(() => new AreaSubjects(sources))), new(() => Animations.In(sources)), new(BuildParts));
        ledger = new BuildLedger(root, Path.Combine(output, ledgerFile), turn.CanWrite);
    }

    /// <summary>The folder that the viewer reads as its packaged files.</summary>
    public static string PackagedFolder(string root) => Path.Combine(root, "build", "packaged");

    /// <summary>Makes sure that everything is there and up to date, with the part sets of one level of detail ("small" or "full").</summary>
    /// <param name="root">The folder in which "content" lies.</param>
    /// <param name="level">The level of detail.</param>
    /// <param name="progress">Hears how far it is.</param>
    /// <param name="cancel">Breaks it off.</param>
    /// <param name="partsBuilt">Is called, perhaps twice, when the parts of the body are there: <see cref="PaintAsync"/> can begin, beside steps that keep few cores busy.</param>
    /// <exception cref="ContentException">Something in the content is wrong; the message names file, line and what was expected.</exception>
    public static async Task EnsureAsync(string root, string level, IProgress<BuildProgress>? progress = null, CancellationToken cancel = default, Action? partsBuilt = null)
    {
        using var turn = await BuildTurn.TakeAsync(root, "lock", cancel);
        await Task.Run(() => new ContentBuild(turn, level, progress, cancel, partsBuilt: partsBuilt).RunAsync(), cancel);
    }

    /// <summary>Paints the pictures of the areas, once <see cref="EnsureAsync"/> has built the meshes. Nothing else waits for them, so the viewer may start meanwhile.</summary>
    public static async Task PaintAsync(string root, string level, CancellationToken cancel = default)
    {
        using var turn = await BuildTurn.TakeAsync(root, "painting.lock", cancel);
        await Task.Run(() => new ContentBuild(turn, level, null, cancel, "painting.json").Paint(), cancel);
    }

    /// <summary>Makes the cards for printing, after <see cref="EnsureAsync"/>. No start waits for them.</summary>
    public static async Task MakeCardsAsync(string root, string level)
    {
        using var turn = await BuildTurn.TakeAsync(root, "cards.lock", default).ConfigureAwait(false);
        await Task.Run(() => new ContentBuild(turn, level, null, default, "cards.json").MakeCards()).ConfigureAwait(false);
    }

    /// <summary>What the built body has of the expected structures.</summary>
    public static List<Coverage> CoverageOf(string root) => BodyCatalogue.Read(Path.Combine(root, "build", CatalogueFile)) is { } body
        ? Coverage.Of(Path.Combine(root, "content"), body.Parts.Select(part => part.English).Concat(body.Groups.Select(group => group.English)))
        : [];

    private Task RunAsync()
    {
        Task body = steps.Start(BuildBody), acupoints = steps.Start(BuildAcupoints);
        steps.Start(BuildMotion);
        steps.Start(() => partsBuilt?.Invoke(), body);
        steps.Start(BuildUltrasound, after: body);
        steps.Start(BuildChallenge, after: body);
        steps.Start(BuildDatabases, body, acupoints);
        steps.Start(BuildLanguages);
        steps.Start(BuildDecks);
        steps.Start(BuildFigures);
        steps.Start(CopyFiles);
        return steps.EndAsync();
    }

    private string Packaged(params string[] path) => Path.Combine([output, "packaged", .. path]);

    private string Source(string folder) => Path.Combine(sources, folder);

    private string ViewPictures => Source(Path.Combine("ui", "host", "views"));

    private string Catalogue => Path.Combine(output, CatalogueFile);

    private string SurveyFile => Path.Combine(output, "acupoints.json");

    private AreaSubjects Areas => areas.Value;

    private MeshStore Aids => new(Path.Combine(output, "cache", "aids"));

    private void Paint()
    {
        string key = ledger.KeyOf([Source("body"), .. AreaSubjects.Sources(sources)]), product = "pictures " + level.Name;
        if (!ledger.Holds(product, key)) ledger.Note(product, key, Areas.Paint(built.Value, Packaged(), level, cancel));
    }

    private void MakeCards()
    {
        string chinese = Packaged("db", "content.db"), english = Packaged("db", "content_en.db"), key = ledger.KeyOf(chinese, english, ViewPictures);
        if (!ledger.Holds("cards", key)) ledger.Note("cards", key, CardFiles.Write(chinese, english, ViewPictures, Packaged("ARImage")));
    }

    private void BuildBody()
    {
        var downloads = Path.Combine(Source("tables"), Bundles.Table + ".csv");
        string description = ledger.KeyOf([Source("body"), downloads, .. AreaSubjects.Sources(sources)]), product = "body " + level.Name;
        if (ledger.Holds(product, description)) return;
        // They would else keep one core busy when all others have finished.
        Task.Run(() => Areas.BuildAlone(Aids));
        var parts = BuiltWithAids();
        var files = new List<string>();
        foreach (var set in parts.GroupBy(part => part.Set))
        {
            files.Add(Packaged("models", level.Name, set.Key + ".glb"));
            GlbWriter.Write(files[^1], [.. set]);
        }
        // Both levels share the tables; sizes differ by a hair, and must not make them differ.
        var body = BodyCatalogue.Of(description, parts, PartNames.Read(Source("body")).Groups);
        if (BodyCatalogue.Read(Catalogue)?.Description != description) body.Write(Catalogue);
        files.AddRange(Bundles.Write(Packaged("download"), Table.Open($"content/tables/{Bundles.Table}.csv", downloads), parts, body));
        ledger.Note(product, description, files);
    }

    private void BuildMotion()
    {
        string key = ledger.KeyOf(Source("body"), MovingBody.FolderIn(sources)), product = "motion " + level.Name;
        if (ledger.Holds(product, key) || animations.Value is not { } all) return;
        var cache = Path.Combine(output, "cache");
        // They take as long as all rigs, and need no part of the body.
        var people = Task.Run(() => ExerciseFiles.BuildPeople(all.Body, cache));
        var parts = built.Value;
        people.GetAwaiter().GetResult();
        steps.Tell("motion");
        ledger.Note(product, key, MotionFiles.Write(Packaged("models", level.Name), all, parts, cache));
    }

    private void BuildUltrasound()
    {
        string key = ledger.KeyOf(Source("body"), MovingBody.FolderIn(sources), Lessons.FolderIn(sources)), product = "ultrasound " + level.Name;
        if (ledger.Holds(product, key) || Lessons.Read(sources) is not { } lessons) return;
        var files = new UltrasoundFiles(sources, lessons, built.Value, new PartList(BodyCatalogue.Read(Catalogue)!.Parts));
        ledger.Note(product, key, files.Write(Packaged(), Packaged("models", level.Name), Path.Combine(output, "cache")));
    }

    private void BuildChallenge()
    {
        string key = ledger.KeyOf([Source("body"), .. AreaSubjects.Sources(sources), .. ChallengeLevels.Sources(sources)]), product = "challenge " + level.Name;
        if (ledger.Holds(product, key) || !Directory.Exists(ChallengeLevels.FolderIn(sources))) return;
        ledger.Note(product, key, new ChallengeLevels(sources, BodyCatalogue.Read(Catalogue)!, BuiltWithAids()).Write(Packaged("challenge", level.Name)));
    }

    /// <summary>Made once; steps that ask for it start after the body's.</summary>
    private List<BuiltPart> BuiltWithAids()
    {
        var subjects = Areas;
        return withAids ??= [.. built.Value, .. FromBody(() => subjects.BuildAids(built.Value, Aids))];
    }

    private List<BuiltPart> BuildParts()
    {
        var parts = FromBody(() => new BodyBuilder(Source("body"), level, Path.Combine(output, "cache"), steps) { SkeletonBuilt = ShowSkeleton }.Build(cancel));
        partsBuilt?.Invoke();
        return parts;
    }

    private static T FromBody<T>(Func<T> build, string folder = "content/body")
    {
        try
        {
            return build();
        }
        catch (Exception e)
        {
            // Many parts fail at once, on a full disk for instance; one of them says enough.
            var first = e is AggregateException all ? all.Flatten().InnerExceptions[0] : e;
            if (first is InvalidDataException) throw new ContentException($"{folder}: {first.Message}");
            ExceptionDispatchInfo.Throw(first);
            throw;
        }
    }

    private void ShowSkeleton(List<BuiltPart> bones)
    {
        var file = Path.Combine(output, "skeleton.glb");
        GlbWriter.Write(file, bones);
        steps.Tell("skeleton", file);
    }

    private void BuildAcupoints()
    {
        string key = ledger.KeyOf(Source("body"), Chart.FolderIn(sources)), product = "acupoints " + level.Name;
        if (ledger.Holds(product, key) || Chart.Read(sources) is not { } chart) return;
        steps.Tell("acupoints");
        var model = Packaged("models", level.Name, Chart.Set + ".glb");
        Survey.Write(chart, Source("body"), model, SurveyFile);
        string ear = Packaged("models", level.Name, Ear.PartSet + ".glb"), earPoints = Packaged("models", level.Name, Ear.PointSet + ".glb");
        new EarSets(chart, Chart.FolderIn(sources)).Write(ear, earPoints);
        ledger.Note(product, key, [model, ear, earPoints, SurveyFile]);
    }

    private void BuildDatabases()
    {
        string stamp = ledger.KeyOf(Source("tables"), Source("texts"), Muscle.FileIn(sources), OtherNames.FileIn(sources), ModelLibraries.FileIn(sources), MovingBody.FolderIn(sources), Lessons.FolderIn(sources), ViewPictures, Catalogue, Chart.FolderIn(sources), SurveyFile, ExamTables.FolderIn(sources)), file = Packaged("db", "content.db"), english = Packaged("db", "content_en.db"), layers = Packaged("Resources", "NewLayerData.json");
        if (ledger.Holds("databases", stamp)) return;
        steps.Tell("tables");
        var tables = TableFolder.Read(Source("tables"), "content/tables");
        var body = BodyCatalogue.Read(Catalogue)!;
        var parts = BodyRows.AddTo(tables, body with { Parts = [.. body.Parts, .. Ear.Entries(sources)] }, TableFolder.Read(Source("texts"), "content/texts"));
        new MuscleRows(tables, parts, body.Groups, Muscle.ReadAll(sources, parts)).AddAll();
        if (File.Exists(SurveyFile)) AcupunctureRows.AddTo(tables, parts, sources, Survey.Read(SurveyFile));
        Areas.AddRows(tables, parts);
        AnimationRows.AddTo(tables, parts, animations.Value);
        new UltrasoundRows(tables, parts).AddAll(Lessons.Read(sources));
        new SearchRows(tables, parts, sources).AddAll(body.Groups);
        var banks = BankFiles.Write(sources, new Examiner(sources, tables, parts, body.Groups), Packaged());
        var finished = TableFolder.Finish(tables, parts);
        Table groups = tables.First(table => table.Name == "res_model_parent"), structures = tables.First(table => table.Name == "veva_submodel");
        LayerTree.Write(layers, groups, structures);
        steps.Warn(LayerTree.Overfilled(groups, structures));
        DatabaseFile.Write(file, finished.Chinese, false, stamp);
        DatabaseFile.Write(english, finished.English, true, stamp);
        var libraries = ModelLibraries.Write(sources, tables.First(table => table.Name == "veva_noun"), parts, Packaged());
        ledger.Note("databases", stamp, [file, english, layers, .. banks, .. libraries]);
    }

    private void BuildLanguages()
    {
        var key = ledger.KeyOf(Source("languages"));
        if (!ledger.Holds("languages", key))
            ledger.Note("languages", key, LanguageFiles.Write(Source("languages"), "content/languages", Packaged("LanguageConfig")));
    }

    private void BuildDecks()
    {
        var key = ledger.KeyOf(Source("courseware"));
        if (ledger.Holds("decks", ledger.CanWrite ? [key] : [key, WithFaults])) return;
        var faults = new ConcurrentBag<string>();
        var files = DeckFiles.Write(Source("courseware"), Packaged("courseware"), faults);
        // What has faults is made anew at the next start, and tells them again.
        ledger.Note("decks", faults.IsEmpty ? key : WithFaults, files);
        steps.Warn(faults);
    }

    private void BuildFigures()
    {
        string key = ledger.KeyOf(Source("body"), Figure.FolderIn(sources)), product = "figures " + level.Name;
        if (!ledger.Holds(product, key))
            ledger.Note(product, key, FromBody(() => Figure.Write(Figure.FolderIn(sources), Source("body"), level, Path.Combine(output, "cache", "figures"), Packaged("models", level.Name)), "content/figures"));
    }

    /// <summary>Files that the viewer reads as they are.</summary>
    private void CopyFiles()
    {
        Copy("packaged files", Source("packaged"), "");
        if (Directory.Exists(ViewPictures)) Copy("pictures of views", ViewPictures, SearchRows.PictureFolder);
    }

    private void Copy(string product, string folder, string into)
    {
        var key = ledger.KeyOf(folder);
        if (ledger.Holds(product, key)) return;
        var files = new List<string>();
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            files.Add(Packaged(into, Path.GetRelativePath(folder, file)));
            Directory.CreateDirectory(Path.GetDirectoryName(files[^1])!);
            File.Copy(file, files[^1], true);
        }
        ledger.Note(product, key, files);
    }
}
