namespace Osmer.Courseware;

/// <summary>A deck that can be opened: a folder below a base folder, with its twin on the content server.</summary>
/// <param name="Name">Its path below the base folder, here and on the server.</param>
public sealed record Deck(string BaseFolder, string Name)
{
    private const string FolderName = "courseware";

    /// <summary>The decks that came with the viewer lie in a folder for each language.</summary>
    private const string Chinese = "zh/", English = "en/";

    /// <summary>Where teachers put their own decks, a folder for each.</summary>
    public static string TeachersFolder => Path.Combine(ViewerContext.Current.Files.Data, FolderName);

    public string Folder => Path.Combine(BaseFolder, Name);

    public string RemoteFolder => $"{ViewerContext.Current.Servers.Resources}/{FolderName}/{PageFiles.Escape(Name)}/";

    private static string ShippedFolder => Path.Combine(ViewerContext.Current.Files.Packaged, FolderName);

    private static (string Present, string Other) Languages => MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN ? (English, Chinese) : (Chinese, English);

    /// <summary>The decks that came with the viewer, in the present language.</summary>
    public static List<Deck> Shipped() => In(ShippedFolder, Languages.Present);

    public static List<Deck> OfTeachers() => In(TeachersFolder, "");

    /// <summary>The name in its control file, else that of its folder.</summary>
    public string TitleOf(SlideDoc? doc) => string.IsNullOrWhiteSpace(doc?.name) ? Path.GetFileName(Name) : doc.name;

    /// <summary>The same deck in the language that is set now; nothing when it is in that already, or exists in one only.</summary>
    public Deck? Translated() =>
        BaseFolder == ShippedFolder
            && Name.StartsWith(Languages.Other, StringComparison.Ordinal)
            && this with { Name = Languages.Present + Name[Languages.Other.Length..] } is var twin
            && Directory.Exists(twin.Folder)
            ? twin
            : null;

    private static List<Deck> In(string baseFolder, string below) => Directory.Exists(Path.Combine(baseFolder, below))
        ? [.. Directory.GetDirectories(Path.Combine(baseFolder, below)).Order(StringComparer.Ordinal).SelectMany(DecksIn)
            .Select(folder => new Deck(baseFolder, Path.GetRelativePath(baseFolder, folder).Replace(Path.DirectorySeparatorChar, '/')))]
        : [];

    /// <summary>Archives are unpacked into one more folder, and what a colleague hands on may be the folder of all decks.</summary>
    private static string[] DecksIn(string folder)
    {
        if (HasPages(folder)) return [folder];
        var inner = Directory.GetDirectories(folder, "*", new EnumerationOptions()).Where(HasPages).Order(StringComparer.Ordinal).ToArray();
        return inner is [] ? [folder] : inner;
    }

    private static bool HasPages(string folder) => File.Exists(Path.Combine(folder, SlideDoc.FileName));
}
