using Osmer.Content.Motion;
using Osmer.Content.Parts;
using Osmer.Content.Steps;
using Osmer.Engine;

namespace Osmer.Content;

/// <summary>Builds the packaged files of the viewer from the folder content/, as far as they are missing or out of date.</summary>
public static class ContentBuild
{
    private const string PackagedFiles = "packaged files";
    private static readonly TimeSpan WaitingTime = TimeSpan.FromSeconds(0.3);

    /// <summary>The folder that the viewer reads as its packaged files.</summary>
    public static string PackagedFolder(string root) => Path.Combine(OutputFolder(root), "packaged");

    /// <summary>Makes sure that everything is there and up to date, with the part sets of one level of detail ("small" or "full").</summary>
    /// <param name="root">The folder in which "content" lies.</param>
    /// <param name="level">The level of detail.</param>
    /// <param name="progress">Hears how far it is, also while another start builds the same and this one waits for it.</param>
    /// <param name="cancel">Breaks it off.</param>
    /// <param name="partsBuilt">Is called, perhaps twice, when the parts of the body are there: <see cref="PaintAsync"/> can begin, beside steps that keep few cores busy.</param>
    /// <exception cref="ContentException">Something in the content is wrong; the message names file, line and what was expected.</exception>
    public static async Task EnsureAsync(string root, string level, IProgress<BuildProgress>? progress = null, CancellationToken cancel = default, Action? partsBuilt = null)
    {
        if (Shipped.Is(root))
        {
            partsBuilt?.Invoke();
            return;
        }

        using var told = new ToldProgress(root, progress);
        var taking = BuildTurn.TakeAsync(root, "lock", cancel);
        while (await Task.WhenAny(taking, Task.Delay(WaitingTime, cancel)) != taking) progress?.Report(told.ReadOther());
        using var turn = await taking;
        await Task.Run(
            async () =>
            {
                SafeFile.KeepWithin(OutputFolder(root));
                var shop = new Workshop(turn, level, new BuildSteps(told));
                await RunAsync(shop, cancel, partsBuilt);
            },
            cancel);
    }

    /// <summary>
    /// Whether the viewer can start with what earlier builds have made, though <see cref="EnsureAsync"/> has failed since.
    /// All else that is missing costs only itself.
    /// </summary>
    public static bool HasEarlier(string root, string level)
    {
        var ledger = new BuildLedger(root, Path.Combine(root, "build", Workshop.LedgerFile));
        return Array.TrueForAll([BodyStep.ProductAt(level), DatabaseStep.Product, LanguageStep.Product, PackagedFiles], ledger.HasSome);
    }

    /// <summary>Whether nothing has been built yet, so that a build will take minutes.</summary>
    public static bool IsFirst(string root, string level) => !Shipped.Is(root) && !HasEarlier(root, level);

    /// <summary>Paints the pictures of the areas, once <see cref="EnsureAsync"/> has built the meshes. Nothing else waits for them, so the viewer may start meanwhile.</summary>
    /// <param name="root">The folder in which "content" lies.</param>
    /// <param name="level">The level of detail.</param>
    /// <param name="besideViewer">Leaves half of the cores to a viewer.</param>
    /// <param name="cancel">Breaks it off.</param>
    public static async Task PaintAsync(string root, string level, bool besideViewer, CancellationToken cancel = default)
    {
        if (Shipped.Is(root)) return;
        using var turn = await BuildTurn.TakeAsync(root, "painting.lock", cancel);
        SafeFile.KeepWithin(OutputFolder(root));
        var shop = new Workshop(turn, level, new BuildSteps(null), "painting.json");
        var body = new BodyInWork(shop, cancel);
        await Task.Run(() => new PaintStep(shop, body, new AreasInWork(shop, body), besideViewer, cancel).Run(), cancel);
    }

    /// <summary>Makes the cards for printing, after <see cref="EnsureAsync"/>. No start waits for them.</summary>
    public static async Task MakeCardsAsync(string root, string level)
    {
        if (Shipped.Is(root)) return;
        using var turn = await BuildTurn.TakeAsync(root, "cards.lock", default).ConfigureAwait(false);
        SafeFile.KeepWithin(OutputFolder(root));
        await Task.Run(() => new CardStep(new Workshop(turn, level, new BuildSteps(null), "cards.json")).Run()).ConfigureAwait(false);
    }

    /// <summary>What the built body has of the expected structures.</summary>
    public static List<Coverage> CoverageOf(string root) => BodyCatalogue.Read(Path.Combine(root, "build", Workshop.CatalogueFile)) is { } body
        ? Coverage.Of(Path.Combine(root, "content"), body.Parts.Select(part => part.English).Concat(body.Groups.Select(group => group.English)))
        : [];

    private static string OutputFolder(string root) => Path.Combine(root, "build");

    private static Task RunAsync(Workshop shop, CancellationToken cancel, Action? partsBuilt)
    {
        var steps = shop.Steps;
        var parts = new BodyInWork(shop, cancel, partsBuilt);
        var areas = new AreasInWork(shop, parts);
        var animations = new Lazy<Animations?>(() => Animations.In(shop.Sources));
        var building = new BodyStep(shop, areas);
        var links = steps.Start(shop.DropLinks);
        var check = steps.Start(new SlipCheckStep(shop).Run);
        var begun = steps.Start(building.Begin, check, links);
        Task body = steps.Start(building.Run, after: begun), acupoints = steps.Start(new AcupointStep(shop).Run, after: begun);
        steps.Start(new MotionStep(shop, parts, animations).Run, after: begun);
        steps.Start(() => partsBuilt?.Invoke(), body);
        steps.Start(new UltrasoundStep(shop, parts).Run, after: body);
        steps.Start(new ChallengeStep(shop, areas).Run, after: body);
        steps.Start(new DatabaseStep(shop, areas, animations).Run, body, acupoints);
        steps.Start(new LanguageStep(shop).Run, after: links);
        steps.Start(new DeckStep(shop).Run, after: links);
        steps.Start(new FigureStep(shop).Run, after: begun);
        steps.Start(new CopyStep(shop, PackagedFiles, shop.Source("packaged"), "").Run, after: links);
        if (Directory.Exists(shop.ViewPictures)) steps.Start(new CopyStep(shop, "pictures of views", shop.ViewPictures, SearchRows.PictureFolder).Run, after: links);
        return steps.EndAsync();
    }
}
