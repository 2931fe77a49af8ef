namespace Osmer.Viewer.Requests;

/// <summary>Asks for the search page.</summary>
/// <param name="SceneType">What it searches, such as "Model".</param>
/// <param name="View">The view from which it is opened, if any.</param>
public sealed record SearchRequest(string SceneType, veva_noun? View);
