using System.Collections.Concurrent;

namespace Osmer.Core;

/// <summary>What one run of the viewer lives in. The singletons of the viewer keep their state here, so a new context starts afresh.</summary>
public sealed class ViewerContext
{
    private static ViewerContext? current;
    private readonly ConcurrentDictionary<Type, object> shared = [];

    /// <summary>Makes a context and, from now on, the current one.</summary>
    public ViewerContext(World world, EngineFiles files, ISettingsStore settings, IHostLink? host = null)
    {
        World = world;
        Files = files;
        Settings = settings;
        Host = host ?? new NoHostLink();
        current = this;
    }

    public static ViewerContext Current =>
        current ?? throw new InvalidOperationException("The viewer has no context yet: make a ViewerContext first.");

    /// <summary>Whether there is a context at all; before, nothing can be logged or stored.</summary>
    public static bool Exists => current is not null;

    public World World { get; }

    public EngineFiles Files { get; }

    public ISettingsStore Settings { get; }

    public IHostLink Host { get; }

    /// <summary>The level of detail in which models are drawn: "full" or "small"; set before the start.</summary>
    public string Detail { get; init; } = "small";

    /// <summary>Where a web page on this machine reaches the viewer; without it nothing listens. Set before the start.</summary>
    public int? WebPort { get; set; }

    public string ModelFolder => Path.Combine(Files.Packaged, "models", Detail);

    /// <summary>The sets of the first view, which the program began to read before it opened its window.</summary>
    public EarlySets? EarlySets { get; init; }

    /// <summary>The content database that the program has just brought up to date beside its first frames; the start doesn't do that again.</summary>
    public string? ReadyDatabase { get; set; }

    /// <summary>Ends when the pictures of the areas lie in their folder; a first start paints them while the viewer runs.</summary>
    public Task Painting { get; init; } = Task.CompletedTask;

    /// <summary>Has the cards for printing made, unless they are there. Nothing does that before somebody needs them.</summary>
    public Func<Task> MakeCards { get; init; } = () => Task.CompletedTask;

    /// <summary>Switches the program's window; a viewer inside another app has none.</summary>
    public Action<bool>? SetFullScreen { get; init; }

    /// <summary>What the host can't do, by the names of the messages that ask for it. A host that says nothing here does all of it.</summary>
    public IReadOnlyCollection<string> MissingServices { get; init; } = [];

    /// <summary>Where the servers are; set before the start.</summary>
    public ServerAddresses Servers { get; set; } = ServerAddresses.None;

    /// <summary>The features that plug themselves in; until then each of them answers "not there".</summary>
    public Neighbours Neighbours { get; } = new();

    /// <summary>Whether a button that sends the host this message is worth showing.</summary>
    public bool HostAnswers(string message) => !MissingServices.Contains(message);

    /// <summary>The one object of a type in this run, made at the first question. Log lines of other threads ask too.</summary>
    public T Shared<T>() where T : class, new() => (T)shared.GetOrAdd(typeof(T), static _ => new T());

    /// <summary>The one component of a type in the scene: looked up once, and again after it is gone.</summary>
    public T? SceneSingleton<T>() where T : Component
    {
        if (shared.TryGetValue(typeof(T), out var known) && known is T component && !component.IsGone())
            return component;
        var found = World.FindComponent<T>();
        if (found is null)
            osmer_log.osmer_write_log($"There needs to be one active {typeof(T).Name} script on a Entita in your scene.");
        else
            shared[typeof(T)] = found;
        return found;
    }
}
