using Osmer.Content;
using Osmer.ContentServer;
using Osmer.Desktop.Host;
using Osmer.Engine;
using Osmer.Ui;
using Osmer.Features;
using Osmer.Viewer;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop;

/// <summary>Puts the viewer together with its content, its server and the host app around it, and starts it.</summary>
public sealed class ViewerStart : IDisposable
{
    private const float BaseSceneShare = 0.3f;

    private readonly World world;
    private readonly UiSystem ui;
    private readonly DesktopOptions options;
    private readonly string detail;

    /// <summary>The folder in which "content" lies.</summary>
    private readonly string home = Path.GetFullPath("../..", UiFolder.Find());

    private Server? server;

    public ViewerStart(World world, UiSystem ui, DesktopOptions options, string detail)
    {
        (this.world, this.ui, this.options, this.detail) = (world, ui, options, detail);
        Host = new HostApp(options.IsLandscape, world);
        // A script plays the same everywhere: it knows neither the system's language nor earlier runs.
        Preferences = options.Script is null
            ? new HostPreferences(new FileSettingsStore(Path.Combine(Data, "host.json")), SdlWindow.PreferredLocale)
            : new HostPreferences(new MemorySettingsStore(), "zh");
        Preferences.Follow(Host);
        ui.Theme.Look = Preferences.Look;
        ui.Packages.Branch = Preferences.IsEnglish ? "en" : "ch";
    }

    public HostApp Host { get; }

    public HostPreferences Preferences { get; }

    /// <summary>What kept the viewer from starting, or nothing.</summary>
    public string? Failure { get; private set; }

    public bool IsRunning { get; private set; }

    /// <summary>The folder for all that the program keeps.</summary>
    private string Data => Path.GetFullPath(options.Data ?? Path.Combine(home, "data"));

    /// <summary>Runs until the viewer stands; the first start of all builds the content before.</summary>
    public IEnumerator<Step?> Run()
    {
        if (!Try(CheckDataFolder, $"The data folder '{Data}' can't be written") || !Try(StartServer, "The content server can't start")) yield break;
        var counted = 0f;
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

            counted = cover.Counted;
        }

        if (Try(() => Start(server!), "The viewer can't start") && options.Script is null) CountOn(counted);
    }

    public void Dispose()
    {
        if (server is null) return;
        // No frame comes any more that could wait for it, and what went wrong has been told.
        Task.WhenAny(server.DisposeAsync().AsTask(), Task.Delay(TimeSpan.FromSeconds(2))).Wait();
    }

    private bool Try(Action step, string failure)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception error)
        {
            Failure = $"{failure}: {(error is IOException or UnauthorizedAccessException ? error.Message : error)}";
            return false;
        }
    }

    /// <summary>The file stays empty: a full disk must not keep anybody from the content that is there.</summary>
    private void CheckDataFolder() =>
        File.Create(Path.Combine(Directory.CreateDirectory(Data).FullName, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose).Dispose();

    /// <summary>It gets ready beside all that comes before the first request.</summary>
    private void StartServer()
    {
        server = new Server(Path.Combine(Data, "server"), shipped: Directory.CreateDirectory(ContentBuild.PackagedFolder(home)).FullName);
        server.Troubled += EngineLog.Error;
    }

    /// <summary>The first view follows the base scene at once, so the cover counts through both, from where the build left off.</summary>
    private void CountOn(float counted)
    {
        var between = float.Lerp(counted, 1f, BaseSceneShare);
        ProductLoadingManager.Instance.CountBetween(counted, between);
        Host.Log.Added += OnMessage;

        void OnMessage(HostMessage message)
        {
            if (message is not { FromViewer: false, Name: "changeSubmodel" }) return;
            Host.Log.Added -= OnMessage;
            ProductLoadingManager.Instance.CountBetween(between, 1f);
        }
    }

    private void Start(Server server)
    {
        var settings = new FileSettingsStore(Path.Combine(Data, "preferences.json"));
        var context = new ViewerContext(world, new EngineFiles(ContentBuild.PackagedFolder(home), Data), settings, Host)
        {
            Detail = detail,
            Servers = ServerAddresses.At(server.Address),
        };
        Device.Current.Locale = SdlWindow.PreferredLocale;
        world.Quitting += settings.Save;
        FeatureList.PlugIn(context.Neighbours);
        context.Neighbours.PointerOverUi = new PointerOverUi(ui);
        SplashVideoScript.Open(world);
        Tick.AddSecondsInvoke(settings.Save);
        Host.Greet();
        Preferences.Tell(Host);
        Host.Log.Added += MissingServices.Tell;
        IsRunning = true;
    }
}
