using System.Numerics;
using System.Text.Json.Nodes;
using static Osmer.Content.Motion.GlbDraft;

namespace Osmer.Content.Motion;

/// <summary>Writes a clip as tracks, which find the bones of a rig by their names.</summary>
public sealed class ClipFile
{
    public const string TrackName = "body";

    private readonly GlbDraft draft;
    private readonly JsonArray nodes, tracks = [];
    private readonly Dictionary<string, int> targets;
    private readonly float[] times;
    private readonly Pose[] poses;
    private readonly int input;
    private JsonArray samplers = [], channels = [];

    /// <summary>Puts its tracks into a file that is being put together, and which may have nodes already.</summary>
    public ClipFile(Clip clip, GlbDraft draft, JsonObject description)
    {
        (this.draft, nodes) = (draft, (description["nodes"] ??= new JsonArray()).AsArray());
        description["animations"] = tracks;
        targets = nodes.Index().ToDictionary(node => (string)node.Item!["name"]!, node => node.Index);
        times = Clip.KeysBetween(0, clip.Length);
        poses = Array.ConvertAll(times, clip.At);
        input = draft.Put(times, "SCALAR", Float, times.Length, (new JsonArray(0f), new JsonArray(times[^1])));
    }

    /// <summary>Writes how the joints and the given parts move.</summary>
    public static void Write(string path, Clip clip, Skeleton skeleton, IEnumerable<RiggedPart> parts, string track = TrackName)
    {
        var (draft, description) = (new GlbDraft(), new JsonObject());
        new ClipFile(clip, draft, description).AddTrack(track, skeleton, parts);
        draft.Write(path, description, []);
    }

    /// <summary>Gives back the track, to which more may be added.</summary>
    public JsonObject AddTrack(string track, Skeleton skeleton, IEnumerable<RiggedPart> parts)
    {
        (samplers, channels) = ([], []);
        var bones = new RigNodes(skeleton, parts);
        Matrix4x4[][] stands = [bones.Stand(new Pose(skeleton)), .. SideBySide.Select(poses, bones.Stand)];
        foreach (var (bone, name) in bones.Names.Index())
        {
            var keys = Array.ConvertAll(stands, stand => bones.Local(stand, bone));
            Add(name, "translation", "VEC3", Array.ConvertAll(keys, key => key.Place), (a, b) => Vector3.Distance(a, b) < 5e-5f);
            Add(name, "rotation", "VEC4", Array.ConvertAll(keys, key => key.Turn), (a, b) => MathF.Abs(Quaternion.Dot(a, b)) > 1 - 1e-6f);
            Add(name, "scale", "VEC3", Array.ConvertAll(keys, key => key.Scale), (a, b) => Vector3.Distance(a, b) < 2e-3f);
        }

        var added = new JsonObject { ["name"] = track, ["samplers"] = samplers, ["channels"] = channels };
        tracks.Add(added);
        return added;
    }

    /// <summary>The first of the keys is the rest; what stays as it is there needs no channel.</summary>
    private void Add<T>(string bone, string path, string type, T[] keys, Func<T, T, bool> same) where T : unmanaged
    {
        if (keys.All(key => same(key, keys[0]))) return;
        if (targets.TryAdd(bone, nodes.Count)) nodes.Add(new JsonObject { ["name"] = bone });
        channels.Add(new JsonObject { ["sampler"] = samplers.Count, ["target"] = new JsonObject { ["node"] = targets[bone], ["path"] = path } });
        samplers.Add(new JsonObject { ["input"] = input, ["output"] = draft.Put(keys[1..], type, Float, times.Length) });
    }
}
