using Newtonsoft.Json.Linq;
using Osmer.Ui;

namespace Osmer.Viewer.Ui.Stack;

/// <summary>The base of the panels that lie on a stack: they hand data to each other, and one that is covered waits unseen.</summary>
public abstract class BasePanel : Component
{
    private PanelGroup? _gGroup;
    private Action? OnCloseCallBack;
    private Action? OnEnterAction;

    public static event Action OnSortComplete { add => Sorted.Handlers += value; remove => Sorted.Handlers -= value; }

    public Action? BackLastPageEvent { get; set; }

    /// <summary>The name under which the stack loaded the panel.</summary>
    public string panelType { get; set; } = "";

    private Dictionary<string, object?> transitionMap { get; } = [];

    private List<Dictionary<string, object?>> transitionMaps { get; set; } = [];

    private static SortListeners Sorted => ViewerContext.Current.Shared<SortListeners>();

    [Offered]
    public static void DipatchSortComplete() => Guard.Raise(Sorted.Handlers, nameof(OnSortComplete));

    public virtual void OnEnter()
    {
        var enter = OnEnterAction;
        OnEnterAction = null;
        enter?.Invoke();
        EnableCanvas();
    }

    public virtual void OnRefresh()
    {
    }

    public virtual void OnUpdateData()
    {
    }

    public virtual void OnPause() => DisableCanvas();

    public virtual void OnResume() => EnableCanvas();

    /// <summary>Whoever opened the panel may say what its end looks like; otherwise it is just not seen any more.</summary>
    public virtual void OnExit()
    {
        if (OnCloseCallBack is { } close) close();
        else DisableCanvas();
        ClearData();
    }

    public virtual void Dispose()
    {
        OnExit();
        Entity.Destroy();
    }

    /// <summary>Ends the panel without telling those who opened it.</summary>
    public virtual void DisposeImmediately()
    {
        DisableCanvas();
        ClearData();
        Entity.Destroy();
    }

    public void BackLastPage() => BackLastPageEvent?.Invoke();

    public void AddCallBackAction(Action? CallBack) => OnCloseCallBack = CallBack;

    public void AddEnterAction(Action? CallBack) => OnEnterAction = CallBack;

    public void AddData(bool isClearOldData, params (string Key, object? Value)[] pairs)
    {
        if (isClearOldData) transitionMap.Clear();
        foreach (var (key, value) in pairs) transitionMap[key] = value;
    }

    public void AddDatas(List<Dictionary<string, object?>> pairs) => transitionMaps = pairs;

    [Offered]
    public List<Dictionary<string, object?>> GetDatas() => transitionMaps;

    public void ClearData()
    {
        transitionMap.Clear();
        transitionMaps = [];
        OnCloseCallBack = null;
    }

    public object? GetState(string key) => transitionMap.GetValueOrDefault(key);

    [Offered]
    public void GetState(string key, Action<object?>? result) => result?.Invoke(GetState(key));

    public T? GetState<T>(string key) => (T?)GetState(key);

    public void SetState(string key, object? value) => transitionMap[key] = value;

    /// <summary>Stores every property of the object as a text.</summary>
    [Offered]
    public void SetState(JObject strJson)
    {
        foreach (var property in strJson.Properties()) SetState(property.Name, Json.TextOf(property.Value));
    }

    /// <summary>Stores the one pair that the text holds: {"Key": ..., "Value": ...}.</summary>
    [Offered]
    public void SetState(string strJson)
    {
        var pair = Json.ParseObject(strJson) ?? throw new FormatException($"'{strJson}' holds no pair.");
        SetState((string?)pair["Key"] ?? "", Json.TextOf(pair["Value"]));
    }

    public void EnableCanvas() => SwitchCanvas(true);

    public void DisableCanvas() => SwitchCanvas(false);

    private void SwitchCanvas(bool on)
    {
        if ((_gGroup ??= Entity.Get<PanelGroup>()) is not { } group) return;
        (group.Interactable, group.BlocksPointers, group.Alpha) = (on, on, on ? 1f : 0f);
    }

    private sealed class SortListeners
    {
        public Action? Handlers;
    }
}
