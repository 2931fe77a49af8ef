/*
 * Builds a binary glTF file from a skeleton and its rigged parts. The constructor numbers the
 * bones and the tissues; Write then lists bones and parts as nodes, puts the vertex data into the
 * draft and describes meshes, materials and one skin for all bending parts. A caller may add more,
 * such as tracks, before the draft is written. The file refers to things by index, so the orders
 * of bones, parts and tissues must stay the same throughout.
 */
using System.Numerics;
using System.Text.Json.Nodes;
using Osmer.Content.Body;
using static Osmer.Content.Motion.GlbDraft;

namespace Osmer.Content.Motion;

/// <summary>Writes a rig: hard parts hang on the nodes of their joints, soft ones follow up to four nodes at each vertex.</summary>
public sealed class RigFile
{
    /// <summary>The name of its part set.</summary>
    public const string Set = "RIG";

    /// <summary>Stands before the names of muscles, for the still ones have the plain names.</summary>
    public const string MusclePrefix = "jirou_rig_";

    private readonly GlbDraft draft = new();
    private readonly Skeleton skeleton;
    private readonly IReadOnlyList<RiggedPart> parts;
    private readonly RigNodes bones;
    /// <summary>
    /// A tissue's place in this list is the number of its material, which Surface looks up.
    /// </summary>
    private readonly List<string> tissues;

    public RigFile(Skeleton skeleton, IReadOnlyList<RiggedPart> parts)
    {
        (this.skeleton, this.parts, bones) = (skeleton, parts, new RigNodes(skeleton, parts));
        tissues = [.. parts.Select(part => part.Built.Tissue).Distinct()];
    }

    /// <summary>The pose in which the bending parts are described, when that isn't the rest.</summary>
    public Pose? Bound { get; init; }

    /// <param name="path">The file.</param>
    /// <param name="complete">Adds to the file before it is written.</param>
    public void Write(string path, Action<GlbDraft, JsonObject>? complete = null)
    {
        var rest = bones.Stand(new Pose(skeleton));
        // The bones come first, so their node numbers equal their bone numbers, as the skin and
        // the carriers expect. With 40 bones, part 2 is node 42.
        JsonObject[] nodes = [.. rest.Select((_, i) => BoneNode(rest, i)), .. parts.Select(PartNode)];
        // A part hangs below its carrier as a bone hangs below its parent. Whatever has -1 for its
        // parent, bending parts included, becomes a root of the scene.
        var children = bones.Parents.Concat(parts.Select(part => part.Carrier)).Index().ToLookup(node => node.Item, node => node.Index);
        foreach (var below in children.Where(below => below.Key >= 0)) nodes[below.Key]["children"] = List(below);
        // The inverse matrices must belong to the pose in which the vertices are given, or the
        // parts would be bent twice; the nodes themselves still stand at rest.
        var binds = draft.Put(
            Array.ConvertAll(Bound is null ? rest : bones.Stand(Bound), matrix => Matrix4x4.Invert(matrix, out var inverse) ? inverse : Matrix4x4.Identity),
            "MAT4", Float, rest.Length);
        var description = new JsonObject
        {
            ["nodes"] = List(nodes),
            ["meshes"] = List(parts.Select(Surface)),
            ["materials"] = List(tissues.Select(tissue => GlbWriter.Material(Finish.Of(tissue)))),
            ["skins"] = new JsonArray(new JsonObject { ["joints"] = List(Enumerable.Range(0, rest.Length)), ["inverseBindMatrices"] = binds }),
        };
        // The nodes are described by now, so that tracks can refer to them; what is added after
        // the next line would not reach the file.
        complete?.Invoke(draft, description);
        draft.Write(path, description, children[-1]);
    }

    private static JsonObject PartNode(RiggedPart part, int index)
    {
        var node = new JsonObject { ["name"] = (part.Built.Set == MovingBody.MuscleSet ? MusclePrefix : "") + part.Built.Name, ["mesh"] = index };
        if (part.Follows.Length > 0) node["skin"] = 0;
        return node;
    }

    /// <summary>
    /// The file takes exactly four values for each vertex, so a vertex with three pulls gets one
    /// zero bone with a zero share. More than four pulls make Repeat throw.
    /// </summary>
    private static T[] Four<T>(RiggedPart part, Func<(int Bone, float Share), T> value) where T : struct =>
        [.. part.Follows.SelectMany(follows => follows.Select(value).Concat(Enumerable.Repeat(default(T), RiggedPart.MostBones - follows.Length)))];

    /// <summary>
    /// The file wants each bone relative to its parent; Local throws if a matrix can't be taken
    /// apart into scale, turn and place.
    /// </summary>
    private JsonObject BoneNode(Matrix4x4[] rest, int bone)
    {
        var (scale, turn, place) = bones.Local(rest, bone);
        return new JsonObject
        {
            ["name"] = bones.Names[bone],
            ["translation"] = List(place),
            ["rotation"] = new JsonArray(turn.X, turn.Y, turn.Z, turn.W),
            ["scale"] = List(scale),
        };
    }

    private JsonObject Surface(RiggedPart part)
    {
        var mesh = part.Built.Mesh;
        // What hangs on a node is given from there.
        var middle = part.Carrier < 0 ? Vector3.Zero : RigNodes.Metres(skeleton.Joints[part.Carrier].Centre);
        // The node of the carrier already stands at its joint's centre: a vertex at height 900 on
        // a joint at 850 is written as 0.05 metres. Normals need no change, for joints are not
        // turned at rest.
        var places = Array.ConvertAll(mesh.Positions, place => RigNodes.Metres(place) - middle);
        // Readers of the format need the smallest and largest position. Aggregate throws on a mesh
        // without vertices.
        var attributes = new JsonObject
        {
            ["POSITION"] = draft.Put(places, "VEC3", Float, places.Length, (List(places.Aggregate(Vector3.Min)), List(places.Aggregate(Vector3.Max)))),
            ["NORMAL"] = draft.Put(mesh.Normals, "VEC3", Float, places.Length),
            ["TEXCOORD_0"] = draft.Put(mesh.Textures, "VEC2", Float, places.Length),
            ["COLOR_0"] = draft.Put([.. mesh.Colours.Zip(mesh.Openness, GlbWriter.Colour)], "VEC4", GlbDraft.Byte, places.Length),
        };
        if (part.Follows.Length > 0)
        {
            // A part counts its own slices from 0 and the joints behind them, while the file has
            // all joints first; this list leads from the one count to the other.
            var followed = bones.Of(part);
            attributes["JOINTS_0"] = draft.Put(Four(part, one => (ushort)followed[one.Bone]), "VEC4", Short, places.Length);
            attributes["WEIGHTS_0"] = draft.Put(Four(part, one => one.Share), "VEC4", Float, places.Length);
        }

        var piece = new JsonObject
        {
            ["attributes"] = attributes,
            ["indices"] = draft.Put(mesh.Triangles, "SCALAR", Integer, mesh.Triangles.Length),
            ["material"] = tissues.IndexOf(part.Built.Tissue),
        };
        return new JsonObject { ["name"] = part.Built.Name, ["primitives"] = new JsonArray(piece) };
    }
}
