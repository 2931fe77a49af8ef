namespace Osmer.Viewer.Scene;

/// <summary>A view that was opened without building a scene: its number and its type.</summary>
public sealed class OsmerScene(string name, string type)
{
    public string Secen_Noun { get; } = name;

    public string SceneType { get; } = type;

    [Offered]
    public string GetSceneName() => Secen_Noun;
}
