using System.Diagnostics;

namespace Osmer.Engine;

/// <summary>Everything that lives in the program, and the order in which a frame goes through it.</summary>
public sealed class World
{
    /// <summary>While it loads, a picture is followed by a pause of so many times its cost, within these bounds in seconds; unseen, by the longest.</summary>
    private const double LoadingPause = 10, ShortestPause = 0.1, LongestPause = 1;

    /// <summary>A motion over a still scene would stumble over the scene's finer picture: that waits for so many frames, no more, for some motions never end.</summary>
    private const int MostFramesHeld = 60;

    private readonly List<Entity> dying = [];
    private readonly List<Transform> moved = [];
    private double drawnAt = double.NegativeInfinity;
    private int framesHeld;
    private bool isPaused, isFocused = true;

    public World() : this(new FrameClock())
    {
    }

    public World(FrameClock clock)
    {
        Clock = clock;
        Routines = new Routines(clock);
        Tweens = new Tweens(clock);
        Poses = new PoseTable(this);
        Drawings = new DrawingTable(this);
        Rays = new RayCaster(this);
        Kept = new KeptPicture(this);
    }

    /// <summary>The input of this frame is known, nothing has seen it yet: the UI finds out what lies under the pointers.</summary>
    public event Action? InputReady;

    /// <summary>All updates are done: the UI puts itself in order.</summary>
    public event Action? Layout;

    /// <summary>Draws the picture, when there is something new to see.</summary>
    public event Action? Draw;

    /// <summary>Whether this frame would be drawn if it changed the picture; in a test nobody draws, and while it loads pictures are few.</summary>
    public bool MayDraw => Draw is not null && (Routines.WaitsForEndOfFrame || !PausesBetweenPictures);

    public event Action<bool>? PauseChanged;

    public event Action<bool>? FocusChanged;

    public event Action? Quitting;

    /// <summary>Nobody has worked for a while: what is only kept for the next moment can go.</summary>
    public event Action? Resting;

    public FrameClock Clock { get; }

    public Routines Routines { get; }

    public Tweens Tweens { get; }

    public MainThreadQueue MainThread { get; } = new();

    public InputState Input { get; } = new();

    public ScreenInfo Screen { get; } = new();

    /// <summary>The picture before this one, as long as it fades.</summary>
    public KeptPicture Kept { get; }

    public IReadOnlyList<Entity> Roots => RootList;

    /// <summary>Set by everything that changes the picture; the drawing clears it.</summary>
    public bool PictureChanged { get; set; } = true;

    /// <summary>In so many frames an unchanged scene is drawn once more, finer; 0 when it won't be.</summary>
    internal int FramesUntilFiner { get; set; }

    /// <summary>The scene is still, and a finer picture of it is on its way.</summary>
    internal bool IsGettingFiner { get; set; }

    /// <summary>Works on that picture; true when there is one to be shown.</summary>
    internal Func<bool>? DrawFiner { get; set; }

    /// <summary>The scene has changed, but its new picture takes more than one frame: until it is whole, the last one is shown.</summary>
    public bool AwaitsPicture { get; internal set; }

