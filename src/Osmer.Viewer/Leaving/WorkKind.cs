using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Leaving;

/// <summary>One kind of what people make in a view and would lose with it, such as labels.</summary>
/// <param name="IsUnsaved">Whether a scene of the stack has any. The base scene stands for the view without one.</param>
public sealed record WorkKind(Func<BaseOsmerScene, bool> IsUnsaved)
{
    /// <summary>Whether the scene has any, saved or not, whose place in the window no other layout could keep.</summary>
    public Func<BaseOsmerScene, bool> HoldsLayout { get; init; } = IsUnsaved;

    /// <summary>Hears that a mark of the scene's view has been saved, which holds all that marks can.</summary>
    public Action<BaseOsmerScene>? Saved { get; init; }

    /// <summary>The bookmarks that a host keeps hold it too.</summary>
    public bool IsInBookmarks { get; init; }

    /// <summary>A step back ends it also in a view without a scene, which itself stays.</summary>
    public bool EndsAtStepBack { get; init; }

    /// <summary>The number of the text that asks before it is lost.</summary>
    public int QuestionText { get; init; } = 54;
}
