namespace Osmer.Viewer.Scene;

/// <summary>A feature that works on one model view; making it binds it to the view.</summary>
public abstract class BaseModelFunction : BaseFunction
{
    protected BaseModelFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : base(fid, defaultEventActive)
    {
        ModelView = mv;
        IsModelFunction = true;
        mv?.AddModelFunction(this);
    }

    public BaseModelView ModelView { get; }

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
}
