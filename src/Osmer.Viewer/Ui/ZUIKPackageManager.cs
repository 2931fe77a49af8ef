using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>Keeps the packages of components in memory as long as a scene uses them.</summary>
public sealed class ZUIKPackageManager
{
    private readonly Dictionary<string, List<BaseOsmerScene>> LoadedPackage = [];

    public void AddScene(string name, BaseOsmerScene scene)
    {
        if (!LoadedPackage.TryGetValue(name, out var scenes))
        {
            UIManager.Ui.Packages.Add(name);
            LoadedPackage[name] = scenes = [];
        }
        if (!scenes.Contains(scene)) scenes.Add(scene);
    }

    /// <summary>True when this was the last scene that used the package.</summary>
    public bool RemoveScene(string name, BaseOsmerScene scene)
    {
        if (!LoadedPackage.TryGetValue(name, out var scenes)) return false;
        scenes.Remove(scene);
        if (scenes.Count > 0) return false;
        LoadedPackage.Remove(name);
        UIManager.Ui.Packages.Remove(name);
        return true;
    }
}
