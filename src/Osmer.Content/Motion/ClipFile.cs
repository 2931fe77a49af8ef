using System.Numerics;
using System.Text.Json.Nodes;
using static Osmer.Content.Motion.GlbDraft;

namespace Osmer.Content.Motion;

/// <summary>Writes a clip as a file of its own, with nothing but one track, which finds the bones of the rig by their names.</summary>
public sealed class ClipFile
{
    public const string TrackName = "body";

    private readonly GlbDraft draft = new();
    private readonly JsonArray samplers = [], channels = [];
    private readonly OrderedDictionary<string, int> targets = [];
    private readonly float[] times;
    private readonly int input;

    private ClipFile(Clip clip)
    {
        times = Clip.KeysBetween(0, clip.Length);
        input = draft.Put(times, "SCALAR", Float, times.Length, (new JsonArray(0f), new JsonArray(times[^1])));
    }

    /// <summary>Writes how the joints and the given parts move.</summary>
    public static void Write(string path, Clip clip, Skeleton skeleton, IEnumerable<RiggedPart> parts)
    {
        var (file, bones) = (new ClipFile(clip), new RigNodes(skeleton, parts));
        Matrix4x4[][] stands = [bones.Stand(new Pose(skeleton)), .. file.times.Select(clip.At).ToArray().AsParallel().AsOrdered().Select(bones.Stand)];
        foreach (var (bone, name) in bones.Names.Index())
        {
            var keys = Array.ConvertAll(stands, stand => bones.Local(stand, bone));
            file.Add(name, "translation", "VEC3", Array.ConvertAll(keys, key => key.Place), (a, b) => Vector3.Distance(a, b) < 5e-5f);
            file.Add(name, "rotation", "VEC4", Array.ConvertAll(keys, key => key.Turn), (a, b) => MathF.Abs(Quaternion.Dot(a, b)) > 1 - 1e-6f);
            file.Add(name, "scale", "VEC3", Array.ConvertAll(keys, key => key.Scale), (a, b) => Vector3.Distance(a, b) < 2e-3f);
        }

        file.draft.Write(path, new JsonObject
        {
            ["nodes"] = List(file.targets.Keys.Select(name => new JsonObject { ["name"] = name })),
            ["animations"] = new JsonArray(new JsonObject { ["name"] = TrackName, ["samplers"] = file.samplers, ["channels"] = file.channels }),
        }, []);
    }

    /// <summary>The first of the keys is the rest; what stays as it is there needs no channel.</summary>
    private void Add<T>(string bone, string path, string type, T[] keys, Func<T, T, bool> same) where T : unmanaged
    {
        if (keys.All(key => same(key, keys[0]))) return;
        targets.TryAdd(bone, targets.Count);
        channels.Add(new JsonObject { ["sampler"] = samplers.Count, ["target"] = new JsonObject { ["node"] = targets[bone], ["path"] = path } });
        samplers.Add(new JsonObject { ["input"] = input, ["output"] = draft.Put(keys[1..], type, Float, times.Length) });
    }
}
