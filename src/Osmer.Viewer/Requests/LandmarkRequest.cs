using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Requests;

/// <summary>Asks for a scene with a bone and its landmarks, structures or form parts, one of them chosen.</summary>
/// <param name="SceneType">Which of the three.</param>
/// <param name="Rgb">The colour that tells the chosen one from the others.</param>
public sealed record LandmarkRequest(string SceneType, AnatomyModelView? Parent, string SmName, string Rgb, List<BZJGXT> Entries, PPTRkeyMode Mode)
{
    /// <summary>The host has opened it, and hears when it opens and goes.</summary>
    public bool IsHosts { get; init; }

    /// <summary>No view lies below that comes back when it closes.</summary>
    public bool IsOnly { get; init; }
}
