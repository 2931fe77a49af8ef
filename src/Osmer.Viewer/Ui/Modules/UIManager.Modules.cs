namespace Osmer.Viewer.Ui;

public static partial class UIManager
{
    private const int MaxModuleCount = 10;

    /// <summary>A module that was opened isn't there yet.</summary>
    public static bool IsLoadingModule => Now.Modules.Exists(module => module.IsLoading);

    /// <summary>Opens a module, or brings it to the front with new data.</summary>
    public static void ShowModule(string name, object? data = null, float x = 0, float y = 0, int uiLayer = -1) =>
        Open(name, data, x, y, uiLayer, isResume: false, isReset: true);

    /// <summary>With <paramref name="isResume"/> a module that is there keeps its data and place.</summary>
    public static void ShowModule(string name, bool isResume, bool isReset = true) => Open(name, null, 0, 0, -1, isResume, isReset);

    public static void ShowModule<T>(bool isResume = false, bool isReset = true) where T : BasePanel => ShowModule(PanelNameOf<T>(), isResume, isReset);

    /// <summary>Hides a module; it stays loaded for the next time, unless the screen has been turned by then.</summary>
    public static void HideModule(string name, bool isEvent) => GetModule(name)?.Hide(isEvent, isOpenPanel: false);

    public static void HideModule<T>() where T : BasePanel => HideModule(PanelNameOf<T>(), true);

    public static UIPanelProxy? GetModule(string name) => Now.Modules.Find(module => module.name == name);

    /// <summary>The panel of a class, when its module has loaded; of two layouts the one that was shown last.</summary>
    public static T? GetModule<T>() where T : BasePanel =>
        Now.Modules.Select(module => module.GetPanel()).OfType<T>().LastOrDefault();

    /// <summary>The solo module that is on the screen, or was last.</summary>
    public static UIPanelProxy? GetTopSoloModule() => Now.SoloModules.LastOrDefault();

    /// <summary>The place among all modules, 0 for the one shown longest ago; -1 for panels of scenes.</summary>
    public static int GetDepthByLayer(UIPanelProxy proxy) => Now.Modules.IndexOf(proxy);

    /// <summary>Gives the loaded modules the order in which they were shown.</summary>
    public static void ReSortByLayer()
    {
        foreach (var module in Now.Modules.Where(module => !module.isEternal && module.entita is not null).ToList()) module.SetDepth(GetDepthByLayer(module));
    }

    /// <summary>A panel has come on the screen: a solo module sends the one before it away.</summary>
    public static void ModuleRealShow(string name, int layer)
    {
        if (GetModule(name) is { isSolo: true } module)
        {
            var before = GetTopSoloModule();
            if (before == module) return;
            Now.SoloModules.Remove(module);
            Now.SoloModules.Add(module);
            before?.Hide(isEvent: true, isOpenPanel: true);
        }
        DispatchModuleRealShow(name);
    }

    /// <summary>Ends every module that isn't eternal.</summary>
    public static void Clear()
    {
        var modules = Now.Modules;
        for (var i = modules.Count - 1; i >= 0; i--)
        {
            if (modules[i] is not { isEternal: false } module) continue;
            modules.RemoveAt(i);
            module.Dispose();
        }
        Now.SoloModules.Clear();
    }

    /// <summary>The name under which a class's panel is opened: with H or V when each layout has its own.</summary>
    public static string PanelNameOf<T>() => PanelNameOf<T>(IsHorizontal);

    internal static string PanelNameOf<T>(bool isHorizontal)
    {
        var name = typeof(T).Name;
        var ofLayout = name + (isHorizontal ? "H" : "V");
        return UIModuleName.IsHaveField(ofLayout) ? ofLayout : name;
    }

    internal static string ModuleNameOf(Entity panel) => panel.Name.Replace("(Clone)", "");

    private static void Open(string name, object? data, float x, float y, int uiLayer, bool isResume, bool isReset)
    {
        var modules = Now.Modules;
        var proxy = GetModule(name);
        // Whoever wants to go on with what it holds gets it as it is.
        if (proxy is { isView: false, IsOfOtherLayout: true } && !isResume)
        {
            End(proxy);
            proxy = null;
        }

        if (proxy is null)
        {
            proxy = new UIPanelProxy(name, true);
            isResume = false;
        }
        modules.Remove(proxy);
        modules.Add(proxy);
        proxy.InitShow(data, x, y, uiLayer, isResume, isReset);
        CheckModuleOutOfSize();
    }

    /// <summary>Ends the hidden module that was shown longest ago, when there are too many.</summary>
    private static void CheckModuleOutOfSize()
    {
        var modules = Now.Modules;
        if (modules.Count <= MaxModuleCount) return;
        if (modules.SkipLast(1).FirstOrDefault(module => !module.isEternal && !module.isView && !module.activeInHierarchy) is not { } oldest) return;
        End(oldest);
    }

    private static void End(UIPanelProxy module)
    {
        Now.Modules.Remove(module);
        Now.SoloModules.Remove(module);
        module.Dispose();
    }
}
