using System.Text.RegularExpressions;

namespace Osmer.Content;

/// <summary>The builder's own files, and which of them stand behind a class: those that declare what it names, what they name, and so on.</summary>
internal sealed partial class BuilderCode
{
    private readonly List<CodeFile> files;

    public BuilderCode(IEnumerable<string> paths) => files = [.. paths.Select(CodeFile.Read)];

    /// <summary>The files of the class and all on which it rests.</summary>
    public string[] Behind(string type)
    {
        var found = new HashSet<CodeFile>(files.Where(file => file.Declares.Contains(type)));
        for (var open = new Queue<CodeFile>(found); open.TryDequeue(out var user);)
        {
            foreach (var file in files.Where(file => file.Declares.Overlaps(user.Words) && user.Sees(file.Space)))
            {
                if (found.Add(file)) open.Enqueue(file);
            }
        }
        return [.. found.Select(file => file.Path)];
    }

    /// <param name="Path">Where it lies.</param>
    /// <param name="Space">Its namespace.</param>
    /// <param name="Declares">Its types and extensions.</param>
    /// <param name="Words">What could be names of such.</param>
    /// <param name="Uses">The namespaces and static classes that it opens.</param>
    private sealed partial record CodeFile(string Path, string Space, HashSet<string> Declares, HashSet<string> Words, HashSet<string> Uses)
    {
        public static CodeFile Read(string path)
        {
            var text = Comment().Replace(Engine.OrdinaryFile.ReadAllText(path), "");
            return new CodeFile(
                path, Names(Namespace(), text).FirstOrDefault(""), [.. Names(Type(), text), .. Names(Extension(), text)], Names(Word(), text),
                Names(Using(), text));
        }

        /// <summary>Whether names of that namespace need nothing before them here.</summary>
        public bool Sees(string space) => Uses.Append(Space).Any(seen => (seen + '.').StartsWith(space + '.', StringComparison.Ordinal));

        private static HashSet<string> Names(Regex pattern, string text) => [.. pattern.Matches(text).Select(match => match.Groups[1].Value)];

        [GeneratedRegex("//.*")]
        private static partial Regex Comment();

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
