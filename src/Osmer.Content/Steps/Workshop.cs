using Osmer.Content.Body;
using Osmer.Engine;

namespace Osmer.Content.Steps;

/// <summary>Where one build works: its folders, its level of detail, its ledger, and those who hear how far it is.</summary>
internal sealed class Workshop(BuildTurn turn, string level, BuildSteps steps, string ledgerFile = Workshop.LedgerFile)
{
    public const string CatalogueFile = "parts.json", LedgerFile = "ledger.json";

    private readonly string output = Path.Combine(turn.Root, "build");

    public string Sources { get; } = Path.Combine(turn.Root, "content");

    public Detail Level { get; } = Detail.Named(level);

    public BuildLedger Ledger { get; } = new(turn.Root, Path.Combine(turn.Root, "build", ledgerFile), turn.CanWrite);

    public BuildSteps Steps => steps;

    /// <summary>The built parts with their boxes and names, for whoever needs no meshes.</summary>
    public string Catalogue => Output(CatalogueFile);

    /// <summary>Where the acupoints came to lie.</summary>
    public string SurveyFile => Output("acupoints.json");

    public string ViewPictures => Source("ui", "host", "views");

    /// <summary>The pictures on the printed cards. They never change, or a card that somebody has printed would no longer be recognised.</summary>
    public string CardPictures => Source("cards");

    /// <summary>The builder makes no links: through one that came with the folder it would write and delete elsewhere. The folder "build" itself may be one, to a larger disk.</summary>
    public void DropLinks()
    {
        if (!Ledger.CanWrite) return;
        List<string> links = [.. OrdinaryFile.DropLinks(Packaged()), .. OrdinaryFile.DropLinks(Output("cache"))];
        SafeFile.MakeFolder(Packaged());
        steps.Warn(links.ConvertAll(link => $"'{Path.GetRelativePath(turn.Root, link)}' was a link. What belongs there is made anew."));
    }

    public string Source(params ReadOnlySpan<string> path) => Path.Combine([Sources, .. path]);

    public string Output(params ReadOnlySpan<string> path) => Path.Combine([output, .. path]);

    public string Packaged(params ReadOnlySpan<string> path) => Output(["packaged", .. path]);

    public string Model(string set) => Packaged("models", Level.Name, set + ".glb");
}
