using Osmer.Ui;

namespace Osmer.Viewer.Ui.Stack;

/// <summary>Makes the panels of the stack and keeps one of each type.</summary>
internal sealed class StackPanelLoader
{
    private readonly Dictionary<string, BasePanel> panelDict = [];
    private readonly Dictionary<string, List<Action<BasePanel>>> waiting = [];

    /// <summary>Calls back at once with a panel that is there, else in a later frame; all who ask meanwhile get the same one.</summary>
    public void Get(string panelType, Entity? parent, Action<BasePanel> callback)
    {
        EngineLog.Write("load asset : " + panelType);
        if (panelDict.TryGetValue(panelType, out var known) && !known.IsGone())
        {
            callback(known);
        }
        else if (waiting.TryGetValue(panelType, out var others))
        {
            others.Add(callback);
        }
        else
        {
            Tick.StartTasklingInvoke(Load(panelType, parent, waiting[panelType] = [callback]));
        }
    }

    public void Forget(string panelType) => panelDict.Remove(panelType);

    /// <summary>Gives up what is on its way, and ends every panel but one.</summary>
    public void Clear(BasePanel? kept)
    {
        waiting.Clear();
        var loaded = panelDict.Values.ToList();
        panelDict.Clear();
        foreach (var panel in loaded.Where(panel => panel != kept && !panel.IsGone())) panel.DisposeImmediately();
    }

    private IEnumerator<Step?> Load(string panelType, Entity? parent, List<Action<BasePanel>> callbacks)
    {
        yield return null;
        if (waiting.GetValueOrDefault(panelType) != callbacks) yield break;
        waiting.Remove(panelType);
        BasePanel? made = null;
        Guard.Run(() => made = Make(panelType, parent), $"loading the panel '{panelType}'");
        if (made is not { } panel) yield break;
        panelDict[panelType] = panel;
        foreach (var callback in callbacks) Guard.Run(() => callback(panel), $"opening the panel '{panelType}'");
    }

    private static BasePanel Make(string panelType, Entity? parent)
    {
        var add = PanelClasses.Current.Stacked(panelType);
        var entity = Ui.UIManager.Ui.Panels.Create(panelType, parent);
        entity.AddComponent<PanelGroup>();
        var panel = add(entity);
        panel.panelType = panelType;
        panel.DisableCanvas();
        return panel;
    }
}
