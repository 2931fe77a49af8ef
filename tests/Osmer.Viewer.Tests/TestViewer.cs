[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Osmer.Viewer.Tests;

/// <summary>A fresh viewer without its start chain: an empty scene with the shared services, and folders that go with the test.</summary>
public sealed class TestViewer : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("osmer-test-").FullName;
    private Entity? root;

    /// <summary>Without services the scene stays empty, for tests that run the start chain themselves.</summary>
    public TestViewer(IHostLink? host = null, bool services = true)
    {
        var files = new EngineFiles(Path.Combine(folder, "packaged"), Path.Combine(folder, "data"));
        Directory.CreateDirectory(files.Packaged);
        Directory.CreateDirectory(files.Data);
        Context = new ViewerContext(World, files, Settings, host);
        EngineLog.Written += Hear;
        if (!services) return;
        Tick.Initialize(Root);
        SystemManager.Initialize(Root);
        Root.AddComponent<PublicData>().DefinePath();
    }

    public World World { get; } = new();

    public MemorySettingsStore Settings { get; } = new();

    public ViewerContext Context { get; }

    public Entity Root => root ??= new Entity(World, "GobleGameObj");

    /// <summary>What the engine log was told since the start.</summary>
    public List<string> Log { get; } = [];

    /// <summary>
    /// The clock stands still while other threads, servers and files are asked for something, so that the same comes to pass on a busy machine.
    /// False for tests in which somebody is slow or never answers.
    /// </summary>
    public bool WaitsForAnswers { get; set; } = true;

    /// <summary>Runs frames, each a sixtieth of a second unless said otherwise.</summary>
    public void Frames(int count = 1, double seconds = 1.0 / 60)
    {
        for (var i = 0; i < count; i++)
        {
            Frame(seconds);
            if (WaitsForAnswers && World.WaitsForOutside) Waiting.Until(HasAnswers);
        }
    }

    public void Dispose()
    {
        EngineLog.Written -= Hear;
        World.Quit();
        Directory.Delete(folder, recursive: true);
    }

    private bool HasAnswers()
    {
        Frame(0);
        return !World.WaitsForOutside;
    }

    private void Frame(double seconds)
    {
        World.Clock.Advance(seconds);
        World.Frame();
    }

    private void Hear(LogLevel level, string text)
    {
        lock (Log) Log.Add(text);
    }
}
