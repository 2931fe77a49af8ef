namespace Osmer.Viewer.Scene;

/// <summary>A feature that belongs to the scene itself and to none of its model views.</summary>
public abstract class BaseSceneFunction : BaseFunction
{
    protected BaseSceneFunction(BaseOsmerScene scene, FunctionID fid, bool defaultEventActive) : base(fid, defaultEventActive)
    {
        Scene = scene;
        // A function can be made for tests and tools without a scene.
        scene?.AddSceneFunction(this);
    }

    public BaseOsmerScene Scene { get; }

    public override BaseOsmerScene GetScene() => Scene;

    /// <summary>Brings the function up outside the start-up of its scene.</summary>
    [Offered]
    public virtual void Start()
    {
        if (!EventActive) return;
        EnterState(FunctionState.Init);
        EnterState(FunctionState.UIInstance);
        Open();
    }
}
