namespace Osmer.Viewer.Models;

/// <summary>Stands on the root of a loaded set and lists its parts, names and records side by side.</summary>
public sealed class BlueformData : Component
{
    public string[] name { get; set; } = [];

    public Model[] models { get; set; } = [];

    public List<MatRelationModels> matRelationModels { get; } = [];

    /// <summary>The objects that use one material.</summary>
    public sealed record MatRelationModels(string matName, List<Entity> models);
}
