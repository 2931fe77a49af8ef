using System.Numerics;
using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>One panel, also while it isn't loaded yet: a module that is opened by name, or a panel of a scene's function.</summary>
public sealed class UIPanelProxy
{
    private const int DefaultUILayer = 2;

    private readonly int defaultUILayer;
    private readonly Action? callBack;
    private readonly BaseFunction? function;
    private Vector2 home;
    private Vector2 offset;
    private bool isHorizontal;
    private object? data;

    /// <summary>A module; it loads when it is shown.</summary>
    public UIPanelProxy(string name, bool isView)
    {
        this.name = name;
        this.isView = isView;
        var definition = ModuleDefined.GetInstance().GetDefinition(name);
        isEternal = definition?.isEternal ?? false;
        isSolo = definition?.isSolo ?? false;
        uiLayer = defaultUILayer = definition?.uiLayer ?? DefaultUILayer;
    }

    /// <summary>A panel of a scene; the callback runs when it is there or can't come.</summary>
    public UIPanelProxy(
        BaseOsmerScene scene, string assetName, bool defaultView, UIDisplayArea area, int uiLayer, object? data, BaseFunction function, Action? callback)
        : this(assetName, defaultView)
    {
        TheScene = scene;
        Area = area;
        this.data = data;
        this.function = function;
        callBack = callback;
        if (uiLayer != -1) this.uiLayer = uiLayer;
        UniversalPanel = new ScenePanel(this);
    }

    public string name { get; }

    public bool isEternal { get; }

    public bool isSolo { get; }

    public int uiLayer { get; private set; }

    /// <summary>Wanted on the screen, also while it still loads.</summary>
    public bool isView { get; private set; }

    public bool IsLoading { get; private set; }

    /// <summary>The panel's object, once it has loaded.</summary>
    public Entity? entita { get; private set; }

    public BaseOsmerScene? TheScene { get; }

    public UIDisplayArea Area { get; }

    /// <summary>The handle by which the scene's UI manager holds the panel; modules have none.</summary>
    public UniversalUIComponent? UniversalPanel { get; }

    public Action? OnLoadCompletedEvent { get; set; }

    public bool activeInHierarchy => entita is { ActiveInHierarchy: true };

    /// <summary>The screen has been turned since the panel was made, and its file may place things elsewhere now.</summary>
    public bool IsOfOtherLayout => entita is not null && isHorizontal != UIManager.IsHorizontal;

    private Entity? Parent => TheScene?.UiManager.UIPanelRoot ?? UIManager.UIParent;

    public void InitShow(object? data, float x, float y, int uiLayer, bool isResume, bool isReset)
    {
        isView = true;
        if (!isResume) this.data = data;
        offset = new Vector2(x, y);
        this.uiLayer = uiLayer == -1 ? defaultUILayer : uiLayer;
        if (entita is null) LoadBlueform();
        else Show(isEvent: true, isReset, isResume);
    }

    /// <summary>Shows the panel, or has it shown as soon as it has loaded.</summary>
    public void Show(bool isEvent, bool isReset, bool isResume)
    {
        isView = true;
        if (entita is null || InitPanel(isReset, isResume) is not { } panel) return;
        panel.InitRealShowCallback(OnBasePanelRealShow);
        UIManager.DispatchOnModuleInitCompleted(panel);
        if (!isEvent) return;
        UIManager.DispatchEvent(name, UIManager.OnOpen, data);
        UIManager.DispatchModuleShow(name, uiLayer);
    }

    /// <param name="isEvent">Whether those who listen are told.</param>
    /// <param name="isOpenPanel">Another solo module has taken the place.</param>
    public void Hide(bool isEvent, bool isOpenPanel)
    {
        isView = false;
        var wasSeen = activeInHierarchy;
        entita?.SetActive(false);
        if (!wasSeen || !isEvent) return;
        UIManager.DispatchEvent(name, UIManager.OnClose, data);
        UIManager.DispatchModuleHide(name, isOpenPanel);
    }

