/*
 * Times how the authors' tool finishes a batch of splits. Run checks for the built content below
 * the current folder, and Measure calls Finish repeatedly. Each call makes its own world and
 * temporary data folder, so no run meets the changes of the one before.
 */
using System.Diagnostics;
using Osmer.Authoring;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Core.Util;
using Osmer.Engine;

namespace Osmer.Benchmarks;

/// <summary>How long it takes to carry 50 split parts into all views of both databases.</summary>
public static class AuthorBenchmark
{
    private const int Parts = 50;

    public static void Run()
    {
        var packaged = Path.GetFullPath(Path.Combine("build", "packaged"));
        if (Directory.Exists(packaged)) Measure.Print($"{Parts} muscles are split in every view", 5, 1000, () => Finish(packaged));
        else Console.WriteLine("The authors' tool is measured from the top folder of the project, once the content is built.");
    }

    private static TimeSpan Finish(string packaged)
    {
        var (world, data) = (new World(), Directory.CreateTempSubdirectory("osmer-authors-").FullName);
        var files = new ViewerContext(world, new EngineFiles(packaged, data), new MemorySettingsStore()).Files;
        Api.Init();
        new Entity(world).AddComponent<PublicData>().DefinePath();
        ContentDatabases.BringUpToDate(files, Path.GetRelativePath(data, PublicData.instance!.dbPath));
        var muscles = SmNamesByFbxNameTool.GetInstance().GetModelNamesByFbxName("JR");
        // The first 50 names get "_new" and the others stay, so the list keeps one place per
        // muscle.
        var changes = new ModelFileChanges("JR.fbx", [.. muscles.Select((name, place) => place < Parts ? name + "_new" : name)]);
        foreach (var (gone, target) in changes.OperaList.Zip(changes.FreeModels)) ModelFileChanges.Split(gone, target);
        // Only Finish is timed; preparing the databases and splitting the parts lie outside.
        var start = Stopwatch.GetTimestamp();
        changes.Finish();
        var time = Stopwatch.GetElapsedTime(start);
        // The databases are closed first, since an open file can keep the folder from being
        // deleted.
        DatabaseFiles.Current.Close();
        world.Quit();
        Directory.Delete(data, recursive: true);
        return time;
    }
}
