using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Requests;

/// <summary>Asks for a scene that shows the selected structures alone.</summary>
/// <param name="View">The view in which they are selected; none for the view without a scene.</param>
/// <param name="IsOneModel">They are one thing for the user.</param>
public sealed record IsolateRequest(AnatomyModelView? View, bool IsOneModel)
{
    /// <summary>What is shown in place of what is selected.</summary>
    public IReadOnlyList<string>? Names { get; init; }
}
