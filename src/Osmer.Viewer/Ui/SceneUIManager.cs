using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>Everything that one scene has on the screen, made by its functions and shown, hidden and ended together.</summary>
public sealed class SceneUIManager(BaseOsmerScene scene)
{
    private readonly ScreenCenterManager centerManager = new();
    private readonly List<UniversalUIComponent> UniversalUIComponentList = [];

    public BaseOsmerScene Scene { get; } = scene;

    /// <summary>The layout that was in use when the scene was made.</summary>
    public bool IsHorizontal { get; } = ViewerContext.Current.Neighbours.Ui.IsHorizontal;

    /// <summary>Made with the first component.</summary>
    public UiComponent? UIPageRoot { get; set; }

    /// <summary>The menus whose state can be recorded.</summary>
    public Dictionary<FunctionID, BaseFunction> RecordMenuDic { get; } = [];

    public Dictionary<BaseFunction, FunctionComponentLoadState> FunComponentLoadStates { get; } = [];

    public UIGcomponentAgent CreateGcomponentAgent(
        BaseFunction fun, string packageName, string componentName, bool defaultActive, UIDisplayArea area, int order, AnchorPoint anchor) =>
        new(this, fun, defaultActive, area);

    /// <summary>Shows what wants to be shown, when all functions have their UI.</summary>
    public void DisplayAllPanel()
    {
        foreach (var component in UniversalUIComponentList)
        {
            component.Enable();
            if (component.Active) component.Show(null);
        }
    }

    public void RegisterMenu(BaseFunction function)
    {
        if (!RecordMenuDic.TryAdd(function.Id, function)) EngineLog.Error("function dup:" + function.Id);
    }

    public void Open()
    {
    }

    public void Close()
    {
    }

    public void Dispose()
    {
        foreach (var component in UniversalUIComponentList) component.Dispose();
        UniversalUIComponentList.Clear();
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

    public bool IsAllZuik(BaseFunction fun) => FunComponentLoadStates.GetValueOrDefault(fun)?.isAllZuik() ?? false;
}
