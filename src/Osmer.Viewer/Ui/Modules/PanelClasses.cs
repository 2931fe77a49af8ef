namespace Osmer.Viewer.Ui;

/// <summary>The classes that drive panels, by their names; each feature registers its own.</summary>
public sealed class PanelClasses
{
    private readonly Dictionary<string, Func<Entity, BasePanel>> classes = [];

    public static PanelClasses Current => ViewerContext.Current.Shared<PanelClasses>();

    public void Add<T>() where T : BasePanel, new() => classes[typeof(T).Name] = panel => panel.AddComponent<T>();

    /// <summary>Puts the class of a panel on its object; "TipDialogPanelH" and "TipDialogPanelV" may share one.</summary>
    internal BasePanel? AddTo(Entity panel, string name)
    {
        if (!classes.TryGetValue(name, out var add) && !classes.TryGetValue(name[..^1], out add)) return null;
        return add(panel);
    }
}
