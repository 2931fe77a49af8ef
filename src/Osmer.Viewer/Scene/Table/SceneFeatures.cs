namespace Osmer.Viewer.Scene;

/// <summary>Makes the views and functions that the scene table names; each feature registers its own. What nobody registered is left out.</summary>
public sealed class SceneFeatures
{
    private readonly Dictionary<string, Func<ViewScene, ViewLine, BaseModelView>> views = [];
    private readonly Dictionary<string, Func<BaseModelView, FunctionLine, BaseModelFunction>> functions = [];

    public static SceneFeatures Current => ViewerContext.Current.Shared<SceneFeatures>();

    public void AddView<T>(Func<ViewScene, ViewLine, T> make) where T : BaseModelView => views[typeof(T).Name] = make;

    public void AddFunction<T>(Func<BaseModelView, FunctionLine, T> make) where T : BaseModelFunction => functions[typeof(T).Name] = make;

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
