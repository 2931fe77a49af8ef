namespace Osmer.Viewer.Scene;

/// <summary>What one kind of scene consists of.</summary>
public sealed record SceneRecipe(string Class, IReadOnlyList<ViewLine> Views)
{
    /// <summary>The scene type that its rows should have.</summary>
    public string ExpectedType { get; init; } = "";

    /// <summary>Written when a row has another type; the scene is built all the same.</summary>
    public string WrongTypeLog { get; init; } = "";
}
