using Osmer.Content;
using Osmer.ContentServer;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Desktop.Host;
using Osmer.Engine;
using Osmer.Features;
using Osmer.Ui;
using Osmer.Viewer;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop;

/// <summary>Puts the viewer together with its content, its server and the host app around it, and starts it.</summary>
public sealed class ViewerStart
{
    private const float BaseSceneShare = 0.3f;
    private const int FramesForCover = 3;
    private const int DeviceFullText = 95, FaultyConfigurationText = 96;
    private const int DamagedText = 2710, LeftOutText = 2711, TriedAgainText = 2717;
    private const int FaultyContentTitle = 1503, FaultyContentText = 1504, OldContentTitle = 1505, OldContentText = 1506;

    /// <summary>So many lines can be read at once; the log of the start has all.</summary>
    private const int MostFaults = 4;

    private const string LogCommand = "RNSetLOG";

    /// <summary>Bytes that no session needs before its first view is open, unless it has made the content.</summary>
    private const long MostCommitted = 256 << 20;

    private readonly World world;
    private readonly UiSystem ui;
    private readonly DesktopOptions options;
    private readonly ViewerHome home;
    private readonly string detail;
    private readonly FileSettingsStore settings;

    /// <summary>Why the content is that of an earlier start.</summary>
    private Exception? contentFault;

    public ViewerStart(World world, UiSystem ui, DesktopOptions options, ViewerHome home, string detail)
    {
        (this.world, this.ui, this.options, this.home, this.detail) = (world, ui, options, home, detail);
        settings = new FileSettingsStore(Path.Combine(home.Data, "preferences.json"));
        Host = new HostApp(options.IsLandscape, world);
        // A script plays the same everywhere: it knows neither the system's language nor earlier runs.
        Preferences = options.Script is null
            ? new HostPreferences(settings, SdlWindow.PreferredLocale)
            : new HostPreferences(new MemorySettingsStore(), "zh");
        Preferences.Follow(Host);
        ui.Theme.Look = Preferences.Look;
        ui.Packages.Branch = Preferences.IsEnglish ? "en" : "ch";
    }

    public HostApp Host { get; }

    public HostPreferences Preferences { get; }

    public Action<bool>? SetFullScreen { get; set; }

    /// <summary>What kept the viewer from starting, or nothing.</summary>
    public string? Failure { get; private set; }

    public bool IsRunning { get; private set; }

    private EngineFiles Files => new(home.Packaged, home.Data);

    /// <summary>Runs until the viewer stands; the first start of all builds the content before.</summary>
    public IEnumerator<Step?> Run()
    {
        if ((Failure = home.Failure) is not null) yield break;
        var counted = 0f;
        Task<string?> database;
        Task painting;
        using (var bar = new ProgressBar(Console.Error, !Console.IsErrorRedirected))
        using (var cover = new PreparingCover(ui, world, bar))
        {
            // The first build keeps all cores busy, and the cover would come late.
            if (ContentBuild.IsFirst(home.Root, detail))
            {
                cover.Report(new BuildProgress(0, ""));
                for (var i = 0; i < FramesForCover; i++) yield return null;
            }

            var parts = new TaskCompletionSource<bool>();
            var build = BuildAsync(cover, parts);
            painting = TidyAsync(build, PaintAsync(parts.Task));
            database = InstallAsync(build);
            // Content that is up to date needs no cover of its own.
            world.IsLoading = true;
            yield return Step.Until(() => build.IsCompleted || cover.IsShown);
            world.IsLoading = !cover.IsShown;
            // That there is no server is told at once, not after a long build.
            if (!build.IsCompleted) yield return Step.Until(() => build.IsCompleted || home.Failure is not null);
            if ((Failure = home.Failure) is not null) yield break;
            if (!build.IsCompletedSuccessfully)
            {
                var isFirst = !ContentBuild.HasEarlier(home.Root, detail);
                Failure = $"The content can't be built{(isFirst ? ", and there is none of an earlier start to show" : "")}:\n{build.Exception?.GetBaseException().Message}";
                yield break;
            }

            counted = cover.Counted;
        }

        yield return Step.Of(Task.WhenAll(home.Server!, database));
        if ((Failure = home.Failure) is not null) yield break;
        // A script plays the same on the first start as on all others.
        if (options.Script is not null) yield return Step.Of(painting);
        if (Try(() => Start(home.Server!.Result, database.Result, painting), "The viewer can't start") && options.Script is null) CountOn(counted);
    }

