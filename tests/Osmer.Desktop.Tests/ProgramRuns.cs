using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Text;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Osmer.Desktop.Tests;

/// <summary>
/// Runs the program as a process of its own, several side by side. As an order of tests it leaves them as they are,
/// and begins to play the scripts of all that were chosen, so that each test only waits for its own.
/// </summary>
public sealed class ProgramRuns : ITestCaseOrderer
{
    /// <summary>What a program may take beside the others, in bytes.</summary>
    private const long Memory = 1L << 30;

    // Beside the scripts runs one more program, of the other tests.
    private static readonly SemaphoreSlim Places = new((int)Math.Clamp(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / Memory - 2, 1, Environment.ProcessorCount));
    private static readonly ConcurrentDictionary<string, Task<Outcome>> Scripts = [];

    /// <summary>Then the program runs where numbers are written otherwise, as with some schools, and must not mind.</summary>
    private static readonly bool KnowsLanguages =
        OperatingSystem.IsWindows() || Directory.EnumerateFiles("/usr/lib", "libicuuc.so.*", new EnumerationOptions { RecurseSubdirectories = true }).Any();

    public static string Root { get; } = FindRoot();

    /// <summary>A whole program does much before it ends, beside seven others; only one that hangs takes so long.</summary>
    public static TimeSpan Limit => TimeSpan.FromMinutes(10) * Waiting.Patience;

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> testCases) where T : ITestCase
    {
        var chosen = testCases.ToList();
        var scripts = chosen.Where(test => test.TestMethod.Method.Name == nameof(ScriptTests.The_program_does_what_a_host_script_expects))
            .SelectMany(test => test.TestMethodArguments).Cast<string>();
        // The longest first, or the others would wait for it in the end.
        foreach (var script in scripts.OrderByDescending(script => new FileInfo(Path.Combine(Root, script)).Length)) _ = Play(script);
        return chosen;
    }

    /// <summary>Plays a script of the project, once.</summary>
    public static Task<Outcome> Play(string script) => Scripts.GetOrAdd(script, async _ =>
    {
        await Places.WaitAsync();
        try
        {
            return await Run([
                "--script", Path.Combine(Root, script),
                .. Path.GetFileName(script).StartsWith("gallery-") ? ["--gallery"] : Array.Empty<string>(),
                .. Path.GetFileName(script).StartsWith("web-") ? ["--web"] : Array.Empty<string>()]);
        }
        finally
        {
            Places.Release();
        }
    });

    /// <summary>Runs the program without a screen, with a data folder that goes with it unless the arguments name one.</summary>
    public static Task<Outcome> Run(params string[] arguments) => Run(Limit, arguments);

    /// <summary>A program that doesn't end within the limit is ended, and the test fails with what it said last.</summary>
    internal static async Task<Outcome> Run(TimeSpan limit, params string[] arguments)
    {
        var data = Directory.CreateTempSubdirectory("osmer-program-");
        try
        {
            using var program = Start(["--data", data.FullName, .. arguments]);
            var (said, errors) = (new ConcurrentQueue<string>(), new StringBuilder());
            program.OutputDataReceived += (_, line) => said.Enqueue(line.Data ?? "");
            program.ErrorDataReceived += (_, line) =>
            {
                if (line.Data is not { } text) return;
                said.Enqueue(text);
                errors.AppendLine(text);
            };
            program.BeginOutputReadLine();
            program.BeginErrorReadLine();
            using var patience = new CancellationTokenSource(limit);
            try
            {
                await program.WaitForExitAsync(patience.Token);
            }
            catch (OperationCanceledException)
            {
                program.Kill(entireProcessTree: true);
                await program.WaitForExitAsync();
                throw new TimeoutException($"The program ({string.Join(' ', arguments)}) hasn't ended within {limit}. It said last:\n{string.Join('\n', said.Where(line => line.Length > 0).TakeLast(20))}");
            }

            return new Outcome(program.ExitCode, errors.ToString());
        }
        finally
        {
            data.Delete(recursive: true);
        }
    }

    /// <summary>Ends the program as a power cut does, once it has come so far.</summary>
    public static async Task CutShort(Func<bool> isSoFar, params string[] arguments)
    {
        using var program = Start(arguments);
        program.BeginOutputReadLine();
        program.BeginErrorReadLine();
        try
        {
            // It may have to make the content first.
            Assert.True(SpinWait.SpinUntil(() => isSoFar() || program.HasExited, Limit));
            Assert.False(program.HasExited);
        }
        finally
        {
            program.Kill();
            await program.WaitForExitAsync();
        }
    }

    private static Process Start(string[] arguments) =>
#pragma warning disable RS0030 // It tests the whole program.
        Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Osmer.Desktop.dll"), "--offscreen", "--detail", "small", .. arguments])
#pragma warning restore RS0030
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["LANG"] = "fa_IR.UTF-8", ["DOTNET_SYSTEM_GLOBALIZATION_INVARIANT"] = KnowsLanguages ? "0" : "1" },
        })!;

    private static string FindRoot([CallerFilePath] string source = "") => Path.GetFullPath("../../..", source);

    public sealed record Outcome(int ExitCode, string Errors);
}
