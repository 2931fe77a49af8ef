using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Osmer.Desktop.Tests;

public class ProgramTests
{
    /// <summary>Those of the program, and those that lie in the rooms of the features.</summary>
    public static TheoryData<string> Scripts => new(Directory.GetDirectories(Path.Combine(Root(), "src", "Features"))
        .Append(Path.Combine(Root(), "tests", "Osmer.Desktop.Tests", "Scripts"))
        .SelectMany(folder => Directory.GetFiles(folder, "*.txt"))
        .Select(file => Path.GetRelativePath(Root(), file)));

    [Theory]
    [MemberData(nameof(Scripts))]
    public void The_program_does_what_a_host_script_expects(string script)
    {
        var data = Directory.CreateTempSubdirectory("osmer-program-");
        try
        {
            var options = new DesktopOptions { Offscreen = true, Script = Path.Combine(Root(), script), Data = data.FullName, Detail = "small" };
            using var program = new DesktopProgram(options with { Gallery = Path.GetFileName(script).StartsWith("gallery-"), WebPort = Path.GetFileName(script).StartsWith("web-") ? 0 : null });
            Assert.True(program.Run() == 0, program.Failure);
        }
        finally
        {
            data.Delete(recursive: true);
        }
    }

    [Theory]
    [InlineData("no such script.txt", "data")]
    [InlineData("script.txt", "script.txt/data")]
    public void A_start_that_cannot_succeed_ends_with_code_1(string script, string data)
    {
        var folder = Directory.CreateTempSubdirectory("osmer-program-").FullName;
        File.WriteAllText(Path.Combine(folder, "script.txt"), "frames 1");
        using (var program = new DesktopProgram(new DesktopOptions { Offscreen = true, Script = Path.Combine(folder, script), Data = Path.Combine(folder, data), Detail = "small" }))
            Assert.Equal(1, program.Run());
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void The_statistics_tell_when_the_first_frame_came_and_what_frames_cost()
    {
        var folder = Directory.CreateTempSubdirectory("osmer-program-");
        try
        {
            var script = Path.Combine(folder.FullName, "script.txt");
            File.WriteAllText(script, "frames 5");
            var stats = Path.Combine(folder.FullName, "stats.json");
            using (var program = new DesktopProgram(new DesktopOptions { Offscreen = true, Gallery = true, Script = script, Stats = stats }))
                Assert.Equal(0, program.Run());

            var report = JsonDocument.Parse(File.ReadAllText(stats)).RootElement;
            Assert.Equal("first frame", report.GetProperty("timeline")[0].GetProperty("what").GetString());
            Assert.InRange(report.GetProperty("frames").GetProperty("count").GetInt32(), 5, 10);
            Assert.True(report.GetProperty("frames").GetProperty("longest").GetDouble() > 0);
            Assert.True(report.GetProperty("memory").GetProperty("processMegabytes").GetInt64() > 0);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static string Root([CallerFilePath] string source = "") => Path.GetFullPath("../../..", source);
}