    /// <summary>A mistake of an author costs nobody the lesson: the viewer starts with the content as it was before.</summary>
    /// <param name="cover">Shows how far it is.</param>
    /// <param name="parts">Hears whether the parts of the body are there.</param>
    private async Task BuildAsync(PreparingCover cover, TaskCompletionSource<bool> parts)
    {
        try
        {
            await ContentBuild.EnsureAsync(home.Root, detail, cover, partsBuilt: () => parts.TrySetResult(true)).ConfigureAwait(false);
        }
        // A script shall fail, and tell its author.
        catch (Exception error) when (options.Script is null && ContentBuild.HasEarlier(home.Root, detail))
        {
            contentFault = error.GetBaseException();
            EngineLog.Error($"The content can't be built, so that of an earlier start is shown.\n{contentFault.Message}");
        }
        finally
        {
            parts.TrySetResult(false);
        }
    }

    /// <summary>
    /// Brings the shipped content database to where the viewer reads it, as soon as it is built, and names it;
    /// without success the start tries again and tells why.
    /// </summary>
    private async Task<string?> InstallAsync(Task build)
    {
        await build.ConfigureAwait(false);
        var path = AppInfo.Shipped.LocalDbPath;
        return await Task.Run(() => ContentDatabases.BringUpToDate(Files, path)).ConfigureAwait(false) ? path : null;
    }

    /// <summary>Without its pictures the viewer still shows where the areas are.</summary>
    private async Task PaintAsync(Task<bool> parts)
    {
        var ending = new CancellationTokenSource();
        world.Quitting += ending.Cancel;
        try
        {
            if (!await parts.ConfigureAwait(false)) return;
            await ContentBuild.PaintAsync(home.Root, detail, besideViewer: true, ending.Token).ConfigureAwait(false);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            EngineLog.Error($"The areas can't be painted: {error.GetBaseException().Message}");
        }
    }

    /// <summary>Making the content leaves hundreds of megabytes behind, which nothing needs in the rest of the session.</summary>
    private static async Task TidyAsync(Task build, Task painting)
    {
        await Task.WhenAll(build, painting).ConfigureAwait(false);
#pragma warning disable RS0030 // The content was made in this session, and the runtime would keep its memory.
        if (GC.GetGCMemoryInfo(GCKind.Any).TotalCommittedBytes > MostCommitted) GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
#pragma warning restore RS0030
    }