    /// <summary>Pictures of what moves may be coarse, so that they follow each other sooner.</summary>
    public bool IsCoarse
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Drawings.Touch();
        }
    }

    /// <summary>How many frames a second the program aims at.</summary>
    public int FrameRate { get; set; } = 60;

    /// <summary>How long new meshes may go to the graphics card in each frame.</summary>
    public float UploadMilliseconds { get; set; } = 30f;

    /// <summary>Only every n-th changed frame is drawn; 1 draws them all.</summary>
    public int DrawInterval { get; set; } = 1;

    /// <summary>Somebody waits for what is on its way: frames follow each other at once, and few of them are drawn unless a hand is at work.</summary>
    public bool IsLoading { get; set; }

    /// <summary>Whether anything here waits for other threads, a server or a file; a clock that is turned by hand must not run ahead of them.</summary>
    public bool WaitsForOutside => Routines.WaitsForOutside || MainThread.AwaitsResult;

    /// <summary>The window is hidden, or the person has turned to something else, as to a call: what counts his time waits.</summary>
    public bool IsLeftAlone => isPaused || !isFocused;

    /// <summary>Nobody has worked for a while, and nothing moves by itself.</summary>
    public bool IsResting { get; private set; }

    /// <summary>Whether anybody looks. Of pictures that nobody sees, few are drawn, besides those that something reads.</summary>
    public bool IsSeen { get; set; } = true;

    /// <summary>How long the last picture took.</summary>
    internal TimeSpan PictureTime { get; set; }

    /// <summary>When this frame began, as the system counts.</summary>
    internal long FrameBegan { get; private set; }

    /// <summary>Something in the world wants the program to end; whoever turns the frames does it.</summary>
    public bool IsAskedToQuit { get; private set; }

    /// <summary>Finds what lies under a point of the screen, or along any other line.</summary>
    public RayCaster Rays { get; }

    internal PoseTable Poses { get; }

    internal DrawingTable Drawings { get; }

    /// <summary>Grows whenever an entity comes, goes, moves in the tree or is switched on or off.</summary>
    public int TreeVersion { get; internal set; }

    internal List<Entity> RootList { get; } = [];

    internal ComponentLists Components { get; } = new();

    /// <summary>The transforms that moved since the last drawing, each once; the table of poses takes them out.</summary>
    internal List<Transform> Moved => moved;

    private bool PausesBetweenPictures => Clock.RealTime - drawnAt < PauseAfterPicture;

    private double PauseAfterPicture => !IsSeen ? LongestPause
        : IsLoading && !Input.IsBusy ? Math.Clamp(LoadingPause * PictureTime.TotalSeconds, ShortestPause, LongestPause) : 0;

    public void Rest()
    {
        IsResting = true;
        Resting?.Invoke();
    }

    public void EndRest() => IsResting = false;

    /// <summary>Runs one frame; the clock was turned and the input fed before.</summary>
    public void Frame()
    {
        FrameBegan = Stopwatch.GetTimestamp();
        MainThread.Run();
        Input.BeginFrame(Clock.RealTime);
        Raise(InputReady, "the UI's input");
        Components.RunUpdate();
        Tweens.Run();
        Routines.Run();
        Components.RunLateUpdate();
        Raise(Layout, "the layout");
        if (MustDraw() | GetsFiner())
        {
            drawnAt = Clock.RealTime;
            Raise(Draw, "the drawing");
        }

        Routines.RunEndOfFrame();
        EndDying();
        Input.EndFrame();
    }

    /// <summary>Finds an entity by its path from the roots ("A/B"), or by its name anywhere, inactive ones included.</summary>
    public Entity? Find(string pathOrName)
    {
        var slash = pathOrName.IndexOf('/');
        var first = slash < 0 ? pathOrName : pathOrName[..slash];
        foreach (var root in RootList)
        {
            if (root.Name != first) continue;
            if (slash < 0) return root;
            if (root.Find(pathOrName[(slash + 1)..]) is { } found) return found;
        }

        if (slash >= 0) return null;
        foreach (var root in RootList)
            if (root.FindDeep(pathOrName) is { } found) return found;
        return null;
    }

    /// <summary>Finds the first active entity with a tag.</summary>
    public Entity? FindWithTag(string tag)
    {
        return Search(RootList);

        Entity? Search(IReadOnlyList<Entity> entities)
        {
            foreach (var entity in entities)
            {
                if (!entity.ActiveInHierarchy) continue;
                if (entity.Tag == tag) return entity;
                if (Search(entity.Children) is { } found) return found;
            }

            return null;
        }
    }

    public T? FindComponent<T>(bool includeInactive = false) where T : class
    {
        foreach (var root in RootList)
            if (root.GetInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    public void Pause(bool paused)
    {
        isPaused = paused;
        Raise(PauseChanged, paused, "pausing");
    }

    public void Focus(bool focused)
    {
        isFocused = focused;
        Raise(FocusChanged, focused, "a change of the focus");
    }

    public void AskToQuit() => IsAskedToQuit = true;

    /// <summary>Ends everything that lives, so that it can clean up after itself.</summary>
    public void Quit()
    {
        Raise(Quitting, "quitting");
        foreach (var root in RootList.ToArray()) root.DestroyNow();
    }

    internal void DestroyLater(Entity entity) => dying.Add(entity);

    internal void NoteMoved(Transform transform)
    {
        PictureChanged = true;
        if (transform.IsNoted) return;
        transform.IsNoted = true;
        moved.Add(transform);
    }

    internal void Guard(Component component, string hook, Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            EngineLog.Error(exception, $"{hook} of {component.GetType().Name} on '{component.Entity.Name}'");
        }
    }

    private static void Raise(Action? handlers, string what)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers)) Call(handler, what);
    }

    private static void Raise(Action<bool>? handlers, bool value, string what)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers)) Call(() => handler(value), what);
    }

    private static void Call(Action handler, string what)
    {
        try
        {
            handler();
        }
        catch (Exception exception)
        {
            EngineLog.Error(exception, what);
        }
    }

    private bool MustDraw()
    {
        if (Routines.WaitsForEndOfFrame || AwaitsPicture) return true;
        if (!PictureChanged || PausesBetweenPictures) return false;
        return DrawInterval <= 1 || Clock.Frame % DrawInterval == 0;
    }

    /// <summary>Works on the finer picture as long as nobody does anything; true when it stands.</summary>
    private bool GetsFiner()
    {
        if (AwaitsPicture) return false;
        IsGettingFiner |= IsTimeForFiner();
        return IsGettingFiner && !IsLoading && !Input.HasNews && DrawFiner?.Invoke() == true;
    }

    private bool IsTimeForFiner()
    {
        if (IsLoading || !IsSeen || FramesUntilFiner == 0) return false;
        if (FramesUntilFiner == 1 && PictureChanged && framesHeld < MostFramesHeld)
        {
            framesHeld++;
            return false;
        }

        if (--FramesUntilFiner > 0) return false;
        framesHeld = 0;
        return true;
    }

    private void EndDying()
    {
        for (var i = 0; i < dying.Count; i++) dying[i].DestroyNow();
        dying.Clear();
    }
}
