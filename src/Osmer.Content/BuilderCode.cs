using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Osmer.Content;

/// <summary>The builder's own files, and which of them stand behind a class: those that declare what it names, what they name, and so on.</summary>
/// <param name="sources">Their names and texts.</param>
public sealed partial class BuilderCode(IEnumerable<(string Path, string Text)> sources)
{
    private static readonly Lazy<BuilderCode> Compiled = new(() => new(ReadOwn()));

    private readonly List<CodeFile> files = [.. sources.Select(source => CodeFile.Read(source.Path, source.Text))];

    /// <summary>The code of this very program, which carries it along. What lies in the folder of sources may be newer.</summary>
    public static BuilderCode Own => Compiled.Value;

    /// <summary>The files of the class and all on which it rests.</summary>
    public string[] Behind(string type) => [.. Behind([type], []).Select(file => file.Path)];

    /// <summary>One text for all code behind these classes; comments and empty lines don't count.</summary>
    /// <param name="types">The classes.</param>
    /// <param name="without">Classes that are left out, with whatever only they use.</param>
    public string KeyOf(string[] types, params string[] without)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in Behind(types, without).OrderBy(file => file.Path, StringComparer.Ordinal)) hash.AppendData(Encoding.UTF8.GetBytes(file.Code));
        return Convert.ToHexStringLower(hash.GetHashAndReset())[..32];
    }

    private HashSet<CodeFile> Behind(string[] types, string[] without)
    {
        var found = files.Where(file => file.Declares.Overlaps(types)).ToHashSet();
        for (var open = new Queue<CodeFile>(found); open.TryDequeue(out var user);)
        {
            foreach (var file in files.Where(file => file.Declares.Overlaps(user.Words) && user.Sees(file.Space) && !file.Declares.Overlaps(without)))
            {
                if (found.Add(file)) open.Enqueue(file);
            }
        }
        return found;
    }

    private static IEnumerable<(string Path, string Text)> ReadOwn()
    {
        var program = Assembly.GetExecutingAssembly();
        foreach (var name in program.GetManifestResourceNames().Where(name => name.EndsWith(".cs", StringComparison.Ordinal)))
        {
            using var reader = new StreamReader(program.GetManifestResourceStream(name)!);
            yield return (name, reader.ReadToEnd());
        }
    }

    /// <param name="Path">Where it lies.</param>
    /// <param name="Code">What it says, without comments and empty lines.</param>
    /// <param name="Space">Its namespace.</param>
    /// <param name="Declares">Its types and extensions.</param>
    /// <param name="Words">What could be names of such.</param>
    /// <param name="Uses">The namespaces and static classes that it opens.</param>
    private sealed partial record CodeFile(string Path, string Code, string Space, HashSet<string> Declares, HashSet<string> Words, HashSet<string> Uses)
    {
        public static CodeFile Read(string path, string source)
        {
            var text = EmptyEnd().Replace(source, "").Trim();
            return new CodeFile(
                path, text, Names(Namespace(), text).FirstOrDefault(""), [.. Names(Type(), text), .. Names(Extension(), text)], Names(Word(), text),
                Names(Using(), text));
        }

        /// <summary>Whether names of that namespace need nothing before them here.</summary>
        public bool Sees(string space) => Uses.Append(Space).Any(seen => (seen + '.').StartsWith(space + '.', StringComparison.Ordinal));

        private static HashSet<string> Names(Regex pattern, string text) => [.. pattern.Matches(text).Select(match => match.Groups[1].Value)];

        /// <summary>Comments and empty lines, with the line breaks before them.</summary>
        [GeneratedRegex(@"\s*(?://.*)?$", RegexOptions.Multiline)]
        private static partial Regex EmptyEnd();

        [GeneratedRegex(@"^namespace ([\w.]+)", RegexOptions.Multiline)]
        private static partial Regex Namespace();

        [GeneratedRegex(@"^using (?:static )?([\w.]+);", RegexOptions.Multiline)]
        private static partial Regex Using();

        [GeneratedRegex(@"^(?:[a-z]+ )*(?:class|struct|record|enum|interface) ([A-Z]\w*)", RegexOptions.Multiline)]
        private static partial Regex Type();

        [GeneratedRegex(@"\bstatic .*?(\w+)(?:<[^(]*>)?\(this ")]
        private static partial Regex Extension();

        [GeneratedRegex(@"\b([A-Z]\w*)")]
        private static partial Regex Word();
    }
}
