namespace Osmer.Core.Data;

/// <summary>The modules that need more than the usual behaviour. Built in code; a new configuration package takes back what was added.</summary>
public sealed class ModuleDefined
{
    private const string module = "module";

    private readonly List<ModuleDefinition> list = [];

    public static ModuleDefined GetInstance()
    {
        var definitions = ViewerContext.Current.Shared<ModuleDefined>();
        if (DefinedManager.IsParsed(module)) return definitions;
        definitions.Initialize();
        DefinedManager.AddText(module);
        return definitions;
    }

    /// <summary>The first definition of a name counts.</summary>
    public ModuleDefinition? GetDefinition(string name) => list.Find(definition => definition.name == name);

    public void AddDefinition(string TypeName, bool isEternal, int SortLayer) =>
        AddDefinition(new ModuleDefinition(1, TypeName, SortLayer, false, isEternal, 0));

    public void AddDefinition(ModuleDefinition definition) => list.Add(definition);

    public void AddDefinition<T>(bool isEternal, int SortLayer) => AddDefinition(typeof(T).Name, isEternal, SortLayer);

    private void Initialize()
    {
        list.Clear();
        AddDefinition("JGCSPanelH", false, 2);
    }
}
