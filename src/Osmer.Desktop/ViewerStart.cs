using Osmer.Content;
using Osmer.ContentServer;
using Osmer.Desktop.Host;
using Osmer.Engine;
using Osmer.Ui;
using Osmer.Viewer;
using Osmer.Viewer.Core;
using Osmer.Viewer.Data.Network;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop;

/// <summary>Puts the viewer together with its content, its server and the host app around it, and starts it.</summary>
public sealed class ViewerStart(World world, UiSystem ui, DesktopOptions options, string detail) : IDisposable
{
    private readonly string home = FindHome();
    private Server? server;

    public HostApp Host { get; } = new(options.IsLandscape, world);

    /// <summary>What kept the viewer from starting, or nothing.</summary>
    public string? Failure { get; private set; }

    public bool IsRunning { get; private set; }

    /// <summary>Runs until the viewer stands; the first start of all builds the content before.</summary>
    public IEnumerator<Step?> Run()
    {
        using (var bar = new ProgressBar(Console.Error, !Console.IsErrorRedirected))
        using (var cover = new PreparingCover(ui, world, bar))
        {
            var build = ContentBuild.EnsureAsync(home, detail, cover);
            if (!build.IsCompleted) yield return Step.Of(build);
            if (!build.IsCompletedSuccessfully)
            {
                Failure = $"The content can't be built: {build.Exception?.GetBaseException().Message}";
                yield break;
            }
        }

        Start();
    }

    public void Dispose()
    {
        if (server is null) return;
        // No frame comes any more that could wait for it, and what went wrong has been told.
        Task.WhenAny(server.DisposeAsync().AsTask(), Task.Delay(TimeSpan.FromSeconds(2))).Wait();
    }

    private void Start()
    {
        var data = Path.GetFullPath(options.Data ?? Path.Combine(home, "data"));
        Directory.CreateDirectory(data);
        var packaged = ContentBuild.PackagedFolder(home);
        server = new Server(Path.Combine(data, "server"), shipped: packaged);
        server.Troubled += EngineLog.Warn;
        var settings = new FileSettingsStore(Path.Combine(data, "preferences.json"));
        var context = new ViewerContext(world, new EngineFiles(packaged, data), settings, Host)
        {
            Detail = detail,
            Servers = ServerAddresses.At(server.Address),
        };
        world.Quitting += settings.Save;
        Features.PlugIn(context.Neighbours);
        context.Neighbours.PointerOverUi = new PointerOverUi(ui);
        SplashVideoScript.Open(world);
        Tick.AddSecondsInvoke(settings.Save);
        Host.Greet();
        IsRunning = true;
    }

    /// <summary>The folder that holds the sources of the content, above the program's own.</summary>
    private static string FindHome()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            if (Directory.Exists(Path.Combine(folder.FullName, "content", "tables"))) return folder.FullName;
        }
        throw new DirectoryNotFoundException($"No folder above '{AppContext.BaseDirectory}' holds the viewer's content.");
    }
}
