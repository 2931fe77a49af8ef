/*
 * Turns the first skin of a glTF file into bones and its animations into tracks, mirrored in x as
 * GlbReader mirrors meshes and nodes. The constructor numbers bones by their place in the skin's
 * joint list, and BoneOf, the parents and ReadSkin go by that number. Without a skin there are no
 * bones and ReadSkin gives null, while ReadTracks still works. GlbReader calls ReadSkin from
 * several threads, so it must change no field.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Osmer.Engine;

/// <summary>Reads what moves in a glTF file: the bones of its first skin, and its animations.</summary>
internal sealed class GlbMotion
{
    /// <summary>Files turn x to the body's left, our world to its right.</summary>
    private static readonly Matrix4x4 Mirror = Matrix4x4.CreateScale(-1, 1, 1);

    private readonly GlbFile file;
    private readonly Dictionary<int, int> boneOfNode = [];
    /// <summary>
    /// By accessor number, so that channels with the same moments share one array. ReadTracks fills
    /// it, after the parallel calls of ReadSkin.
    /// </summary>
    private readonly Dictionary<int, float[]> times = [];

    public GlbMotion(GlbFile file)
    {
        this.file = file;
        if (file.All("skins") is not [var skin, ..]) return;
        int[] nodes = [.. skin.GetProperty("joints").EnumerateArray().Select(node => node.GetInt32())];
        // FindParents asks BoneOf, so this has to be filled first.
        for (var i = 0; i < nodes.Length; i++) boneOfNode[nodes[i]] = i;
        var parents = FindParents(nodes);
        // The file's column-by-column numbers lie in memory just like the rows of Matrix4x4, so a
        // cast does without transposing.
        var binds = GlbFile.FindInt(skin, "inverseBindMatrices") is { } accessor
            ? MemoryMarshal.Cast<float, Matrix4x4>(file.Floats(accessor, 16)).ToArray()
            : [.. nodes.Select(_ => Matrix4x4.Identity)];
        // A bind matrix takes mirrored points to mirrored points, so it is mirrored on both sides:
        // a shift of (2, 3, 4) becomes (-2, 3, 4).
        Bones = [.. nodes.Select(node => file.Item("nodes", node)).Select((node, i) =>
            new Bone(GlbFile.FindText(node, "name"), parents[i], GlbReader.ReadPose(node), Mirror * binds[i] * Mirror))];
    }

    public Bone[] Bones { get; } = [];

    /// <summary>The number of the bone that a node is; -1 for other nodes.</summary>
    public int BoneOf(int node) => boneOfNode.GetValueOrDefault(node, -1);

    /// <summary>What the vertices of a mesh follow; nothing when they tell no bones.</summary>
    public Skin? ReadSkin(JsonElement element, Mesh mesh)
    {
        JsonElement[] pieces = [.. element.GetProperty("primitives").EnumerateArray().Select(piece => piece.GetProperty("attributes"))];
        if (Bones.Length == 0 || pieces.Any(piece => GlbFile.Find(piece, "JOINTS_0") is null)) return null;
        // JOINTS_0 holds places in the joint list, which are bone numbers already. The pieces keep
        // the order in which GlbReader joins their vertices.
        int[] bones = [.. pieces.SelectMany(piece => file.Indices(piece.GetProperty("JOINTS_0").GetInt32(), Skin.Width))];
        if (Array.Exists(bones, bone => bone >= Bones.Length)) throw new InvalidDataException($"Mesh '{mesh.Name}' follows a bone that the skin doesn't have.");
        return new Skin(mesh, bones, [.. pieces.SelectMany(piece => file.Floats(piece.GetProperty("WEIGHTS_0").GetInt32(), Skin.Width))]);
    }

    public Track[] ReadTracks() => Array.ConvertAll(file.All("animations"), animation =>
    {
        JsonElement[] samplers = [.. animation.GetProperty("samplers").EnumerateArray()];
        var channels = animation.GetProperty("channels").EnumerateArray()
            .Select(channel => ReadChannel(channel.GetProperty("target"), samplers[channel.GetProperty("sampler").GetInt32()]));
        // ReadChannel gives null for a path that it doesn't handle, and OfType drops it.
        return new Track(GlbFile.FindText(animation, "name"), [.. channels.OfType<Channel>()]) { Extras = GlbFile.Find(animation, "extras")?.GetRawText() ?? "" };
    });

    private int[] FindParents(int[] nodes)
    {
        var parents = Array.ConvertAll(nodes, _ => -1);
        for (var i = 0; i < nodes.Length; i++)
        {
            if (GlbFile.Find(file.Item("nodes", nodes[i]), "children") is not { } children) continue;
            foreach (var child in children.EnumerateArray().Select(node => BoneOf(node.GetInt32())).Where(bone => bone >= 0))
            {
                // Climbs from the new parent to its root before the link is made, so the links
                // stay free of rings and the climb ends. If bone 0 already carries 1 and 1 lists
                // 0, the climb over 1 and 0 meets the child.
                for (var above = i; above >= 0; above = parents[above])
                    if (above == child) throw new InvalidDataException("The bones hang below each other in a ring.");
                parents[child] = i;
            }
        }

        return parents;
    }

    private Channel? ReadChannel(JsonElement target, JsonElement sampler)
    {
        var path = GlbFile.FindText(target, "path");
        if (path is not ("translation" or "rotation" or "scale")) return null;
        var (input, output) = (sampler.GetProperty("input").GetInt32(), sampler.GetProperty("output").GetInt32());
        if (!times.TryGetValue(input, out var moments)) times[input] = moments = file.Floats(input, 1);
        // Has to mirror just as GlbReader.ReadPose does, or moving bones would leave their resting
        // poses.
        var (kind, values) = path switch
        {
            "rotation" => (ChannelKind.Rotation, file.Floats(output, 4).Chunk(4).Select(turn => new Vector4(turn[0], -turn[1], -turn[2], turn[3])).ToArray()),
            "scale" => (ChannelKind.Scale, Array.ConvertAll(file.Vectors3(output), size => new Vector4(size, 0))),
            _ => (ChannelKind.Position, Array.ConvertAll(file.Vectors3(output), place => new Vector4(-place.X, place.Y, place.Z, 0))),
        };
        // Cubic splines store three values for each moment, so 10 moments with 30 values end here.
        if (moments.Length == 0 || moments.Length != values.Length) throw new InvalidDataException("Only animations with one value for each moment are read.");
        return new Channel(GlbFile.FindText(file.Item("nodes", target.GetProperty("node").GetInt32()), "name"), kind, moments, values);
    }
}
