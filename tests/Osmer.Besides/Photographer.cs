using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Osmer.Besides;

/// <summary>Has the viewers of several versions play the same scenes, and keeps the pictures of each version in a folder of its own.</summary>
internal sealed partial class Photographer(string pictures, string detail)
{
    /// <summary>Few enough that a start more or less doesn't matter, and all viewers end at about the same time.</summary>
    private const int ScenesAtOnce = 12;

    private const int MinutesForScene = 3;

    private readonly ConcurrentBag<string> failures = [];
    private int done;

    /// <returns>What failed, one line each.</returns>
    public async Task<string[]> Photograph(IReadOnlyList<Scene> scenes, IReadOnlyList<(string Name, string Root)> versions, int viewers)
    {
        foreach (var (name, _) in versions) Directory.CreateDirectory(Path.Combine(pictures, name));
        var all = scenes.Count * versions.Count;
        var work = new ConcurrentQueue<(string Name, string Root, Scene[] Scenes)>(
            scenes.Chunk(ScenesAtOnce).SelectMany(chunk => versions.Select(version => (version.Name, version.Root, chunk))));
        await Task.WhenAll(Enumerable.Range(0, viewers).Select(_ => Task.Run(async () =>
        {
            while (work.TryDequeue(out var next)) await Photograph(next.Name, next.Root, next.Scenes, all);
        })));
        Console.Error.WriteLine();
        return [.. failures.Order()];
    }

    /// <summary>A scene that fails ends the viewer; another one goes on behind it.</summary>
    private async Task Photograph(string version, string root, Scene[] part, int all)
    {
        var data = Directory.CreateDirectory(Path.Combine(pictures, $"data-{version}-{part[0].Name}")).FullName;
        while (part.Length > 0)
        {
            var played = part.Length;
            if (await Play(version, root, data, part) is var (index, problem))
            {
                played = index + 1;
                failures.Add($"{part[index].Name}, {version}: {problem}");
            }

            part = part[played..];
            Console.Error.Write($"\rPhotographed {Interlocked.Add(ref done, played)} of {all} ");
        }

        Directory.Delete(data, recursive: true);
    }

    /// <returns>The scene that failed and why; null when none did.</returns>
    private async Task<(int Index, string Problem)?> Play(string version, string root, string data, Scene[] part)
    {
        var (folder, script) = (Path.Combine(pictures, version), Path.Combine(data, "script.txt"));
        var (lines, begins) = (new List<string> { "expect vexaReady 100", "send SetLanguage en" }, new List<int>());
        foreach (var scene in part)
        {
            begins.Add(lines.Count + 1);
            lines.AddRange(scene.Steps.Select(step => step.StartsWith("shot", StringComparison.Ordinal) ? $"shot {folder}/{scene.Name}{step[4..]}.png" : step));
        }

        await File.WriteAllLinesAsync(script, [.. lines, "quit"]);
        if (await Run(root, script, data, part.Length * MinutesForScene) is not { } problem) return null;

        // It names the line; if it crashed or hung, the first scene without a picture is to blame.
        var named = LineOfScript().Match(problem);
        return named.Success
            ? (Math.Max(0, begins.FindLastIndex(begin => begin <= int.Parse(named.Groups["line"].Value))), named.Groups["fault"].Value)
            : (Math.Max(0, Array.FindIndex(part, scene => !Directory.EnumerateFiles(folder, scene.Name + "*").Any())), problem);
    }

    /// <returns>What went wrong; null when nothing did.</returns>
    private async Task<string?> Run(string root, string script, string data, int minutes)
    {
        string[] options = ["--script", script, "--offscreen", "--size", "1280x800", "--detail", detail, "--data", data];
#pragma warning disable RS0030 // The viewer itself is what this program looks at, and it is ended when it hangs.
        using var viewer = Process.Start(new ProcessStartInfo($"{root}/run", options) { RedirectStandardOutput = true, RedirectStandardError = true })!;
#pragma warning restore RS0030
        var problem = viewer.StandardError.ReadToEndAsync();
        viewer.OutputDataReceived += (_, _) => { };
        viewer.BeginOutputReadLine();
        using var limit = new CancellationTokenSource(TimeSpan.FromMinutes(minutes));
        try
        {
            await viewer.WaitForExitAsync(limit.Token);
        }
        catch (OperationCanceledException)
        {
            viewer.Kill(entireProcessTree: true);
            return "the viewer hung";
        }

        return viewer.ExitCode == 0 ? null : $"{(await problem).Trim()} (exit code {viewer.ExitCode})";
    }

    [GeneratedRegex(@"script\.txt:(?<line>\d+): (?<fault>.*)")]
    private static partial Regex LineOfScript();
}
