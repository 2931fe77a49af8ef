namespace Osmer.Viewer.Scene;

/// <summary>All views on their way to the stack of scenes. Each is one object from the moment in which it is asked for, and its state says what it waits for.</summary>
public sealed class ViewQueue
{
    private readonly List<SceneStartup> views = [];

    public static ViewQueue Current => ViewerContext.Current.Shared<ViewQueue>();

    public bool Has(string noun) => views.Exists(view => view.Noun == noun);

    /// <summary>Those in a state, the one first that has been in it longest.</summary>
    public IEnumerable<SceneStartup> In(StartupState state) => views.Where(view => view.State == state);

    public void Enter(StartupState state, SceneStartup view)
    {
        views.Remove(view);
        view.State = state;
        views.Add(view);
    }

    /// <summary>The scene waits for the stack, whether its view was asked for by number or not.</summary>
    public void Hold(BaseOsmerScene scene, AddScentType addType) =>
        Enter(StartupState.WaitsForStack, views.Find(view => view.Scene == scene) ?? new SceneStartup(scene.SceneNoun, addType) { Scene = scene });

    public void Leave(SceneStartup view) => views.Remove(view);

    /// <summary>Ends views that nobody wants any more; false when there were none.</summary>
    public bool GiveUp(Predicate<SceneStartup> isMeant)
    {
        var unwanted = views.FindAll(isMeant);
        foreach (var view in unwanted)
        {
            Leave(view);
            view.GiveUp();
        }

        return unwanted.Count > 0;
    }
}
