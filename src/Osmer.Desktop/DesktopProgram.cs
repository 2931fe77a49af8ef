using System.Runtime.InteropServices;
using Osmer.Content;
using Osmer.Core;
using Osmer.Desktop.Gallery;
using Osmer.Desktop.Host;
using Osmer.Desktop.Scripts;
using Osmer.Engine;
using Osmer.Ui;

namespace Osmer.Desktop;

/// <summary>Puts the program together and turns its frames until the person or a script ends it.</summary>
public sealed class DesktopProgram : IDisposable
{
    /// <summary>In seconds; just enough to leave the processor to the threads that load.</summary>
    private const double HurriedFrameTime = 0.002;

    /// <summary>Between two pictures most of the processor may go to a finer one, but neither hands nor motions stumble over it.</summary>
    private const double MostFinerSeconds = 0.03;

    private readonly DesktopOptions options;
    private readonly ViewerHome home;
    private readonly World world;
    private readonly SdlWindow window;
    private readonly Renderer renderer;
    private readonly ScriptRunner script;
    private readonly UiSystem ui;
    private readonly ViewerStart viewer;
    private readonly RunStatistics? statistics;
    private HostScreens? screens;
    private Viewer.Ui.Question? closing;
    private bool begun;
    private volatile bool quits;
    private bool drew;

    public DesktopProgram(DesktopOptions options)
    {
        this.options = options;
        EngineLog.Written += WriteLog;
        home = new ViewerHome(options);
#pragma warning disable RS0030 // This is where the frame clock gets its time.
        world = new World(new FrameClock(options.Script is null ? () => DateTime.Now : null));
#pragma warning restore RS0030
        // Without a screen only the script's own pictures are seen, unless the cost of all is to be counted.
        world.IsSeen = !options.Offscreen || options.Script is null || options.Stats is not null;
        window = OpenWindow();
        if (options.IsForPerson) window.FitScreen();
        renderer = new Renderer(window.Gl, world);
        if (options.Script is null) renderer.MostFinerSeconds = MostFinerSeconds;
        script = new ScriptRunner(world);
        ui = new UiSystem(world, UiFolder.Find());
        ui.Packages.ReadStyles();
        if (options.IsPad is not null) window.KeepShape(options.IsLandscape);
        if (!options.IsLandscape) ui.DesignSize = UiSystem.PortraitSize;
        viewer = new ViewerStart(world, ui, options, home, Shipped.LevelIn(home.Root, options.Detail ?? (renderer.IsSoftware ? "small" : "full")));
        viewer.SetFullScreen = isOn => window.IsFullScreen = isOn;
        if (options.Gallery) PickerSheet.AddTo(new UiGallery(ui, world), ui, world);
        var input = new InputCommands(world);
        input.AddTo(script);
        new UiCommands(ui, world, input).AddTo(script);
        new ProgramCommands(world, window, () => quits = true).AddTo(script);
        new PictureCommands(world).AddTo(script);
        new CameraCommands(world).AddTo(script);
        new MessageCommands(world, viewer.Host).AddTo(script);
        new StayCommands(ui, world).AddTo(script);
        world.Draw += () => drew = renderer.HasNews;
        if (options.Stats is not null) statistics = new RunStatistics(world, renderer, viewer.Host.Log, () => viewer.IsRunning && !Viewer.Ui.ProductLoadingManager.Instance.HasGone);
    }

    /// <summary>Why the start or the script has failed.</summary>
    public string? Failure => viewer.Failure ?? script.Failure;

