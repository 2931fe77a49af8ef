namespace Osmer.Viewer.Scene;

/// <summary>Makes the views and functions that the scene table names; each feature registers its own. What nobody registered is left out.</summary>
public sealed class SceneFeatures
{
    private const int NotYetText = 200;
    private const float MessageSeconds = 2;

    private readonly Dictionary<string, Func<ViewScene, ViewLine, BaseModelView>> views = [];
    private readonly Dictionary<string, Func<BaseModelView, FunctionLine, BaseModelFunction>> functions = [];
    private readonly Dictionary<Type, Func<object, BaseOsmerScene>> scenes = [];

    public static SceneFeatures Current => ViewerContext.Current.Shared<SceneFeatures>();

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
    public bool CanBuild(SceneRecipe recipe) => recipe.Views.Count > 0 && views.ContainsKey(recipe.Views[0].Class);

    internal void Build(ViewScene scene, SceneRecipe recipe)
    {
        foreach (var line in recipe.Views)
        {
            if (!views.TryGetValue(line.Class, out var makeView)) continue;
            var view = makeView(scene, line);
            foreach (var function in line.Functions)
                if (function.When?.Invoke(scene) != false && functions.TryGetValue(function.Class, out var make)) make(view, function);
        }
    }
}
