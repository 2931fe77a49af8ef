using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Requests;

/// <summary>Asks for a scene in which labels are put on the models of a view.</summary>
/// <param name="Parent">None for the view without a scene.</param>
public sealed record LabelRequest(string Noun, string SceneType, AnatomyModelView? Parent);
