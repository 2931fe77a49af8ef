using System.Numerics;
using System.Text.Json.Nodes;
using Osmer.Content.Body;
using Osmer.Content.Motion;
using static Osmer.Content.Motion.GlbDraft;

namespace Osmer.Content.Ultrasound;

/// <summary>Writes the clip in which a probe glides to and fro over its tendon, tilts to both sides, and ends where the sonogram is taken.</summary>
internal static class ProbeClip
{
    /// <summary>The viewer skips the first 0.416 seconds of these clips, and plays the rest at half speed.</summary>
    public const float Begins = 0.5f, Ends = 3f;

    private const float GlideEnds = 2f, GlideMillimetres = 14, TiltDegrees = 16;

    public static void Write(string path, Position position, Shape skin, Posture posture)
    {
        var times = Clip.KeysBetween(0, Ends);
        var keys = Array.ConvertAll(times, time => Probe.InFile(posture.Moved(
            Probe.Stand(position, position.Stand(skin, GlideMillimetres * Swing(time, Begins, GlideEnds)), TiltDegrees * Swing(time, GlideEnds, Ends)))));
        var draft = new GlbDraft();
        var input = draft.Put(times, "SCALAR", Float, times.Length, (new JsonArray(0f), new JsonArray(times[^1])));
        int[] outputs =
        [
            draft.Put(Array.ConvertAll(keys, key => key.Place), "VEC3", Float, times.Length),
            draft.Put(Array.ConvertAll(keys, key => Quaternion.Dot(key.Turn, keys[0].Turn) < 0 ? -key.Turn : key.Turn), "VEC4", Float, times.Length),
        ];
        var track = new JsonObject
        {
            ["name"] = position.MovedSet,
            ["samplers"] = List(outputs.Select(output => new JsonObject { ["input"] = input, ["output"] = output })),
            ["channels"] = new JsonArray(Channel(0, "translation"), Channel(1, "rotation")),
        };
        draft.Write(path, new JsonObject { ["nodes"] = new JsonArray(new JsonObject { ["name"] = position.WorkingProbe }), ["animations"] = new JsonArray(track) }, []);
    }

    private static JsonObject Channel(int sampler, string path) => new() { ["sampler"] = sampler, ["target"] = new JsonObject { ["node"] = 0, ["path"] = path } };

    /// <summary>Once to 1, once to -1 and back to 0, starting and ending gently.</summary>
    private static float Swing(float time, float from, float to) => MathF.Sin(MathF.Tau * Easing.Soft((time - from) / (to - from)));
}