    /// <summary>Runs until the end; the exit code tells whether a script got all it expected.</summary>
    public int Run()
    {
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
        using var others = new RuntimeThreads();
        using var collector = new BackgroundCollector(world);
        if (options.Script is null || script.Read(options.Script)) world.Routines.Start(this, Begin());
        var (last, hurried) = (SdlWindow.Now, false);
        while (!quits && !world.IsAskedToQuit && !IsClosed() && Failure is null && (options.Script is null || !begun || script.IsRunning))
        {
            window.Pump(options.Script is null ? last : null);
            var now = SdlWindow.Now;
            // A script's clock is turned by hand, so that it does the same on every machine.
            world.Clock.Advance(options.Script is null ? now - last : hurried ? Math.Min(now - last, FrameTime) : FrameTime);
            last = now;
            drew = false;
            world.Frame();
            if (drew) window.Swap();
            statistics?.Add(TimeSpan.FromSeconds(SdlWindow.Now - now), drew);
            var waits = options.Script is null || script.WaitsForOutside || world.WaitsForOutside || !options.Offscreen;
            hurried = waits && world.IsLoading;
            if (waits) SdlWindow.WaitUntil(now + (hurried ? HurriedFrameTime : FrameTime));
        }

        if (viewer.Failure is not null)
        {
            EngineLog.Error(viewer.Failure);
            if (options.IsForPerson) SdlWindow.TellEnd("程序无法启动，原因如下。", viewer.Failure);
        }

        if (options.Stats is not null) statistics?.Write(options.Stats);
        world.Quit();
        return Failure is null ? 0 : 1;
    }

    public void Dispose()
    {
        home.Dispose();
        renderer.Dispose();
        window.Dispose();
        EngineLog.Written -= WriteLog;
    }

    // The frame loop ends, and with it everything cleans up after itself.
    private void Quit(PosixSignalContext signal)
    {
        signal.Cancel = true;
        quits = true;
    }

    /// <summary>Whoever closes the window once more instead of answering means it.</summary>
    private bool IsClosed()
    {
        if (!window.IsClosed || screens is null || closing is { IsOpen: true }) return window.IsClosed;
        closing = screens.AskToQuit(() => quits = true);
        return window.IsClosed = closing is null;
    }

    private SdlWindow OpenWindow()
    {
        try
        {
            return new SdlWindow(world, new WindowOptions("Osmer", options.Width, options.Height, options.Offscreen, GrowsWithScreen: !options.IsSized));
        }
        catch (WindowException error)
        {
            EngineLog.Error(error.Message);
            home.Dispose();
            throw;
        }
    }

    private double FrameTime => 1.0 / world.FrameRate;

    /// <summary>The script has its first turn when the viewer stands.</summary>
    private IEnumerator<Step?> Begin()
    {
        if (!options.Gallery)
        {
            script.WaitsForOutside = true;
            yield return world.Routines.Start(viewer, viewer.Run());
            script.WaitsForOutside = false;
        }

        begun = true;
        if (viewer.Failure is not null) yield break;
        if (viewer.IsRunning) AddScreens();
        if (viewer.IsRunning) Module.RecordPanelController.Instance.ShowsFolder = options.IsForPerson;
        if (viewer.IsRunning && options.IsForPerson) Viewer.Ui.FileDialog.Current.OfSystem = new SdlFileDialog();
        if (options.Script is not null) script.Play();
        else if (viewer.IsRunning) viewer.Host.OpenFirstView();
    }

    private void AddScreens()
    {
        screens = new HostScreens(ui, world, viewer.Host, viewer.Preferences, isForPerson: options.Script is null) { ShowsFiles = options.IsForPerson };
        if (options.Script is null) world.Routines.Start(screens, FirstUse.MakeReady(ui, world, screens, renderer));
        if (options.IsPad is not null) return;
        _ = new WindowTurn(viewer.Host, screens, world);
        viewer.Host.Log.Added += TurnWindow;
    }

    /// <summary>A host may ask for the other layout, as on a device that is turned.</summary>
    private void TurnWindow(HostMessage message)
    {
        var (width, height) = (world.Screen.Width, world.Screen.Height);
        if (message is { FromViewer: false, Name: "LandSpacePermission" } && (message.Data == "true") != width >= height)
            world.MainThread.Post(() => window.Resize((int)(height / world.Screen.PixelDensity), (int)(width / world.Screen.PixelDensity)));
    }

    private void WriteLog(LogLevel level, string text)
    {
        var isAllWanted = options.Log || options.Script is not null || (viewer is { IsRunning: true } && Set.isPrintLog());
        if (!isAllWanted && level != LogLevel.Error) return;
        try
        {
            (level == LogLevel.Info ? Console.Out : Console.Error).WriteLine(text);
        }
        catch (IOException)
        {
            // The system writes down on a full disk what its windows say, or the terminal is gone.
        }
    }
}
