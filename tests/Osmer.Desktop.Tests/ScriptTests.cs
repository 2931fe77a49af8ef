namespace Osmer.Desktop.Tests;

[TestCaseOrderer("Osmer.Desktop.Tests.ProgramRuns", "Osmer.Desktop.Tests")]
public sealed class ScriptTests
{
    /// <summary>Those of the program, and those that lie in the rooms of the features.</summary>
    public static TheoryData<string> Scripts => new(Directory.GetDirectories(Path.Combine(ProgramRuns.Root, "src", "Features"))
        .Append(Path.Combine(ProgramRuns.Root, "tests", "Osmer.Desktop.Tests", "Scripts"))
        .SelectMany(folder => Directory.GetFiles(folder, "*.txt"))
        .Select(file => Path.GetRelativePath(ProgramRuns.Root, file)));

    [Theory]
    [MemberData(nameof(Scripts))]
    public async Task The_program_does_what_a_host_script_expects(string script)
    {
        var outcome = await ProgramRuns.Play(script);
        Assert.True(outcome.ExitCode == 0, outcome.Errors);
        // What fails behind a click or a message is only told, and the program goes on.
        Assert.DoesNotContain("Exception: ", outcome.Errors);
    }
}
