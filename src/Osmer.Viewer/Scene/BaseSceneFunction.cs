using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Scene;

/// <summary>A feature that belongs to the scene itself and to none of its model views.</summary>
public abstract class BaseSceneFunction : BaseFunction
{
    private const int ComponentOrder = 20;

    protected BaseSceneFunction(BaseOsmerScene scene, FunctionID fid, bool defaultEventActive) : base(fid, defaultEventActive)
    {
        Scene = scene;
        // A function can be made for tests and tools without a scene.
        scene?.AddSceneFunction(this);
    }

    public BaseOsmerScene Scene { get; }

    public SceneUIManager UiManager => Scene.UiManager;

    public override BaseOsmerScene GetScene() => Scene;

    /// <summary>Brings the function up outside the start-up of its scene.</summary>
    public virtual void Start()
    {
        if (!EventActive) return;
        EnterState(FunctionState.Init);
        EnterState(FunctionState.UIInstance);
        Open();
    }

    public void SendMessageInScene(FunctionID target, SceneMessageCMD cmd, object? para = null) =>
        Scene?.SendMessageInScene(Id, target, cmd, para);

    public object? GetPreScenePara(string paraName) => Scene.GetPreScenePara(paraName);

    public UIGcomponentAgent CreateGcomponentAgent(string packageName, string componentName, bool defaultActive) =>
        CreateGcomponentAgent(packageName, componentName, UIDisplayArea.Null, defaultActive);

    public UIGcomponentAgent CreateGcomponentAgent(string packageName, string componentName, UIDisplayArea area, bool defaultActive) =>
        UiManager.CreateGcomponentAgent(this, packageName, componentName, defaultActive, area, ComponentOrder, AnchorPoint.Null);

    public void OccupyScreenCenter(BaseFunction fun) => UiManager.OccupyScreenCenter(fun);

    public void FreeScreenCenter(BaseFunction fun) => UiManager.FreeScreenCenter(fun);
}