    private async Task MakeCardsAsync()
    {
        try
        {
            await ContentBuild.MakeCardsAsync(home.Root, detail).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            EngineLog.Error($"The cards can't be made: {error.GetBaseException().Message}");
        }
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

    private void Start(Server server, string? database, Task painting)
    {
        // Both the page of cards and the camera ask for them, on threads of their own.
        var cards = new Lazy<Task>(MakeCardsAsync);
        var context = new ViewerContext(world, Files, settings, Host)
        {
            Detail = detail,
            WebPort = options.WebPort,
            EarlySets = home.FirstSets,
            ReadyDatabase = database,
            Painting = painting,
            MakeCards = () => cards.Value,
            SetFullScreen = SetFullScreen,
            // A script is the host itself.
            MissingServices = options.Script is null ? MissingServices.Names : [],
            Servers = ServerAddresses.Within(server.Address, server.Client) with { FilesWithin = server.FindFile },
        };
        Device.Current.Locale = SdlWindow.PreferredLocale;
        if (options.Log) KeepChoiceOfLog();
        world.Quitting += settings.Save;
        FeatureList.PlugIn(context.Neighbours);
        context.Neighbours.PointerOverUi = new PointerOverUi(ui);
        if (OperatingSystem.IsWindows()) context.Neighbours.Displays = new WindowsDisplays();
        HostCommands.Current.Coming += command =>
        {
            if (HostCommands.Current.TakesScreen(command)) home.Pictures.ChangeView();
        };
        // A script never sees the camera of the machine.
        if (options.Script is not null) Scripts.CameraCommands.Use(null);
        SplashVideoScript.Open(world);
        settings.Failed += error =>
        {
            if (SafeFile.IsDeviceFull(error)) Tell.Trouble(DeviceFullText);
        };
        Tick.AddSecondsInvoke(settings.Save);
        Host.Greet();
        Preferences.Tell(Host);
        if (options.Log) Host.Command(LogCommand, "true");
        Host.Log.Added += MissingServices.Tell;
        Host.Log.Added += TellFaultyConfiguration;
        Host.Log.Added += new PicturePicker(Host).Hear;
        Host.Log.Added += SharedPictures.Hear;
        Host.Log.Added += new HostCamera(Host, world).Hear;
        var bookmarks = new HostBookmarks();
        ViewerContext.Current.Neighbours.HostBookmarks = bookmarks;
        Host.Log.Added += bookmarks.Hear;
        Host.Log.Added += new LabelCard(ui).Hear;
        Host.Log.Added += new SearchResults(Host, world).Hear;
        if (options.Script is null) Host.Log.Added += PrepareSearch;
        if (contentFault is not null) Host.Log.Added += TellContentFault;
        server.Damaged += _ => world.MainThread.Post(() => Tell.TroubleToRead(Tell.Text(DamagedText)));
        Host.Log.Added += ShowReceived;
        IsRunning = true;
    }

    /// <summary>Before the first view stands, a slow computer has enough to do.</summary>
    private void PrepareSearch(HostMessage message)
    {
        if (message is not { FromViewer: true, Name: "title" }) return;
        Host.Log.Added -= PrepareSearch;
        _ = home.Server!.Result.PrepareSearch(NetInterface.ApiLanguage);
    }

    /// <summary>Whoever has laid folders there waits for what is in them.</summary>
    private void ShowReceived(HostMessage message)
    {
        if (message is not { FromViewer: true, Name: "title" }) return;
        Host.Log.Added -= ShowReceived;
        Tick.StartTasklingInvoke(ShowAfterwards(home.Server!.Result.TakenIn));

        static IEnumerator<Step?> ShowAfterwards(Task<ReceivedFolders> takenIn)
        {
            yield return Step.Of(takenIn);
            // The list of saved views asks the server anyway; the panel of bookmarks only reads what is on this computer.
            ViewerContext.Current.Neighbours.Bookmarks.FetchNews();
            if (!takenIn.IsCompletedSuccessfully) yield break;
            if (takenIn.Result.LeftOut is > 0 and var count) Tell.TroubleToRead(string.Format(Tell.Text(LeftOutText), count));
            else if (takenIn.Result.HasTriedAgain) Tell.DoneToRead(Tell.Text(TriedAgainText));
        }
    }

    /// <summary>Stays until it is read, over the first view, which would else take its place.</summary>
    private void TellContentFault(HostMessage message)
    {
        if (message is not { FromViewer: true, Name: "title" }) return;
        Host.Log.Added -= TellContentFault;
        var (title, text) = contentFault is ContentException ? (FaultyContentTitle, FaultyContentText) : (OldContentTitle, OldContentText);
        var fault = SafeFile.IsDeviceFull(contentFault!) ? Tell.Text(DeviceFullText) : contentFault!.Message;
        var lines = fault.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        var told = lines.Take(MostFaults).Concat(lines.Length > MostFaults ? ["…"] : []).Prepend(Tell.Text(text) + '\n');
        var news = new Question(Tell.Text(title), string.Join('\n', told), Tell.Text(Answers.Understood), "", null, null) { Buttons = AlertButtons.ConfirmOnly };
        // The viewer is still in the middle of telling it.
        world.MainThread.Post(() => news.Ask(FrontView.IsHorizontal));
    }

    /// <summary>Whoever edits the configuration of a school starts the program from an icon, and sees no log.</summary>
    private void TellFaultyConfiguration(HostMessage message)
    {
        if (message is not { FromViewer: true, Name: "vexaReady" }) return;
        Host.Log.Added -= TellFaultyConfiguration;
        if (InitConfigHandler.FaultyLine > 0) Tell.TroubleToRead(string.Format(Tell.Text(FaultyConfigurationText), InitConfigHandler.FaultyLine));
    }

    /// <summary>What the command line switches on for this run doesn't stay in the user's settings.</summary>
    private void KeepChoiceOfLog()
    {
        var isWanted = Set.isPrintLog();
        world.Quitting += () =>
        {
            if (Set.isPrintLog()) Host.Command(LogCommand, isWanted ? "true" : "false");
        };
    }
}
