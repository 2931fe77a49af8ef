using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Scene;

/// <summary>What a type of view without a scene does on entering and leaving; as it stands here it is a plain view.</summary>
public sealed record OlderViewLine
{
    public OlderViewPlace Place { get; init; }

    /// <summary>Whether what it has loaded stays when another view comes; without an answer the view below decides.</summary>
    public bool? KeepsAssets { get; init; } = false;

    /// <summary>A reset loads it again.</summary>
    public bool LoadsAgain { get; init; }

    /// <summary>Its module hears taps itself, also after the pens have had them.</summary>
    public bool PicksByItself { get; init; }

    /// <summary>It has the common tools at the edge, which step aside for the pens.</summary>
    public bool HasEdgeTools { get; init; }

    /// <summary>The panel of its own that steps aside for the pens.</summary>
    public Func<UIFunction, Entity?>? Panel { get; init; }

    /// <summary>What the host calls such a view when it opens it from a printed page.</summary>
    public string? PageKind { get; init; }

    /// <summary>Starts the module, once the parts stand.</summary>
    public Action<veva_noun>? Enter { get; init; }

    /// <summary>Leaves the module; it hears the type of the view that comes, or its own when the person goes home.</summary>
    public Action<string>? Exit { get; init; }

    /// <summary>What is chosen in the module: the view goes on with it when it has been opened anew, and lessons play with it.</summary>
    public ViewChoice? Choice { get; init; }

    /// <summary>The module still fetches what belongs to the choice.</summary>
    public Func<bool>? IsOnItsWay { get; init; }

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
