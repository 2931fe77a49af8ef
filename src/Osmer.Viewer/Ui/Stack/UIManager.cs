using Osmer.Ui;

namespace Osmer.Viewer.Ui.Stack;

/// <summary>The stack of whole panels, above the scenes' pages and below the alerts: a new one sends the one below it to wait unseen.</summary>
public sealed class UIManager
{
    /// <summary>The order of the lowest panel: above every module.</summary>
    public const int LowestOrder = 1000;

    private readonly StackPanelLoader loader = new();
    private readonly Stack<BasePanel> panelStack = [];
    private readonly Dictionary<string, bool> IsPanelBeHidedDic = [];
    private Entity? CanvasTransform;
    private BasePanel? mainPanel;
    private bool isOverlay;

    public delegate void OnPanelExitDelegate(BasePanel panel);

    public static UIManager Instance => ViewerContext.Current.Shared<UIManager>();

    /// <summary>A panel that leaves by itself calls this.</summary>
    public OnPanelExitDelegate? OnPanelExit { get; private set; }

    /// <summary>The panel in front, if any.</summary>
    public BasePanel? Top => panelStack.TryPeek(out var top) ? top : null;

    [Offered]
    public void SetPanelExitAction(OnPanelExitDelegate onPanelExit) => OnPanelExit += onPanelExit;

    /// <summary>Opens a panel; it lies over the top without pausing it if the push before it did.</summary>
    public void PushPanel(string panelType, UIFrameworkCanvasParent parent_model, Action? EnterAction, Action? ExitAction, params (string Key, object? Value)[] pairs)
    {
        if (IsPanelBeHidedDic.ContainsKey(panelType))
        {
            SetPanelActive(panelType, true);
            return;
        }

        UseParent(parent_model);
        var liesOver = isOverlay;
        GetPanel(panelType, CanvasTransform, panel =>
        {
            if (!liesOver) Top?.OnPause();
            if (Top == panel)
            {
                panel.OnResume();
                return;
            }

            PutOnTop(panel);
            panel.AddData(false, pairs);
            panel.AddEnterAction(EnterAction);
            panel.AddCallBackAction(ExitAction);
            panel.OnEnter();
        });
    }

    public void PushPanel(string panelType, params (string Key, object? Value)[] pairs) => PushPanel(panelType, null, null, pairs);

    [Offered]
    public void PushEndPanel(string panelType, params (string Key, object? Value)[] pairs) => PushPanel(panelType, pairs);

    public void PushPanel(Type panelType, Action? EnterAction, Action? ExitAction, params (string Key, object? Value)[] pairs) =>
        PushPanel(panelType.Name, EnterAction, ExitAction, pairs);

    public void PushPanel(string panelType, Action? EnterAction, Action? ExitAction, params (string Key, object? Value)[] pairs)
    {
        isOverlay = false;
        PushPanel(panelType, UIFrameworkCanvasParent.Default, EnterAction, ExitAction, pairs);
    }

    /// <summary>Opens a panel over the top, which stays as it is.</summary>
    [Offered]
    public void PushOverridePanel(string panelType, params (string Key, object? Value)[] pairs)
    {
        isOverlay = true;
        PushPanel(panelType, UIFrameworkCanvasParent.Default, null, null, pairs);
    }

    public void PushPanel(string panelType, List<Dictionary<string, object?>> pairs)
    {
        UseParent(UIFrameworkCanvasParent.Default);
        GetPanel(panelType, CanvasTransform, panel =>
        {
            Top?.OnPause();
            PutOnTop(panel);
            panel.AddDatas(pairs);
            panel.OnEnter();
        });
    }

    /// <summary>Replaces the main panel, which lies below the stack and is no part of it.</summary>
    [Offered]
    public void PushBasePanel(string panelType) => GetPanel(panelType, CanvasTransform, panel =>
    {
        UseParent(UIFrameworkCanvasParent.Default);
        if (mainPanel != panel && !mainPanel.IsGone()) End(mainPanel!);
        Top?.OnPause();
        mainPanel = panel;
        SetOrder(panel, LowestOrder - 1);
        panel.OnEnter();
    });

