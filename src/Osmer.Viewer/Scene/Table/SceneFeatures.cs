namespace Osmer.Viewer.Scene;

/// <summary>Knows the recipes of scenes and makes the views and functions that they name; each feature registers its own. What nobody registered is logged and left out.</summary>
public sealed class SceneFeatures
{
    private const int NotYetText = 200;
    private const float MessageSeconds = 2;

    private readonly Dictionary<string, Func<ViewScene, ViewLine, BaseModelView>> views = [];
    private readonly Dictionary<string, Func<BaseModelView, FunctionLine, BaseModelFunction>> functions = [];
    private readonly Dictionary<string, Func<ViewScene, FunctionLine, BaseSceneFunction>> sceneFunctions = [];
    private readonly Dictionary<Type, Func<object, BaseOsmerScene>> scenes = [];
    private readonly Dictionary<Type, string> classesByRequest = [];
    private readonly Dictionary<string, string> classesByType = [];
    private readonly Dictionary<string, SceneRecipe> recipes = [];

    public SceneFeatures() => SceneTable.AddTo(this);

    public static SceneFeatures Current => ViewerContext.Current.Shared<SceneFeatures>();

    /// <summary>Says which class of scene opens for view rows of these types. Other types have no scene of their own.</summary>
    public void AddTypes(string sceneClass, params string[] sceneTypes)
    {
        foreach (var type in sceneTypes) classesByType[type] = sceneClass;
    }

    /// <summary>Adds a recipe, with the types of the view rows that open it.</summary>
    public void AddRecipe(SceneRecipe recipe, params string[] sceneTypes)
    {
        recipes[recipe.Class] = recipe;
        AddTypes(recipe.Class, sceneTypes);
    }

    /// <summary>The recipe of a class of scene, for those who open it themselves.</summary>
    public SceneRecipe RecipeOf(string sceneClass) => recipes[sceneClass];

    /// <summary>Whether views of this type open in a scene of their own, built or not.</summary>
    public bool HasSceneClass(string sceneType) => classesByType.ContainsKey(sceneType);

    public SceneRecipe? FindRecipe(string sceneType) =>
        classesByType.TryGetValue(sceneType, out var sceneClass) ? Registered(recipes, sceneClass, "The scene") : null;

    public void AddView<T>(Func<ViewScene, ViewLine, T> make) where T : BaseModelView => views[typeof(T).Name] = make;

    public void AddFunction<T>(Func<BaseModelView, FunctionLine, T> make) where T : BaseModelFunction => functions[typeof(T).Name] = make;

    public void AddSceneFunction<T>(Func<ViewScene, FunctionLine, T> make) where T : BaseSceneFunction => sceneFunctions[typeof(T).Name] = make;

    /// <summary>Says which scene opens over the present one when somebody asks for what the request describes.</summary>
    public void AddScene<TRequest>(Func<TRequest, BaseOsmerScene> make) where TRequest : notnull
    {
        scenes[typeof(TRequest)] = request => make((TRequest)request);
        classesByRequest.Remove(typeof(TRequest));
    }

    /// <summary>The same for a scene of a recipe; it opens as soon as there is something to see in it.</summary>
    public void AddScene<TRequest>(string sceneClass, Func<SceneRecipe, TRequest, BaseOsmerScene> make) where TRequest : notnull
    {
        AddScene<TRequest>(request => make(RecipeOf(sceneClass), request));
        classesByRequest[typeof(TRequest)] = sceneClass;
    }

    public bool CanOpen<TRequest>() where TRequest : notnull => CanOpen(typeof(TRequest));

    /// <summary>Opens the scene for a request, or tells the user that it is still to come.</summary>
    /// <param name="owesTitle">The host has asked for it, and waits to hear that it stands.</param>
    public void Open(object request, AddScentType addType = AddScentType.Overlay, bool owesTitle = false)
    {
        if (!CanOpen(request.GetType()))
        {
            TellMissing();
            return;
        }

        Open(() => Make(request), addType, owesTitle);
    }

    /// <summary>Opens a scene that can be made once more when the layout changes.</summary>
    public static void Open(Func<BaseOsmerScene> make, AddScentType addType = AddScentType.Overlay, bool owesTitle = false)
    {
        var scene = make();
        scene.OwesTitle |= owesTitle;
        if (!scene.HoldsWork) scene.OpenAgain = OpenAgain;
        scene.SceneBuild();
        SceneManagement.instance.AddScene(scene, addType);

        void OpenAgain()
        {
            foreach (var (name, value) in scene.PreSceneParaDic) SceneManagement.instance.SendParaToNextScene(name, value);
            Open(make, AddScentType.ReplaceCurrent, owesTitle: true);
        }
    }

    private BaseOsmerScene Make(object request)
    {
        var scene = scenes[request.GetType()](request);
        scene.OpenedBy ??= request;
        return scene;
    }

    /// <summary>The kind of request that has this name, if anything opens for it.</summary>
    internal Type? FindRequest(string name) => scenes.Keys.FirstOrDefault(type => type.Name == name);

    /// <summary>Whether a view's number opens the kind of scene that a request does.</summary>
    internal bool OpensTheSame(veva_noun row, object request) =>
        !classesByRequest.TryGetValue(request.GetType(), out var sceneClass) || classesByType.GetValueOrDefault(row.sceneType) == sceneClass;

    /// <summary>Tells the user that something isn't there yet.</summary>
    public static void TellMissing() =>
        ViewerContext.Current.Neighbours.Ui.CreatToast(MultiLanguageSystem.Instance.GetTxtContent(NotYetText), MessageSeconds);

    /// <summary>Whether the scene's main view and its essential functions are built; without them there is nothing to see.</summary>
    public bool CanBuild(SceneRecipe recipe) =>
        (recipe.Views is [var main, ..] ? Registered(views, main.Class, "The view") is not null : recipe.Functions.Count > 0)
        && recipe.AllFunctions.Where(line => line.IsEssential).All(IsBuilt);

    /// <summary>Makes functions on a view that its scene has built itself.</summary>
    public void MakeFunctions(BaseModelView view, params FunctionLine[] lines)
    {
        foreach (var line in lines) Registered(functions, line.Class, "The function")?.Invoke(view, line);
    }

    internal void Build(ViewScene scene, SceneRecipe recipe)
    {
        foreach (var line in recipe.Views)
        {
            if (Registered(views, line.Class, "The view") is not { } makeView) continue;
            var view = makeView(scene, line);
            if (line.LoadMode is { } mode) view.SetAssetLoadMode(mode);
            foreach (var function in line.Functions) Make(function, scene, view);
        }

        foreach (var function in recipe.Functions) Make(function, scene, null);
    }

    private bool CanOpen(Type request) =>
        classesByRequest.TryGetValue(request, out var sceneClass) ? CanBuild(RecipeOf(sceneClass)) : scenes.ContainsKey(request);

    private void Make(FunctionLine line, ViewScene scene, BaseModelView? view)
    {
        if (line.When?.Invoke(scene) == false) return;
        if (line.IsOfScene || view is null) Registered(sceneFunctions, line.Class, "The function")?.Invoke(scene, line);
        else Registered(functions, line.Class, "The function")?.Invoke(view, line);
    }

    private bool IsBuilt(FunctionLine line) =>
        line.IsOfScene ? Registered(sceneFunctions, line.Class, "The function") is not null : Registered(functions, line.Class, "The function") is not null;

    private static T? Registered<T>(Dictionary<string, T> known, string name, string kind) where T : class
    {
        if (known.TryGetValue(name, out var found)) return found;
        NotBuiltYet.Tell($"{kind} {name}");
        return null;
    }
}
