using System.Xml;
using System.Xml.Linq;
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>
/// Makes components from the files under content/ui: a package is a folder, its items are XML files and pictures.
/// Files are read as they stand, and again when they have changed.
/// </summary>
public sealed class UiPackages
{
    private const string Scheme = "ui://";
    private const int PackageIdLength = 8;

    private static readonly string[] PictureEndings = [".svg", ".png", ".jpg", ".webp"];

    private readonly UiSystem ui;
    private readonly string folder;
    private readonly Dictionary<string, int> users = [];
    private readonly Dictionary<string, Func<UiComponent>> classes = [];
    private readonly Dictionary<string, (DateTime Written, XDocument Document)> documents = [];
    private readonly Dictionary<string, UiPicture?> pictures = [];
    private Dictionary<string, string>? addresses;

    internal UiPackages(UiSystem ui, string folder)
    {
        this.ui = ui;
        this.folder = folder;
        Styles = new UiStyles(() => Read(Path.Combine(folder, "styles.xml")));
    }

    /// <summary>Reads the styles. Without them no panel can be made, not even one that tells what is wrong.</summary>
    /// <exception cref="DesignException">They have a mistake; the message names file and line.</exception>
    public void ReadStyles()
    {
        try
        {
            Styles.Read();
        }
        catch (Exception fault) when (fault is UiFormatException or ArgumentException)
        {
            throw new DesignException(fault is UiFormatException ? fault.Message : $"content/ui/styles.xml: {fault.Message}");
        }
    }

    /// <summary>The language of the items: "en" or "ch". What is on the screen changes with it.</summary>
    public string Branch
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ui.Root.OnLanguageChanged();
        }
    } = "ch";

    internal UiStyles Styles { get; }

    /// <summary>Counts one more user of a package.</summary>
    public void Add(string package)
    {
        if (!Directory.Exists(Path.Combine(folder, package))) throw new UiFormatException($"There is no package '{package}' in '{folder}'.");
        users[package] = users.GetValueOrDefault(package) + 1;
    }

    /// <summary>Counts one user less; the last one takes the package out of memory.</summary>
    public void Remove(string package)
    {
        if (!users.TryGetValue(package, out var count)) return;
        if (count > 1)
        {
            users[package] = count - 1;
            return;
        }

        users.Remove(package);
        var inside = Path.Combine(folder, package) + Path.DirectorySeparatorChar;
        foreach (var file in documents.Keys.Where(file => file.StartsWith(inside, StringComparison.Ordinal)).ToList()) documents.Remove(file);
        foreach (var file in pictures.Keys.Where(file => file.StartsWith(inside, StringComparison.Ordinal)).ToList()) pictures.Remove(file);
    }

    public bool IsAdded(string package) => users.ContainsKey(package);

    /// <summary>Has an item made as a class of the program's, from its next creation on.</summary>
    public void Register<T>(string address) where T : UiComponent, new() => classes[Resolve(address)] = () => new T();

    public UiComponent Create(string package, string item) => Create($"{Scheme}{package}/{item}");

    public T Create<T>(string package, string item) where T : UiComponent =>
        Create(package, item) as T ?? throw new UiFormatException($"'{package}/{item}' is no {typeof(T).Name}.");

    /// <summary>Makes an item by its address: "ui://" and the ids of package and item, or "ui://Package/Item".</summary>
    public UiComponent Create(string address)
    {
        var item = Resolve(address);
        var file = ItemFile(item) ?? throw new UiFormatException($"There is no component '{item}' (asked for as '{address}') in '{folder}'.");
        var made = classes.TryGetValue(item, out var make) ? make() : null;
        var component = new UiReader(ui, file, Path.GetDirectoryName(item)!).ReadRoot(Read(file).Root!, made);
        component.Address = Scheme + item;
        if (component.Name.Length == 0) component.Name = Path.GetFileName(item);
        return component;
    }

    public bool Has(string package, string item) => ItemFile($"{package}/{item}") is not null;

    /// <summary>Finds a picture by its address, or an icon by its name.</summary>
    public UiPicture? FindPicture(string address)
    {
        var path = address.StartsWith(Scheme, StringComparison.Ordinal) ? Resolve(address) : $"icons/{address}";
        if (path.Contains("..") || Path.IsPathRooted(path)) return null;
        foreach (var ending in PictureEndings)
        {
            if (LoadPicture(Path.Combine(folder, $"{path}.{Branch}{ending}")) is { } inBranch) return inBranch;
            if (LoadPicture(Path.Combine(folder, path + ending)) is { } picture) return picture;
        }

        return null;
    }

    private UiPicture? LoadPicture(string file)
    {
        if (pictures.TryGetValue(file, out var known)) return known;
        if (!File.Exists(file)) return pictures[file] = null;
        return pictures[file] = file.EndsWith(".svg", StringComparison.Ordinal) ? Icon.FromFile(file) : Photo.FromFile(file);
    }

    /// <summary>Turns an address into "Package/Item".</summary>
    private string Resolve(string address)
    {
        var path = address.StartsWith(Scheme, StringComparison.Ordinal) ? address[Scheme.Length..] : address;
        if (path.Contains('/') || path.Length <= PackageIdLength) return path;
        addresses ??= ReadAddresses();
        return addresses.GetValueOrDefault(path, path);
    }

    private Dictionary<string, string> ReadAddresses()
    {
        var found = new Dictionary<string, string>();
        foreach (var file in OrdinaryFile.AllIn(folder, "package.xml"))
        {
            var package = Read(file).Root!;
            var name = Path.GetFileName(Path.GetDirectoryName(file)!);
            foreach (var item in package.Elements("item"))
                found[(string?)package.Attribute("id") + (string?)item.Attribute("id")] = $"{name}/{(string?)item.Attribute("name")}";
        }

        return found;
    }

    /// <summary>The file of an item; "PanelH" and "PanelV" may share "Panel.xml".</summary>
    private string? ItemFile(string item)
    {
        var path = Path.Combine(folder, item);
        if (File.Exists($"{path}.{Branch}.xml")) return $"{path}.{Branch}.xml";
        if (File.Exists(path + ".xml")) return path + ".xml";
        var shared = path[..^1].TrimEnd('_') + ".xml";
        return item[^1] is 'H' or 'V' && File.Exists(shared) ? shared : null;
    }

    private XDocument Read(string file)
    {
        var written = File.GetLastWriteTimeUtc(file);
        if (documents.TryGetValue(file, out var known) && known.Written == written) return known.Document;
        try
        {
            using var stream = OrdinaryFile.OpenRead(file);
            var document = new XDocument(XmlTree.Read(stream));
            documents[file] = (written, document);
            return document;
        }
        catch (XmlException exception)
        {
            throw new UiFormatException($"{file}({exception.LineNumber}): {exception.Message}");
        }
    }
}
