using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Scene;

/// <summary>A feature that works on one model view; making it binds it to the view.</summary>
public abstract class BaseModelFunction : BaseFunction
{
    private const int ComponentOrder = 20;

    protected BaseModelFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : base(fid, defaultEventActive)
    {
        ModelView = mv;
        IsModelFunction = true;
        mv?.AddModelFunction(this);
    }

    public BaseModelView ModelView { get; }

    public SceneUIManager UiManager => ModelView.Scene.UiManager;

    public override BaseOsmerScene GetScene() => ModelView.Scene;

    public override void UiDispose()
    {
    }

    public override void EventRegister(bool enable, bool changeActive)
    {
    }

    public override void UiDisplay(bool visible)
    {
    }

    /// <summary>Brings the function up outside the start-up of its scene; its state stays as it is.</summary>
    public virtual void Start()
    {
        Init();
        UiInstance(UiManager.IsHorizontal);
    }

    public void SendMessageInModelView(FunctionID target, SceneMessageCMD cmd, object? para = null) =>
        ModelView?.SendMessageInModelView(Id, target, cmd, para);

    public void SendMessageInScene(FunctionID target, SceneMessageCMD cmd, object? para = null) =>
        GetScene().SendMessageInScene(Id, target, cmd, para);

    public object? GetPreScenePara(string paraName) => GetScene().GetPreScenePara(paraName);

    public UIGcomponentAgent CreateGcomponentAgent(string packageName, string componentName, bool defaultActive) =>
        CreateGcomponentAgent(packageName, componentName, UIDisplayArea.Null, defaultActive);

    public UIGcomponentAgent CreateGcomponentAgent(string packageName, string componentName, UIDisplayArea area, bool defaultActive) =>
        UiManager.CreateGcomponentAgent(this, packageName, componentName, defaultActive, area, ComponentOrder, AnchorPoint.Null);

    public void OccupyScreenCenter(BaseFunction fun) => UiManager.OccupyScreenCenter(fun);

    public void FreeScreenCenter(BaseFunction fun) => UiManager.FreeScreenCenter(fun);
}
