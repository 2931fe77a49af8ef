using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>The base of the classes that drive panels: wires the close and back buttons and tells when the panel has come up.</summary>
public abstract class BasePanel : Component
{
    private PanelButton? closeButton;
    private PanelButton? backButton;
    private PanelCanvas? uiCanvas;
    private Action? realShowCallback;

    public int layer { get; set; }

    /// <summary>The order among all panels; a higher one is drawn above.</summary>
    public virtual int depth
    {
        get => uiCanvas?.SortingOrder ?? 0;
        set
        {
            if (uiCanvas is null) osmer_log.error_log($"面板{Entity.Name}没有挂载面板脚本，或者重写了父类的创建方法");
            else uiCanvas.SortingOrder = value;
        }
    }

    /// <summary>The name of the module, which is that of its object.</summary>
    private string ModuleName => UIManager.ModuleNameOf(Entity);

    /// <summary>Finds the objects of the panel; called once.</summary>
    protected virtual void BaseAwake()
    {
        uiCanvas = Entity.Get<PanelCanvas>();
        closeButton = Entity.Find("CloseButton")?.Get<PanelButton>();
        backButton = Entity.Find("BackButton")?.Get<PanelButton>();
    }

    protected virtual void BaseOnDestroy()
    {
        realShowCallback = null;
        closeButton = null;
        backButton = null;
        uiCanvas = null;
    }

    /// <summary>The panel has come on the screen.</summary>
    protected virtual void BaseOnEnable()
    {
        TweenScaleShow();
        closeButton?.OnClick.Add(OnClose);
        backButton?.OnClick.Add(OnBack);
    }

    protected virtual void BaseOnDisable()
    {
        closeButton?.OnClick.Remove(OnClose);
        backButton?.OnClick.Remove(OnBack);
    }

    public virtual void RefreshUI()
    {
    }

    /// <summary>Takes the data with which the panel was opened; <paramref name="isResume"/> is set when it comes back with its old data.</summary>
    public virtual void Init(object? obj, bool isResume)
    {
    }

    /// <summary>A command of the scene.</summary>
    public virtual void ReceiveMessage(SceneMessageCMD cmd, object? para)
    {
    }

    public virtual void OnClose() => UIManager.HideModule(ModuleName, true);

    public virtual void OnBack() => UIManager.HideModule(ModuleName, true);

    public virtual void TweenScaleShow() => DispatchRealShowCallback();

    /// <summary>Has the callback run whenever the panel comes on the screen, also now if it is there.</summary>
    public void InitRealShowCallback(Action callback)
    {
        realShowCallback = callback;
        if (Entity.ActiveInHierarchy) callback();
    }

    public void DispatchRealShowCallback() => realShowCallback?.Invoke();

    /// <summary>Fixes the panel to the screen, the camera or the scene; an order of -1 leaves the present one.</summary>
    public void SetCanvasCameraMode(PanelSpace mode, int sortingOrder)
    {
        if (uiCanvas is null) return;
        uiCanvas.Space = mode;
        if (sortingOrder != -1) uiCanvas.SortingOrder = sortingOrder;
    }

    protected override void OnCreated() => BaseAwake();

    protected override void OnEnabled() => BaseOnEnable();

    protected override void OnDisabled() => BaseOnDisable();

    protected override void OnDestroyed() => BaseOnDestroy();
}
