namespace Osmer.Viewer.Loader;

/// <summary>Counts how many checks in a row found an asset not in use.</summary>
public sealed class BlueformUnload
{
    private readonly Dictionary<string, int> times = [];

    public int addBlueform(string name) => times[name] = times.GetValueOrDefault(name) + 1;

    public void clearBlueform(string name) => times.Remove(name);

    public void clear() => times.Clear();
}
