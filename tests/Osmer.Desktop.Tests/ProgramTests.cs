using System.Runtime.CompilerServices;

namespace Osmer.Desktop.Tests;

public class ProgramTests
{
    public static TheoryData<string> Scripts => new(Directory.GetFiles(ScriptFolder(), "*.txt").Select(Path.GetFileNameWithoutExtension)!);

    [Theory]
    [MemberData(nameof(Scripts))]
    public void The_program_does_what_a_host_script_expects(string script)
    {
        var data = Directory.CreateTempSubdirectory("osmer-program-");
        try
        {
            var options = new DesktopOptions { Offscreen = true, Script = Path.Combine(ScriptFolder(), script + ".txt"), Data = data.FullName, Detail = "small" };
            using var program = new DesktopProgram(options);
            Assert.Equal(0, program.Run());
        }
        finally
        {
            data.Delete(recursive: true);
        }
    }

    private static string ScriptFolder([CallerFilePath] string source = "") => Path.Combine(Path.GetDirectoryName(source)!, "Scripts");
}
