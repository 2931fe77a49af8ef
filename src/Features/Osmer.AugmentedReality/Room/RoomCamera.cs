namespace Osmer.AugmentedReality;

/// <summary>Runs the device's camera for all who need it, and shows each picture together with the card that was found in it.</summary>
public sealed class RoomCamera : Component
{
    private const double PictureSeconds = 1.0 / 31;
    private const int NoCameraText = 5600, BrokenText = 5601, CoveredText = 5603, NoLibraryText = 5604;
    private const float MessageSeconds = 4;

    /// <summary>How long the end of the program waits for what is under way.</summary>
    internal static readonly TimeSpan LastWait = TimeSpan.FromSeconds(2);

    /// <summary>Each with what it does when the camera fails.</summary>
    private readonly Dictionary<object, Action> users = [];

    private Task<CardWatcher?>? opening;
    private Task<Sighting>? next;
    private Task closing = Task.CompletedTask;
    private RoomPicture? picture;
    private double askedAt;

    public static RoomCamera Current => ViewerContext.Current.SceneSingleton<RoomCamera>()
        ?? new Entity(ViewerContext.Current.World, nameof(RoomCamera)).AddComponent<RoomCamera>();

    /// <summary>Opens the camera, beside the frame; it gives nothing where there is none.</summary>
    public Func<ICameraSource?> Source { get; set; } = DeviceCamera.Open;

    /// <summary>What the screen shows now; nothing before the first picture.</summary>
    public Sighting? Seen { get; private set; }

    /// <summary>Counts the pictures that were shown.</summary>
    public int PictureCount { get; private set; }

    /// <summary>The room is seen without any body.</summary>
    public bool HidesBodies { get; set; }

    private static int NoneText => FilmLibrary.IsThere ? NoCameraText : NoLibraryText;

    public static void TellThereIsNone() => Tell(NoneText);

    /// <summary>Whether a camera could be opened now.</summary>
    public Task<bool> IsThereAsync()
    {
        if (users.Count > 0) return Task.FromResult(true);
        var source = Source;
        var trial = closing.ContinueWith(_ =>
        {
            using var camera = Open(source);
            return camera is not null;
        }, TaskScheduler.Default);
        closing = trial;
        return trial;
    }

    public bool RunsFor(object user) => users.ContainsKey(user);

    /// <param name="failed">Leaves the user's mode; the person is told why.</param>
    public void Start(object user, Action failed) => users[user] = failed;

    public void Stop(object user)
    {
        if (users.Remove(user) && users.Count == 0) Close();
    }

    /// <summary>Closes the camera; those who use it get the present <see cref="Source"/> in its place.</summary>
    public void Close()
    {
        picture?.Dispose();
        if (opening is { } open)
            closing = Task.WhenAll(open, next ?? Task.CompletedTask).ContinueWith(_ => open.Result?.Dispose(), TaskScheduler.Default);
        (opening, next, picture, Seen) = (null, null, null, null);
    }

    protected override void OnUpdate()
    {
        if (users.Count == 0) return;
        if (Camera.Main(World) is { YieldsToBackdrop: true })
        {
            // Behind a slide the camera would film unseen, and in its frame no button of AR can be reached.
            Fail(CoveredText);
            return;
        }

        QualityManager.SetAppBusy();
        opening ??= OpenAsync();
        if (!opening.IsCompleted) return;
        if (opening.Result is not { } watcher) Fail(NoneText);
        else if (next is { IsFaulted: true }) Fail(BrokenText);
        else TakeNext(watcher);
    }

    protected override void OnLateUpdate()
    {
        if (users.Count > 0 && picture is null && Camera.Main(World) is { } main) picture = new RoomPicture(main);
        picture?.Show(Seen, HidesBodies);
    }

    protected override void OnDestroyed()
    {
        Close();
#pragma warning disable RS0030 // There are no frames any more.
        closing.Wait(LastWait);
#pragma warning restore RS0030
    }

    private static ICameraSource? Open(Func<ICameraSource?> source)
    {
        try
        {
            return source();
        }
        catch (Exception error)
        {
            EngineLog.Error(error, "opening the camera");
            return null;
        }
    }

    private static void Tell(int text) =>
        ViewerContext.Current.Neighbours.Ui.CreatToast(MultiLanguageSystem.Instance.GetTxtContent(text), MessageSeconds, ToastKind.Trouble);

    private Task<CardWatcher?> OpenAsync()
    {
        var (source, cards) = (Source, CardShelf.Current);
        // A device can't be opened while it is still being closed. Where there is none, no card is learned for it.
        return closing.ContinueWith(_ => Open(source) is { } camera ? new CardWatcher(camera, cards.LearnAsync()) : null, TaskScheduler.Default);
    }

    private void TakeNext(CardWatcher watcher)
    {
        if (next is { IsCompletedSuccessfully: true })
        {
            (Seen, next) = (next.Result, null);
            PictureCount++;
        }

        if (next is not null || World.Clock.RealTime - askedAt < PictureSeconds) return;
        askedAt = World.Clock.RealTime;
        next = Task.Run(watcher.Next);
    }

    /// <summary>Something else takes the screen; the user hears that this ends AR.</summary>
    public void GiveWay()
    {
        if (users.Count > 0) Fail(CoveredText);
    }

    private void Fail(int text)
    {
        if (next?.Exception is { } error) EngineLog.Error($"The camera has failed: {error.GetBaseException().Message}");
        var told = users.Values.ToList();
        users.Clear();
        Close();
        Tell(text);
        foreach (var failed in told) failed();
    }
}
