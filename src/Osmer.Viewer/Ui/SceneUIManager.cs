using System.Numerics;
using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>Everything that one scene has on the screen, made by its functions and shown, hidden and ended together.</summary>
public sealed partial class SceneUIManager
{
    private const string PagePackage = "PageManager";

    private readonly ScreenCenterManager centerManager = new();
    private readonly List<UniversalUIComponent> UniversalUIComponentList = [];
    private readonly List<string> PackageList = [];
    private Entity? panelRoot;
    private bool isDisposed;

    public SceneUIManager(BaseOsmerScene scene)
    {
        Scene = scene;
        osmer_log.osmer_write_log($"SceneUIManager----{IsHorizontal}---scene name---{scene.SceneNoun}");
    }

    public BaseOsmerScene Scene { get; }

    /// <summary>The layout that was in use when the scene was made.</summary>
    public bool IsHorizontal { get; } = ViewerContext.Current.Neighbours.Ui.IsHorizontal;

    /// <summary>The page that holds the scene's components, made with the first of them.</summary>
    public UiComponent? UIPageRoot { get; set; }

    /// <summary>Holds the scene's panels, made with the first of them.</summary>
    public Entity? UIPanelRoot => panelRoot.IsGone() ? null : panelRoot;

    /// <summary>The menus whose state can be recorded.</summary>
    public Dictionary<FunctionID, BaseFunction> RecordMenuDic { get; } = [];

    public Dictionary<BaseFunction, FunctionComponentLoadState> FunComponentLoadStates { get; } = [];

    /// <summary>Makes a component on the scene's page. It is there at once, and seen when all functions have their UI.</summary>
    public UIGcomponentAgent CreateGcomponentAgent(
        BaseFunction fun, string packageName, string componentName, bool defaultActive, UIDisplayArea area, int order, AnchorPoint anchor)
    {
        var page = UIPageRoot ??= MakePage();
        UsePackage(packageName);
        var component = UIManager.Ui.Packages.Create(packageName, componentName);
        component.Name = componentName;
        component.SortingOrder = order;
        component.Stretch();
        var agent = new UIGcomponentAgent(component, this, fun, defaultActive, area);
        UniversalUIComponentList.Add(agent.UniversalPanel);
        InitFunctionComponentDic(fun, agent.UniversalPanel);
        FunctionLoadedComponentDic(fun, agent.UniversalPanel);
        page.AddChild(component);
        if (!IsHorizontal) UIGcomponentAgent.SetGlobalScale(component, anchor);
        return agent;
    }

    /// <summary>Asks for a panel of the scene. It comes later, and the function goes on when all that it asked for is there.</summary>
    public UIPanelProxy CreateUComponentAgent(BaseFunction fun, string PanelName, object? data, bool defaultActive, UIDisplayArea area, int uilayer)
    {
        if (UIPanelRoot is null) panelRoot = new Entity(Scene.SceneRoot.World, "UIPanelRoot", Scene.SceneRoot);
        var proxy = new UIPanelProxy(Scene, PanelName, defaultActive, area, uilayer, data, fun, () =>
        {
            if (!isDisposed && IsFunctionLoadComponentAll(fun)) fun.EnterState(FunctionState.UIInstanceAfter);
        });
        InitFunctionComponentDic(fun, proxy.UniversalPanel!);
        UniversalUIComponentList.Add(proxy.UniversalPanel!);
        proxy.LoadBlueform();
        return proxy;
    }

    public UIPanelProxy CreateUComponentAgent<T>(BaseFunction fun, object? data, bool defaultActive, UIDisplayArea area, int uilayer) where T : BasePanel =>
        CreateUComponentAgent(fun, UIManager.PanelNameOf<T>(IsHorizontal), data, defaultActive, area, uilayer);

    /// <summary>Shows what wants to be shown, when all functions have their UI.</summary>
    public void DisplayAllPanel() => Guard.Each(UniversalUIComponentList, component =>
    {
        component.Enable();
        if (component.Active) component.Show(null);
    }, "showing a component");