    /// <summary>Ends the panel for good; one that still loads counts as loaded, for others wait for it.</summary>
    public void Dispose()
    {
        isView = false;
        if (IsLoading)
        {
            AssetManagerForUIPanel.CancelLoad(this);
            TellLoaded();
        }
        AssetManagerForUIPanel.Destroy(entita);
        entita = null;
        if (TheScene is not null) UIManager.DispatchEvent(name, UIManager.OnDestory, data);
    }

    /// <summary>Replaces the data; with <paramref name="isRefreshData"/> the panel takes it at once.</summary>
    public void resetData(object? data, bool isRefreshData)
    {
        this.data = data;
        if (isRefreshData) GetPanel()?.Init(data, false);
    }

    /// <summary>Puts the panel on the screen or takes it off without telling anybody.</summary>
    public void SetVisible(bool visible) => entita?.SetActive(visible);

    public void SetDepth(int n)
    {
        if (GetPanel() is { } panel)
        {
            panel.depth = n;
            return;
        }
        osmer_log.error_log("UIPanelProxy Instance is Empty ! " + name);
        osmer_log.error_log("do not showPanel one by one !");
    }

    /// <summary>Whether it is on the screen, or on its way there, with just these data.</summary>
    public bool Shows(object data) => isView && ReferenceEquals(this.data, data) && (IsLoading || entita is not null);

    public BasePanel? GetPanel() => entita?.Get<BasePanel>();

    /// <summary>Asks for the panel's object; it comes in a later frame.</summary>
    public void LoadBlueform()
    {
        if (IsLoading) return;
        IsLoading = true;
        AssetManagerForUIPanel.LoadPanelAsset(this);
    }

    /// <summary>The panel's object is there, or can't be made.</summary>
    internal void OnLoadComplete(Entity? loaded)
    {
        if (loaded is not null)
        {
            (entita, isHorizontal) = (loaded, UIManager.IsHorizontal);
            home = loaded.Get<PanelRect>()?.AnchoredPosition ?? Vector2.Zero;
            Guard.Run(FirstShow, $"the first show of '{name}'");
        }
        TellLoaded();
    }

    private void FirstShow()
    {
        if (isView)
        {
            Show(isEvent: true, isReset: true, isResume: false);
            return;
        }
        InitPanel(isReset: true, isResume: false);
        Hide(isEvent: true, isOpenPanel: false);
    }

    private void TellLoaded()
    {
        IsLoading = false;
        if (function is not null && UniversalPanel is not null) TheScene?.UiManager.FunctionLoadedComponentDic(function, UniversalPanel);
        Guard.Raise(OnLoadCompletedEvent, $"what waits for '{name}'");
        Guard.Raise(callBack, $"the function that waits for '{name}'");
    }

    /// <summary>Puts the panel in its place and gives it its data; none when no class drives it.</summary>
    private BasePanel? InitPanel(bool isReset, bool isResume)
    {
        var panel = GetBasePanel();
        if (isResume)
        {
            entita!.SetActive(true);
            panel?.Init(data, true);
            return panel;
        }
        if (isReset) TakePlace();
        entita!.SetActive(true);
        if (panel is null) return null;
        panel.layer = uiLayer;
        if (!isEternal) panel.depth = UIManager.GetDepthByLayer(this);
        if (isReset) panel.Init(data, false);
        return panel;
    }

    private void TakePlace()
    {
        if (UniversalPanel is null) UIManager.ReSortByLayer();
        if (Parent is { } parent) TransformUtil.SetParent(parent, entita!);
        if (entita!.Get<PanelRect>() is not { } rect) return;
        rect.AnchoredPosition = home + offset;
        // A view may have put up a panel of its own since the module was there last.
        if (UniversalPanel is null) rect.SetAsLastSibling();
    }

    private BasePanel? GetBasePanel()
    {
        var panel = GetPanel() ?? PanelClasses.Current.AddTo(entita!, name);
        if (panel is null) osmer_log.error_log($"未检测到本地脚本{name}, 命名空间应为Osmer.Module");
        return panel;
    }

    private void OnBasePanelRealShow() => UIManager.ModuleRealShow(name, uiLayer);
}
