using System.Numerics;
using System.Text.Json.Nodes;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>Collects the nodes of a model file in which groups hold parts and many parts share one mesh.</summary>
internal sealed class SetWriter
{
    private const string Marker = "marker";

    private readonly List<BuiltPart> meshes = [];
    private readonly JsonArray nodes = [];
    private readonly List<int> roots = [];

    public int AddMesh(string name, Mesh mesh, string tissue = Marker)
    {
        meshes.Add(new BuiltPart(new PartNaming(name, "", null, "", 0, "", "", ""), tissue, mesh));
        return meshes.Count - 1;
    }

    /// <summary>A part with a mesh of its own; rays hit it only when it has a tag, or is a piece of the body.</summary>
    public int AddPart(string name, Mesh mesh, string tag = "", string tissue = Marker)
    {
        var index = AddMesh(name, mesh, tissue);
        return AddPart(name, index, meshes[index].Centre, Vector3.UnitZ, 1, tag);
    }

    /// <summary>A part with a shared mesh or none, whose z points along a direction.</summary>
    public int AddPart(string name, int? mesh, Vector3 centre, Vector3 direction, float scale, string tag = "")
    {
        var place = (centre - BuiltPart.Origin) / 1000;
        var turn = direction.Z < -0.9999f ? new Quaternion(0, 1, 0, 0) : Quaternion.Normalize(new Quaternion(Vector3.Cross(Vector3.UnitZ, direction), 1 + direction.Z));
        var node = new JsonObject
        {
            ["name"] = name,
            ["translation"] = new JsonArray(place.X, place.Y, place.Z),
            ["rotation"] = new JsonArray(turn.X, turn.Y, turn.Z, turn.W),
            ["scale"] = new JsonArray(scale, scale, scale),
            ["extras"] = new JsonObject { ["tag"] = tag, ["collider"] = tag.Length > 0 || (mesh is { } own && meshes[own].Tissue != Marker) },
        };
        if (mesh is { } index) node["mesh"] = index;
        return Add(node);
    }

    public int AddGroup(string name, IEnumerable<int> children, string tag = "") => Add(new JsonObject
    {
        ["name"] = name,
        ["children"] = new JsonArray([.. children.Select(child => JsonValue.Create(child))]),
        ["extras"] = new JsonObject { ["tag"] = tag },
    });

    public void AddRoot(string name, IEnumerable<int> children) => roots.Add(AddGroup(name, children));

    public void Write(string path) => GlbWriter.Write(path, meshes, nodes, roots);

    private int Add(JsonObject node)
    {
        nodes.Add(node);
        return nodes.Count - 1;
    }
}
