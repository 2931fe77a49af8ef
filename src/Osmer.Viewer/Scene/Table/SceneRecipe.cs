namespace Osmer.Viewer.Scene;

/// <summary>What one kind of scene consists of.</summary>
public sealed record SceneRecipe(string Class, IReadOnlyList<ViewLine> Views)
{
    /// <summary>The functions of the scene itself, made after the views; a page without models has only these.</summary>
    public IReadOnlyList<FunctionLine> Functions { get; init; } = [];

    /// <summary>The scene type that its rows should have; without one, any will do.</summary>
    public string ExpectedType { get; init; } = "";

    /// <summary>Types that are as good as the expected one.</summary>
    public IReadOnlyList<string> OtherTypes { get; init; } = [];

    /// <summary>Written when a row has another type; the scene is built all the same.</summary>
    public string WrongTypeLog { get; init; } = "";

    /// <summary>The scene takes the loading cover away as soon as it has loaded.</summary>
    public bool HidesCoverAfterLoad { get; init; }

    /// <summary>Whatever its start mode says, the scenes below it stay.</summary>
    public bool KeepsScenesBelow { get; init; }

    /// <summary>Opened again the scene would lack what somebody has done there.</summary>
    public bool HoldsWork { get; init; }

    /// <summary>Every function that it names, in the order in which they are made.</summary>
    public IEnumerable<FunctionLine> AllFunctions => Views.SelectMany(view => view.Functions).Concat(Functions);

    public bool Accepts(string sceneType) => ExpectedType.Length == 0 || ExpectedType == sceneType || OtherTypes.Contains(sceneType);
}
