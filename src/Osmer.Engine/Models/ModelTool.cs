using System.Diagnostics;

namespace Osmer.Engine;

/// <summary>Has the system's model tool read a file in a process of its own: a damaged file can end that process, but not the viewer.</summary>
internal static class ModelTool
{
    private const int NotFound = 127;
    private const string Failure = "ERROR: ";

    /// <summary>What one model may cost: bytes of memory, bytes written, seconds of the processor.</summary>
    private static readonly string[] Limits = ["--as=4294967296", "--fsize=1073741824", "--cpu=60", "--core=0"];

    private static readonly string[] Steps = ["--triangulate", "--join-identical-vertices", "--gen-smooth-normals", "--sort-by-ptype", "--global-scale"];

    /// <summary>The model in the tool's own form, with triangles and metres.</summary>
    /// <param name="path">The file; those that it names are looked for beside it.</param>
    public static ModelDump Read(string path)
    {
        var folder = Directory.CreateTempSubdirectory("osmer-model-");
        try
        {
            var dump = Path.Combine(folder.FullName, "model.assbin");
            Run(["assimp", "export", Path.GetFullPath(path), dump, "-fassbin", .. Steps], Path.GetFileName(path));
            return new ModelDump(File.ReadAllBytes(dump));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static void Run(string[] command, string fileName)
    {
        using var process = Process.Start(new ProcessStartInfo("prlimit", [.. Limits, .. command]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        // Both at once: a full pipe that nobody empties would hold the tool up.
        var errors = process.StandardError.ReadToEndAsync();
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode == 0) return;
        if (process.ExitCode == NotFound) throw new InvalidOperationException($"Models of other programs need the tool 'assimp' (Debian's package assimp-utils): {errors.Result.Trim()}");
        var reason = output.Split('\n').FirstOrDefault(line => line.StartsWith(Failure, StringComparison.Ordinal))?[Failure.Length..];
        throw new InvalidDataException($"{fileName} can't be read as a model: {reason ?? $"the reader ended with {process.ExitCode}"}");
    }
}
