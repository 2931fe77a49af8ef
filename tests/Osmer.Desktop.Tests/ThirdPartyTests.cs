/*
 * Compares the packages in Osmer.Desktop.deps.json with what is published about their licences.
 * One test builds the table of docs/third-parties.md anew from Packages and LicenceOf; the other
 * runs the script eng/licences on a temporary folder and looks at its outcome. Both need the deps
 * file beside the test assembly, and the table also needs the restored packages in the NuGet
 * store.
 */
using System.Diagnostics;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Osmer.Desktop.Tests;

/// <summary>The page of third parties names all packages that go out with the program, with their licences.</summary>
public sealed class ThirdPartyTests
{
    /// <summary>
    /// Marks where the generated rows begin. What stands before it in the page is kept, and what
    /// follows is replaced, so notes below the table would be lost.
    /// </summary>
    private const string TableHead = "| Package | Version | Licence |\n| --- | --- | --- |\n";

    [Fact]
    public void The_page_of_third_parties_lists_what_goes_out()
    {
        var file = Path.Combine(ProgramRuns.Root, "docs", "third-parties.md");
        var committed = File.ReadAllText(file);
        var page = committed[..(committed.IndexOf(TableHead, StringComparison.Ordinal) + TableHead.Length)]
            + string.Concat(Packages().Select(package => $"| {package.Name} | {package.Version} | {LicenceOf(package.Name, package.Version)} |\n"));
        // A page that is behind is rewritten and the test still fails, so that somebody looks at
        // the change; the next run passes.
        if (page == committed) return;
        File.WriteAllText(file, page);
        Assert.Fail("docs/third-parties.md was behind the packages and has been written anew: look at it and commit it.");
    }

    [Fact]
    public void Each_package_goes_out_with_the_text_of_its_licence()
    {
        var folder = Directory.CreateTempSubdirectory("osmer-licences-");
        try
        {
            // The script is given the parent folder, finds the deps file under program and puts
            // its texts under licences.
            var program = folder.CreateSubdirectory("program").FullName;
            File.Copy(Path.Combine(AppContext.BaseDirectory, "Osmer.Desktop.deps.json"), Path.Combine(program, "Osmer.Desktop.deps.json"));
#pragma warning disable RS0030 // The script is what is tested.
            using var script = Process.Start(new ProcessStartInfo(Path.Combine(ProgramRuns.Root, "eng", "licences"), [folder.FullName]) { RedirectStandardError = true })!;
#pragma warning restore RS0030
            // Read to the end before waiting: a script that fills the pipe would otherwise never
            // exit.
            var missing = script.StandardError.ReadToEnd();
            script.WaitForExit();
            Assert.True(script.ExitCode == 0, missing);
            // The LGPL builds on the terms of the GPL, so its text has to go along.
            Assert.Contains("GNU GENERAL PUBLIC LICENSE", File.ReadAllText(Path.Combine(folder.FullName, "licences", "FFmpeg.AutoGen its LGPL builds on GPL-3.0.txt")));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static IEnumerable<(string Name, string Version)> Packages()
    {
        using var parts = JsonDocument.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Osmer.Desktop.deps.json")));
        // Keys look like "Name/Version"; entries of another type, such as projects, are left out.
        // Sorting keeps the page stable, and the array is filled before the document is disposed.
        return [.. parts.RootElement.GetProperty("libraries").EnumerateObject()
            .Where(part => part.Value.GetProperty("type").GetString() == "package")
            .Select(part => part.Name.Split('/')).Select(part => (part[0], part[1])).Order()];
    }

    private static string LicenceOf(string name, string version)
    {
        // NUGET_PACKAGES overrides the default store, where folders have lower-case names.
        var store = Environment.GetEnvironmentVariable("NUGET_PACKAGES") ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".nuget", "packages");
        var folder = Path.Combine(store, name.ToLowerInvariant(), version);
        // With type "expression" the second group is the licence itself, such as MIT; otherwise it
        // names a file in the package.
        var named = Regex.Match(File.ReadAllText(Path.Combine(folder, $"{name.ToLowerInvariant()}.nuspec")), "<license type=\"(.+?)\">(.+?)</license>");
        if (named.Groups[1].Value == "expression") return named.Groups[2].Value;
        var text = File.ReadAllText(Path.Combine(folder, named.Groups[2].Value));
        // An unknown text throws, so no guess gets into the page.
        return text.Contains("GNU LESSER GENERAL PUBLIC LICENSE") ? "LGPL-3.0"
            : text.Contains("Permission is hereby granted, free of charge") ? "MIT"
            : throw new InvalidDataException($"The licence of {name} isn't known: read {named.Groups[2].Value} in its package.");
    }
}