    /// <summary>Lets the components of a function take input, or draws them pale.</summary>
    public void EnableUIComponet(FunctionID functionId, bool enable)
    {
        foreach (var component in UniversalUIComponentList)
            if (component.agent is { } agent && agent.Function.Id == functionId) agent.TargetPanel.Enabled = enable;
    }

    public void RegisterMenu(BaseFunction function)
    {
        if (!RecordMenuDic.TryAdd(function.Id, function)) EngineLog.Error("function dup:" + function.Id);
    }

    /// <summary>Shows the scene's page and lets it be touched, or neither.</summary>
    public void SetGlobalZUIKActive(bool active)
    {
        if (UIPageRoot is { } page) (page.Visible, page.Touchable) = (active, active);
    }

    /// <summary>Brings everything back; what was shown or hidden meanwhile stays so.</summary>
    public void Open() => SetSeen(true);

    public void Close() => SetSeen(false);

    public void Dispose()
    {
        isDisposed = true;
        Guard.Each(UniversalUIComponentList, component => component.Dispose(), "ending a component");
        UniversalUIComponentList.Clear();
        foreach (var area in AreaDisplayPanelList) area.Clear();
        UIPageRoot?.Dispose();
        UIPageRoot = null;
        UIPanelRoot?.Destroy();
        foreach (var package in PackageList) UIManager.PackageManager.RemoveScene(package, Scene);
        PackageList.Clear();
    }

    /// <summary>Takes the colours of the present theme.</summary>
    public void ChangeBackground(string backgroundName)
    {
        foreach (var component in UniversalUIComponentList) component.ChangeColor();
    }

    public void OccupyScreenCenter(BaseFunction fun) => centerManager.Occupy(fun);

    public void FreeScreenCenter(BaseFunction fun) => centerManager.Free(fun);

    /// <summary>Sends whoever has the centre of the screen away; false when nobody had it.</summary>
    public bool ClearAndFreeIfHave()
    {
        if (!centerManager.IsOccupy()) return false;
        centerManager.ClearScreenAndFree();
        return true;
    }

    public void InitFunctionComponentDic(BaseFunction fun, UniversalUIComponent component)
    {
        if (!FunComponentLoadStates.TryGetValue(fun, out var state)) FunComponentLoadStates[fun] = state = new();
        state.AddComponent(component);
    }

    public void FunctionLoadedComponentDic(BaseFunction fun, UniversalUIComponent component) =>
        FunComponentLoadStates.GetValueOrDefault(fun)?.LoadedComponent(component);

    public bool IsFunctionLoadComponentAll(BaseFunction fun) => FunComponentLoadStates.GetValueOrDefault(fun)?.IsLoadedAll() ?? true;

    [Offered]
    public bool IsAllZuik(BaseFunction fun) => FunComponentLoadStates.GetValueOrDefault(fun)?.isAllZuik() ?? false;

    private void SetSeen(bool seen)
    {
        if (UIPageRoot is { } page) page.Visible = seen;
        UIPanelRoot?.SetActive(seen);
        // Those that were put above all pages.
        foreach (var component in UniversalUIComponentList)
            if (component.agent is { } agent && agent.TargetPanel.Parent != UIPageRoot) agent.TargetPanel.Visible = seen && agent.Active;
    }

    private UiComponent MakePage()
    {
        UsePackage(PagePackage);
        var page = UIManager.Ui.Packages.Create(PagePackage, "Page");
        page.Name = Scene.SceneNoun + "_Scene";
        page.Stretch();
        // It fades over the body, and gives that free in the same way.
        (page.Way, page.Visible) = (Vector2.Zero, false);
        UIManager.Ui.Pages.AddChild(page);
        page.Visible = true;
        return page;
    }

    private void UsePackage(string package)
    {
        UIManager.PackageManager.AddScene(package, Scene);
        if (!PackageList.Contains(package)) PackageList.Add(package);
    }
}
