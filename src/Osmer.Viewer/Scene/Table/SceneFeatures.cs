namespace Osmer.Viewer.Scene;

/// <summary>Knows the recipes of scenes and makes the views and functions that they name; each feature registers its own. What nobody registered is logged and left out.</summary>
public sealed class SceneFeatures
{
    private const int NotYetText = 200;
    private const float MessageSeconds = 2;

    private readonly Dictionary<string, Func<ViewScene, ViewLine, BaseModelView>> views = [];
    private readonly Dictionary<string, Func<BaseModelView, FunctionLine, BaseModelFunction>> functions = [];
    private readonly Dictionary<Type, Func<object, BaseOsmerScene>> scenes = [];
    private readonly Dictionary<string, string> classesByType = [];
    private readonly Dictionary<string, SceneRecipe> recipes = [];

    public SceneFeatures() => SceneTable.AddTo(this);

    public static SceneFeatures Current => ViewerContext.Current.Shared<SceneFeatures>();

    /// <summary>Says which class of scene opens for view rows of these types. Other types have no scene of their own.</summary>
    public void AddTypes(string sceneClass, params string[] sceneTypes)
    {
        foreach (var type in sceneTypes) classesByType[type] = sceneClass;
    }

    public void AddRecipe(SceneRecipe recipe) => recipes[recipe.Class] = recipe;

    /// <summary>Whether views of this type open in a scene of their own, built or not.</summary>
    public bool HasSceneClass(string sceneType) => classesByType.ContainsKey(sceneType);

    public SceneRecipe? FindRecipe(string sceneType) =>
        classesByType.TryGetValue(sceneType, out var sceneClass) ? Registered(recipes, sceneClass, "The scene") : null;

    public void AddView<T>(Func<ViewScene, ViewLine, T> make) where T : BaseModelView => views[typeof(T).Name] = make;

    public void AddFunction<T>(Func<BaseModelView, FunctionLine, T> make) where T : BaseModelFunction => functions[typeof(T).Name] = make;

    /// <summary>Says which scene opens over the present one when somebody asks for what the request describes.</summary>
    public void AddScene<TRequest>(Func<TRequest, BaseOsmerScene> make) where TRequest : notnull => scenes[typeof(TRequest)] = request => make((TRequest)request);

    public bool CanOpen<TRequest>() where TRequest : notnull => scenes.ContainsKey(typeof(TRequest));

    /// <summary>Opens the scene for a request, or tells the user that it is still to come.</summary>
    public void Open<TRequest>(TRequest request) where TRequest : notnull
    {
        if (!scenes.TryGetValue(typeof(TRequest), out var make))
        {
            TellMissing();
            return;
        }
        var scene = make(request);
        scene.SceneBuild();
        SceneManagement.instance.AddScene(scene, AddScentType.Overlay);
    }

    /// <summary>Tells the user that something isn't there yet.</summary>
    public static void TellMissing() =>
        ViewerContext.Current.Neighbours.Ui.CreatToast(MultiLanguageSystem.Instance.GetTxtContent(NotYetText), MessageSeconds);

    /// <summary>Whether the scene's main view is built; without it there is nothing to see.</summary>
    public bool CanBuild(SceneRecipe recipe) => recipe.Views.Count > 0 && Registered(views, recipe.Views[0].Class, "The view") is not null;

    internal void Build(ViewScene scene, SceneRecipe recipe)
    {
        foreach (var line in recipe.Views)
        {
            if (Registered(views, line.Class, "The view") is not { } makeView) continue;
            var view = makeView(scene, line);
            foreach (var function in line.Functions)
                if (function.When?.Invoke(scene) != false) Registered(functions, function.Class, "The function")?.Invoke(view, function);
        }
    }

    private static T? Registered<T>(Dictionary<string, T> known, string name, string kind) where T : class
    {
        if (known.TryGetValue(name, out var found)) return found;
        NotBuiltYet.Tell($"{kind} {name}");
        return null;
    }
}
