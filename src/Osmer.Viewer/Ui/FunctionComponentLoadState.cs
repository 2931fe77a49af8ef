/*
 * Keeps two lists side by side: the flag at an index of LoadedList belongs to the component at
 * that index of ComponentList. Both grow only in AddComponent, and LoadedCount rises only when
 * LoadedComponent turns a flag to true, so repeated or unknown components don't distort it.
 */
namespace Osmer.Viewer.Ui;

/// <summary>The components of one function, and which of them have loaded.</summary>
public sealed class FunctionComponentLoadState
{
    public List<UniversalUIComponent> ComponentList { get; } = [];

    public List<bool> LoadedList { get; } = [];

    public int LoadedCount { get; private set; }

    public void AddComponent(UniversalUIComponent component)
    {
        if (ComponentList.Contains(component)) return;
        ComponentList.Add(component);
        LoadedList.Add(false);
    }

    public void LoadedComponent(UniversalUIComponent component)
    {
        var index = ComponentList.IndexOf(component);
        if (index < 0 || LoadedList[index]) return;
        LoadedList[index] = true;
        LoadedCount++;
    }

    /// <summary>
    /// True also while no component has been added, as 0 equals 0.
    /// </summary>
    public bool IsLoadedAll() => LoadedCount == LoadedList.Count;

    public bool isAllZuik() => ComponentList.TrueForAll(component => component.IsZUIK);
}
