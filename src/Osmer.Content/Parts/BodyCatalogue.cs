using System.Numerics;
using System.Text.Json;
using Osmer.Content.Body;
using Osmer.Engine;

namespace Osmer.Content.Parts;

/// <summary>The list of built parts and groups as a file, so that tables can be built without the meshes.</summary>
public sealed record BodyCatalogue(string Description, IReadOnlyList<PartEntry> Parts, IReadOnlyList<PartGroup> Groups)
{
    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true };

    /// <summary>Nothing when the file is missing or damaged.</summary>
    public static BodyCatalogue? Read(string path) => BuiltList.Read<BodyCatalogue>(path, Options);

    public void Write(string path) => SafeFile.Write(path, JsonSerializer.Serialize(this, Options));

    public static BodyCatalogue Of(string description, IReadOnlyList<BuiltPart> parts, IReadOnlyList<PartGroup> groups)
    {
        var layers = parts.GroupBy(part => part.Naming.System).ToDictionary(system => system.Key, system => system.Max(part => part.Naming.Layer));
        return new BodyCatalogue(description, [.. parts.Select(part => Entry(part, layers[part.Naming.System]))], groups);
    }

    /// <summary>The description counts layers from the skin inwards, the menus from the bones outwards.</summary>
    private static PartEntry Entry(BuiltPart part, int layers) => new()
    {
        Name = part.Name,
        Set = part.Set,
        Chinese = part.Naming.Chinese,
        English = part.Naming.English,
        Tissue = part.Tissue,
        IsAid = part.IsAid,
        Facing = part.Facing,
        Covers = part.Covers,
        System = part.IsAid ? "" : part.Naming.System,
        // The pieces of the orientation figure belong to no system; they stand for regions and lie in none.
        Region = part.Naming.System.Length > 0 ? part.Naming.Region : "",
        Layer = layers + 1 - part.Naming.Layer,
        Group = part.Group ?? "",
        Only = part.Naming.Only,
        Marks = part.Naming.Marks,
        Position = part.Position,
        Lowest = InSet(part.Mesh.Bounds.Min),
        Highest = InSet(part.Mesh.Bounds.Max),
        Described = part.Described,
    };

    private static Vector3 InSet(Vector3 point) => (point - BuiltPart.Origin) / 1000;
}