    /// <summary>Shows or hides a panel where it lies; from now on a push only shows it again.</summary>
    public void SetPanelActive(string panelType, bool active)
    {
        IsPanelBeHidedDic[panelType] = active;
        GetPanel(panelType, CanvasTransform, panel => (active ? (Action)panel.OnResume : panel.OnPause)());
    }

    /// <summary>Calls back with the panel of a type: at once when it is loaded, never when it can't be.</summary>
    public void GetPanel(string panelType, Entity? Parent, Action<BasePanel> Callback) => loader.Get(panelType, Parent, Callback);

    /// <summary>Gives the top new data in place of its old.</summary>
    [Offered]
    public void RefreshPanel(string panelType, params (string Key, object? Value)[] pairs) => HandToTop(panelType, true, pairs)?.OnRefresh();

    [Offered]
    public void UpdatePanel(string panelType, params (string Key, object? Value)[] pairs) => HandToTop(panelType, false, pairs)?.OnUpdateData();

    /// <summary>Ends the top; the panel below it gets the pairs and comes back.</summary>
    public void PopPanel(params (string Key, object? Value)[] pairs)
    {
        if (removePanel() is not { } popped) return;
        Top?.AddData(false, pairs);
        Top?.OnResume();
        End(popped);
    }

    /// <summary>Ends a panel wherever in the stack it lies by now, if it still does.</summary>
    public void ClosePanel(BasePanel panel)
    {
        if (panel == Top)
        {
            PopPanel();
        }
        else if (panelStack.Contains(panel))
        {
            PutOnTop(panel);
            End(removePanel()!);
        }
    }

    /// <summary>Takes the top off the stack without telling it.</summary>
    public BasePanel? removePanel()
    {
        if (!panelStack.TryPop(out var top)) return null;
        // Or its next push would show it outside the stack, where nothing closes it.
        IsPanelBeHidedDic.Remove(top.panelType);
        return top;
    }

    /// <summary>The top leaves but stays loaded; the panel below it goes on waiting.</summary>
    [Offered]
    public void PopPanelThis() => removePanel()?.OnExit();

    /// <summary>Ends every panel but the main one, and runs none of their exit actions.</summary>
    public void DisableAllPanel()
    {
        IsPanelBeHidedDic.Clear();
        osmer_log.osmer_write_log("DisableAllPanel ");
        while (removePanel() is { } panel)
        {
            loader.Forget(panel.panelType);
            panel.DisposeImmediately();
        }
        loader.Clear(mainPanel);
    }

    [Offered]
    public void Reset() => DisableAllPanel();

    private static void SetOrder(BasePanel panel, int order) => panel.Entity.Get<PanelCanvas>()!.SortingOrder = order;

    private void UseParent(UIFrameworkCanvasParent parent) => CanvasTransform = parent switch
    {
        UIFrameworkCanvasParent.Default => ViewerContext.Current.World.Find("View/Canvas_PC"),
        UIFrameworkCanvasParent.AndroidParent => ViewerContext.Current.World.Find("View"),
        _ => CanvasTransform,
    };

    /// <summary>A panel lies on the stack once: the first pop would end it for both places.</summary>
    private void PutOnTop(BasePanel panel)
    {
        var order = panelStack.Reverse().Where(other => other != panel).Append(panel).ToList();
        panelStack.Clear();
        foreach (var next in order)
        {
            SetOrder(next, LowestOrder + panelStack.Count);
            panelStack.Push(next);
        }
    }

    private void End(BasePanel panel)
    {
        loader.Forget(panel.panelType);
        panel.Dispose();
    }

    private BasePanel? HandToTop(string panelType, bool clearsOld, (string Key, object? Value)[] pairs)
    {
        if (Top is not { } top) return null;
        if (top.panelType != panelType)
        {
            osmer_log.error_log("stack top is not this panelType !");
            return null;
        }

        top.AddData(clearsOld, pairs);
        return top;
    }
}
