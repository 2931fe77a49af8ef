namespace Osmer.Courseware;

/// <summary>A deck that can be opened: a folder below a base folder, with its twin on the content server.</summary>
/// <param name="Name">Its path below the base folder, here and on the server.</param>
public sealed record Deck(string BaseFolder, string Name)
{
    private const string FolderName = "courseware";

    /// <summary>Where teachers put their own decks, a folder for each.</summary>
    public static string TeachersFolder => Path.Combine(ViewerContext.Current.Files.Data, FolderName);

    public string Folder => Path.Combine(BaseFolder, Name);

    public string RemoteFolder => $"{ViewerContext.Current.Servers.Resources}/{FolderName}/{PageFiles.Escape(Name)}/";

    /// <summary>The decks that came with the viewer, in the present language.</summary>
    public static List<Deck> Shipped() =>
        In(Path.Combine(ViewerContext.Current.Files.Packaged, FolderName), MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN ? "en/" : "zh/");

    public static List<Deck> OfTeachers() => In(TeachersFolder, "");

    /// <summary>The name in its control file, else that of its folder.</summary>
    public string TitleOf(SlideDoc? doc) => string.IsNullOrWhiteSpace(doc?.name) ? Path.GetFileName(Name) : doc.name;

    private static List<Deck> In(string baseFolder, string below) => Directory.Exists(Path.Combine(baseFolder, below))
        ? [.. Directory.GetDirectories(Path.Combine(baseFolder, below)).Order(StringComparer.Ordinal).Select(folder => new Deck(baseFolder, below + Path.GetFileName(folder)))]
        : [];
}
