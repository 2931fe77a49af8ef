namespace Osmer.Viewer.Ui;

/// <summary>The classes that drive panels, by their names; each feature registers its own.</summary>
public sealed class PanelClasses
{
    private readonly Dictionary<string, Func<Entity, BasePanel>> classes = [];
    private readonly Dictionary<string, Func<Entity, Stack.BasePanel>> stacked = [];

    public static PanelClasses Current => ViewerContext.Current.Shared<PanelClasses>();

    public void Add<T>() where T : BasePanel, new() => classes[typeof(T).Name] = panel => panel.AddComponent<T>();

    /// <summary>Names the class that drives a panel type of the stack.</summary>
    public void AddStacked<T>(string panelType) where T : Stack.BasePanel, new() => stacked[panelType] = panel => panel.AddComponent<T>();

    internal Func<Entity, Stack.BasePanel> Stacked(string panelType) =>
        stacked.GetValueOrDefault(panelType) ?? throw new InvalidOperationException($"No class is registered for the panel type '{panelType}'.");

    /// <summary>Puts the class of a panel on its object; "TipDialogPanelH" and "TipDialogPanelV" may share one.</summary>
    internal BasePanel? AddTo(Entity panel, string name)
    {
        if (!classes.TryGetValue(name, out var add) && !classes.TryGetValue(name[..^1], out add)) return null;
        return add(panel);
    }
}
