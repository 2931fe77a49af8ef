using Osmer.Content.Body;

namespace Osmer.Content;

/// <summary>Builds the sample content, or draws parts of the body for those who work on it.</summary>
public static class Program
{
    public static int Main(string[] arguments) => arguments switch
    {
        ["look", .. var rest] => LookCommand.Run(rest),
        ["sets", var description, var level, var target] => WriteSets(description, level, target),
        _ => 1,
    };

    private static int WriteSets(string description, string level, string target)
    {
        var builder = new BodyBuilder(description, Detail.Named(level), Path.Combine(target, "cache"));
        foreach (IGrouping<string, BuiltPart> set in builder.Build().GroupBy(part => part.Set))
            GlbWriter.Write(Path.Combine(target, level, set.Key + ".glb"), [.. set]);
        return 0;
    }
}
