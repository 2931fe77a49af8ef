using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Osmer.Engine;

namespace Osmer.Content;

/// <summary>Remembers what each product of the build was made from, so that only what changed is made again. Steps that run side by side share it.</summary>
public sealed class BuildLedger
{
    /// <summary>A source file as last read; while size and time stay, its hash holds.</summary>
    private sealed record SourceFile(long Size, long Time, string Hash)
    {
        public static SourceFile Read(JsonElement file) =>
            new(file.GetProperty(nameof(Size)).GetInt64(), file.GetProperty(nameof(Time)).GetInt64(), file.GetProperty(nameof(Hash)).GetString()!);
    }

    private sealed record Product(string Key, string[] Files)
    {
        public static Product Read(JsonElement made) =>
            new(made.GetProperty(nameof(Key)).GetString()!, [.. made.GetProperty(nameof(Files)).EnumerateArray().Select(NameOf)]);

        private static string NameOf(JsonElement file) =>
            file.GetString() is { } name && !name.Contains('\0') ? name : throw new FormatException("That is no name of a file.");
    }

    /// <param name="Sources">All files that were read.</param>
    /// <param name="Products">What was made of them.</param>
    /// <param name="Steps">The builder's files behind each step, with the key of all its code from which they were found.</param>
    /// <param name="Sizes">How long each file of the products is. A power cut or a copy that broke off leaves shorter ones, which are made again.</param>
    private sealed record State(
        Dictionary<string, SourceFile> Sources, Dictionary<string, Product> Products, Dictionary<string, Product> Steps, Dictionary<string, long> Sizes);

    /// <summary>In bytes. Nobody writes so much by hand, and to make something of it would take minutes and all memory.</summary>
    private const int LargestText = 32 << 20;

    private static readonly string[] Texts = [".csv", ".body", ".text", ".json", ".xml"];

    private readonly Lock gate = new();
    private readonly string path;
    private readonly string root;
    private readonly State state;

    // Another builder may write other files from the same sources. Its code counts, not how it was compiled.
    private readonly string[] builder;
    private readonly Lazy<string> builderKey;
    private readonly Lazy<BuilderCode> code;

    /// <param name="root">The folder in which "content" and "build" lie.</param>
    /// <param name="path">The ledger's own file.</param>
    /// <param name="canWrite">Without it nothing can be made, so that what isn't there is a fault.</param>
    public BuildLedger(string root, string path, bool canWrite = true)
    {
        CanWrite = canWrite;
        this.root = root;
        this.path = path;
        state = Read(path) ?? new State([], [], [], []);
        var folder = Path.Combine(root, "src", "Osmer.Content");
        builder = Directory.Exists(folder)
            ? [.. Directory.GetFiles(folder, "*.cs"), .. Directory.GetDirectories(folder).Where(room => Path.GetFileName(room) is not ("bin" or "obj")).SelectMany(FilesOf)]
            : [];
        (builderKey, code) = (new(() => KeyOf(builder)), new(() => new BuilderCode(builder.Select(file => (file, OrdinaryFile.ReadAllText(file))))));
    }

    public bool CanWrite { get; }

    /// <summary>Nothing has been made yet.</summary>
    public bool IsEmpty => state.Products.Count == 0;

    /// <summary>One text for the names and contents of these files, of all files in these folders, and of the code behind the class that makes something of them.</summary>
    public string KeyOf(string step, string[] sources) => KeyOf([.. sources.SelectMany(FilesOf), .. CodeBehind(step)]);

    /// <summary>Whether the product was made from one of these, and its files are still there.</summary>
    /// <exception cref="ContentException">It wasn't, and can't be made, because nobody may write here.</exception>
    public bool Holds(string product, params ReadOnlySpan<string> keys)
    {
        using var _ = gate.EnterScope();
        if (state.Products.TryGetValue(product, out var made) && keys.Contains(made.Key) && AreThere(made)) return true;
        return CanWrite
            ? false
            : throw new ContentException($"'{product}' is missing or out of date, and you may not write to '{root}'. Whoever may runs ./run --build there once.");
    }

    /// <summary>Whether the product was ever made, of whatever, and its files are still there.</summary>
    public bool HasSome(string product)
    {
        using var _ = gate.EnterScope();
        return state.Products.TryGetValue(product, out var made) && AreThere(made);
    }

