/*
 * Checks that the sample feature in docs/architecture.md still works: its C# block is compiled
 * with the SDK's own compiler, its XML block is parsed, and its table row is read together with
 * the real table. Block and Row cut these pieces out of the page, and Write puts what the compiler
 * needs into a temporary folder. The compiling needs an earlier Release build of Osmer.Search,
 * whose generated usings it takes.
 */
using System.Diagnostics;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Osmer.Content.Tables;

namespace Osmer.Desktop.Tests;

/// <summary>The feature that the page on the architecture shows is still written as one writes a feature today.</summary>
public sealed partial class SamplePageTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("osmer-sample-");
    private readonly string page = File.ReadAllText(Path.Combine(ProgramRuns.Root, "docs", "architecture.md"));

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>With the usings of each feature, and no others than it needs.</summary>
    [Fact]
    public void Its_code_compiles()
    {
        var usings = Path.Combine(ProgramRuns.Root, "src/Features/Osmer.Search/obj/Release/net10.0/Osmer.Search.GlobalUsings.g.cs");
        // The page tells to add this name to the enumeration.
        var code = Write("Sizes.cs", Block("csharp").Replace("FunctionID.Sizes", "(FunctionID)9999"));
        // IDE0005 reports usings that nothing needs. As an error it makes the compiler fail on
        // them. It works in a build only if documentation is written as well, hence the /doc
        // option below, while 1591 silences missing comments.
        var rules = Write("rules.globalconfig", "is_global = true\ndotnet_diagnostic.IDE0005.severity = error\n");
        // These are the assemblies the test itself runs with, so the sample can use what this test
        // project refers to.
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator).Where(File.Exists);
        var options = Write("options.rsp", string.Join('\n', ["/target:library", "/nullable+", "/langversion:latest", "/nologo", "/nowarn:1591", $"/doc:\"{folder.FullName}/Sizes.xml\"", $"/out:\"{folder.FullName}/Sizes.dll\"", $"/analyzerconfig:\"{rules}\"",
            .. Directory.GetFiles(Sdk("Sdks/Microsoft.NET.Sdk/codestyle/cs"), "*.dll").Select(style => $"/analyzer:\"{style}\""),
            $"\"{usings}\"", $"\"{code}\"", .. libraries.Select(library => $"/reference:\"{library}\"")]));

#pragma warning disable RS0030 // The compiler is what judges here.
        using var compiler = Process.Start(new ProcessStartInfo("dotnet", ["exec", Sdk("Roslyn/bincore/csc.dll"), "/noconfig", "@" + options]) { RedirectStandardOutput = true })!;
#pragma warning restore RS0030
        // Read to the end before waiting: a compiler with much to say would otherwise block on a
        // full pipe and never exit.
        var told = compiler.StandardOutput.ReadToEnd();
        compiler.WaitForExit();
        Assert.True(compiler.ExitCode == 0, told);
    }

    [Fact]
    public void Its_panel_and_its_row_can_be_read()
    {
        Assert.Contains(XElement.Parse(Block("xml")).Descendants(), named => (string?)named.Attribute("name") == "Size");
        // The captured row begins with ",SIZES" and should end with SIZES too, since its last five
        // characters are cut off and MODELS is put there.
        var row = Row().Match(page).Groups[1].Value;
        var views = File.ReadAllText(Path.Combine(ProgramRuns.Root, "content/tables/veva_noun.csv"));
        // The type is new, too.
        var table = Table.Read("veva_noun.csv", $"{views.TrimEnd()}\n{row[..^"SIZES".Length]}MODELS\n");
        // The sample row was appended last, so it is found at the end.
        Assert.Equal("Heights of bones", table.Rows[^1]["nounName@en"]);
    }

    /// <summary>What lies there in the newest SDK beside this .NET.</summary>
    private static string Sdk(string path) => Directory.GetDirectories(Path.GetFullPath("../../../sdk", Path.GetDirectoryName(typeof(object).Assembly.Location)!))
        .Select(version => Path.Combine(version, path)).Last(found => Path.Exists(found));

    /// <summary>
    /// Takes the first block of that language. Singleline lets the dot cross line breaks, and the
    /// lazy match stops at the first closing fence. Without a match the result is empty.
    /// </summary>
    private string Block(string language) => Regex.Match(page, $"```{language}\n(.+?)```", RegexOptions.Singleline).Groups[1].Value;

    private string Write(string name, string text)
    {
        var path = Path.Combine(folder.FullName, name);
        File.WriteAllText(path, text);
        return path;
    }

    [GeneratedRegex(@"the row `(,SIZES[^`]+)`")]
    private static partial Regex Row();
}
