namespace Osmer.Viewer.Scene;

/// <summary>What a type of view without a scene does on entering and leaving; as it stands here it is a plain view.</summary>
public sealed record OlderViewLine
{
    /// <summary>Starts the module, once the parts stand.</summary>
    public Action<veva_noun>? Enter { get; init; }

    /// <summary>Leaves the module; it hears the type of the view that comes, or its own when the person goes home.</summary>
    public Action<string>? Exit { get; init; }

    /// <summary>Notes what the module shows and no snapshot holds; what it gives shows that again when the view has been opened anew.</summary>
    public Func<Action>? Keep { get; init; }

    /// <summary>
    /// Where the type only serves another view, finds that one's number; it opens in its place when the host names this one.
    /// That view's module brings it back by what it has noted.
    /// </summary>
    public Func<string, string?>? FindMain { get; init; }

    public MainCanvasMode Canvas { get; init; }

    /// <summary>Taps are the module's own; they select no parts.</summary>
    public bool StopsPicking { get; init; }

    /// <summary>The module calls <c>SendEndTitleMsg</c> itself, when its content is ready.</summary>
    public bool TellsTitle { get; init; }
}
