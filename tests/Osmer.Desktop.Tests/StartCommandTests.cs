/*
 * Tests the shell command run, together with eng/prepare, in a copy of a few project files. The
 * constructor builds a folder of commands that becomes the entire PATH, with links to some basic
 * tools and imitations of dotnet, ldconfig and apt-get. Start runs the command there with an
 * emptied environment and returns what it wrote. The imitated dotnet notes its compilations in the
 * home folder, where tests also place or remove files to steer it.
 */
using System.Diagnostics;
using System.Runtime.Versioning;

namespace Osmer.Desktop.Tests;

/// <summary>Plays ./run on a computer that has hardly anything, with a .NET that only notes what it is asked for.</summary>
[UnsupportedOSPlatform("windows")]
public sealed class StartCommandTests : IDisposable
{
    /// <summary>
    /// The file sdks holds the answer to --list-sdks, and without it the answer is empty. While
    /// ended exists, publish reports success but writes no program. Otherwise it sleeps, so that
    /// two starts overlap, adds a line to compiled, and writes the program into the folder given by
    /// PublishDir. Other calls count as starting the program.
    /// </summary>
    private const string Net = """
        #!/bin/bash
        case $1 in
            --list-sdks) [ ! -e "$HOME/sdks" ] || cat "$HOME/sdks" ;;
            publish)
                [ ! -e "$HOME/ended" ] || exit 0
                sleep 0.3
                echo compiled >>"$HOME/compiled"
                for setting; do case $setting in -p:PublishDir=*) echo program >"${setting#*=}Osmer.Desktop.dll" ;; esac; done ;;
            *) echo started ;;
        esac
        """;

    private readonly string folder = Directory.CreateTempSubdirectory("osmer-start-").FullName;

    public StartCommandTests()
    {
        // A tool that run or prepare newly needs must be added here, or it isn't found in these
        // tests.
        foreach (var command in new[] { "bash", "cat", "cut", "dirname", "find", "flock", "grep", "id", "mkdir", "rm", "sha1sum", "sleep", "tar", "uname" })
            File.CreateSymbolicLink(Below("commands", command), Path.Combine("/usr/bin", command));
        WriteCommand("dotnet", Net);
        // 127 is what a shell returns for a command that doesn't exist.
        WriteCommand("ldconfig", "#!/bin/bash\nexit 127");
        WriteCommand("apt-get", "#!/bin/bash\necho 'no network' >&2; exit 100");
        foreach (var file in new[] { "run", "eng/prepare", "eng/CoreUsings.props", "Directory.Build.props" })
            File.Copy(Path.Combine(ProgramRuns.Root, file), Below("osmer", file));
        File.WriteAllText(Below("osmer", "src/a.cs"), "first");
        // One SDK is older and one newer than the version 10 that run asks for.
        File.WriteAllText(Path.Combine(folder, "sdks"), "9.0.100 [/net]\n11.0.100 [/net]\n");
    }

    [Fact]
    public async Task It_starts_where_no_library_is_found_and_none_can_be_installed()
    {
        // What this machine has must not help.
        File.AppendAllText(Below("osmer", "eng/prepare"), "\nhas_library() { return 1; }\nhas_font() { return 1; }\n");
        var (output, errors) = await Start();
        Assert.Equal("started\n", output);
        Assert.Contains("libgl1: without it", errors);
    }

    [Fact]
    public async Task Only_another_content_is_compiled_and_by_one_of_two_starts()
    {
        var source = Below("osmer", "src/a.cs");
        File.SetLastWriteTimeUtc(source, new DateTime(2100, 1, 1));
        // Both starts find nothing compiled yet, but the file compiled may get only one line from
        // the two.
        Assert.All(await Task.WhenAll(Start(), Start()), start => Assert.Equal("started\n", start.Output));
        File.SetLastWriteTimeUtc(source, new DateTime(2101, 1, 1));
        await Start();
        // A later time with the same content compiles nothing, so there is still one line.
        Assert.Equal("compiled\n", File.ReadAllText(Path.Combine(folder, "compiled")));

        File.WriteAllText(source, "second");
        // The content is new but its time is older than before, so a comparison by time alone
        // would miss the change. The second line shows that it was compiled.
        File.SetLastWriteTimeUtc(source, new DateTime(2000, 1, 1));
        await Start();
        Assert.Equal("compiled\ncompiled\n", File.ReadAllText(Path.Combine(folder, "compiled")));
    }

    /// <summary>It says that all went well.</summary>
    [Fact]
    public async Task A_compiler_that_was_ended_is_asked_again_at_the_next_start()
    {
        var ended = Path.Combine(folder, "ended");
        File.WriteAllText(ended, "");
        var (output, errors) = await Start();
        Assert.Equal("", output);
        Assert.Contains("Start ./run again", errors);
        File.Delete(ended);
        Assert.Equal("started\n", (await Start()).Output);
    }

    [Fact]
    public async Task Only_who_compiles_needs_the_SDK()
    {
        // Compiles once while an SDK is listed. The next start needs none, as the source is
        // unchanged, until its content is replaced.
        await Start();
        File.Delete(Path.Combine(folder, "sdks"));
        Assert.Equal("started\n", (await Start()).Output);
        File.WriteAllText(Below("osmer", "src/a.cs"), "second");
        var (output, errors) = await Start();
        Assert.Equal("", output);
        Assert.Contains("the .NET SDK 10 or newer is needed", errors);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Creates the folders above the file, so callers can write, copy or link to the path at once.
    /// </summary>
    private string Below(string part, string name)
    {
        var path = Path.Combine(folder, part, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }

    private void WriteCommand(string name, string text)
    {
        File.WriteAllText(Below("commands", name), text);
        File.SetUnixFileMode(Below("commands", name), UnixFileMode.UserRead | UnixFileMode.UserExecute);
    }

    private async Task<(string Output, string Errors)> Start()
    {
        // env -i drops the variables of the test's own process, so only PATH and HOME reach the
        // script, and bash itself is found through the new PATH.
        var start = new ProcessStartInfo("/usr/bin/env", ["-i", $"PATH={Path.Combine(folder, "commands")}", $"HOME={folder}", "bash", Below("osmer", "run")])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
#pragma warning disable RS0030 // It tests the command that starts the program.
        using var process = Process.Start(start)!;
#pragma warning restore RS0030
        // Both streams are read at the same time and before waiting, since a full pipe would
        // otherwise stop the process.
        var (output, errors) = (process.StandardOutput.ReadToEndAsync(), process.StandardError.ReadToEndAsync());
        await process.WaitForExitAsync();
        return (await output, await errors);
    }
}