    /// <summary>Notes a finished product at once, so that a build that is broken off later doesn't repeat it. Files that belonged to it before and don't now are removed.</summary>
    public void Note(string product, string key, IEnumerable<string> files)
    {
        string[] made = [.. files.Select(Relative)];
        using var _ = gate.EnterScope();
        if (state.Products.TryGetValue(product, out var before))
        {
            foreach (var left in before.Files.Except(made))
            {
                Remove(Path.Combine(root, left));
                state.Sizes.Remove(left);
            }
        }
        // Both levels of detail write some files. Made of other sources, these have made the other level out of date.
        foreach (var (name, other) in state.Products.Where(known => known.Key != product && known.Value.Key != key && known.Value.Files.Intersect(made).Any()).ToList())
            state.Products[name] = other with { Key = "" };
        state.Products[product] = new Product(key, made);
        foreach (var file in made) state.Sizes[file] = new FileInfo(Path.Combine(root, file)).Length;
        Save();
    }

    private bool AreThere(Product made) => made.Files.All(name => new FileInfo(Path.Combine(root, name)) is { Exists: true } file && file.Length == state.Sizes.GetValueOrDefault(name, file.Length));

    /// <summary>A folder that it leaves empty would still be listed, as a deck for instance.</summary>
    private static void Remove(string file)
    {
        // The ledger may come from somebody else.
        if (!SafeFile.MayWrite(file)) return;
        if (File.Exists(file)) File.Delete(file);
        for (var folder = Path.GetDirectoryName(file); IsEmpty(folder); folder = Path.GetDirectoryName(folder)) Directory.Delete(folder!);

        static bool IsEmpty(string? folder) => Directory.Exists(folder) && !Directory.EnumerateFileSystemEntries(folder).Any();
    }

    private void Save() => SafeFile.Write(path, JsonSerializer.Serialize(state));

    private string KeyOf(IEnumerable<string> files)
    {
        var all = new StringBuilder();
        foreach (var file in files.Order(StringComparer.Ordinal))
            all.Append('\n').Append(Relative(file)).Append(' ').Append(HashOf(new FileInfo(file)));
        return Hash(Encoding.UTF8.GetBytes(all.ToString()));
    }

    /// <summary>Looked for again only when some code has changed, for that means reading all of it.</summary>
    private IEnumerable<string> CodeBehind(string step)
    {
        if (builder.Length == 0) return [];
        using var _ = gate.EnterScope();
        if (!state.Steps.TryGetValue(step, out var behind) || behind.Key != builderKey.Value)
        {
            state.Steps[step] = behind = new Product(builderKey.Value, [.. code.Value.Behind(step).Select(Relative)]);
            if (CanWrite) Save();
        }
        return behind.Files.Select(file => Path.Combine(root, file));
    }

    private static IEnumerable<string> FilesOf(string source) =>
        Directory.Exists(source) ? OrdinaryFile.AllIn(source) : File.Exists(source) ? [source] : [];

    private string HashOf(FileInfo file)
    {
        var name = Relative(file.FullName);
        var time = file.LastWriteTimeUtc.Ticks;
        using var _ = gate.EnterScope();
        if (state.Sources.TryGetValue(name, out var known) && known.Size == file.Length && known.Time == time) return known.Hash;
        var most = Texts.Contains(file.Extension, StringComparer.OrdinalIgnoreCase) ? LargestText : Array.MaxLength;
        if (file.Length > most) throw new ContentException($"{name}: expected at most {most >> 20} MB, found {file.Length >> 20} MB");
        var hash = Hash(OrdinaryFile.ReadAllBytes(file.FullName));
        state.Sources[name] = new SourceFile(file.Length, time, hash);
        return hash;
    }

    private string Relative(string file) => Path.GetRelativePath(root, file);

    private static string Hash(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes))[..32];

    /// <summary>
    /// Each start reads the ledger, also that of an older program, which may lack a part of it.
    /// A serializer would take ten times as long, for it has to get ready first.
    /// </summary>
    private static State? Read(string path)
    {
        if (!File.Exists(path)) return null;
        try
        {
            using var ledger = JsonDocument.Parse(OrdinaryFile.ReadAllText(path));
            return new State(
                Entries(ledger, nameof(State.Sources), SourceFile.Read), Entries(ledger, nameof(State.Products), Product.Read),
                Entries(ledger, nameof(State.Steps), Product.Read), Entries(ledger, nameof(State.Sizes), size => size.GetInt64()));
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or KeyNotFoundException or FormatException or ArgumentException or IOException)
        {
            return null;
        }
    }

    private static Dictionary<string, T> Entries<T>(JsonDocument ledger, string name, Func<JsonElement, T> read) =>
        ledger.RootElement.TryGetProperty(name, out var entries) ? entries.EnumerateObject().ToDictionary(entry => entry.Name, entry => read(entry.Value)) : [];
}
