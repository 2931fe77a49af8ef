/*
 * Builds small binary glTF files in memory, with a JSON chunk for the nodes and a data chunk
 * holding three corners. Glb makes its parts roots side by side, while Tree nests them by path.
 * Both pass the node text and the root numbers to File, which adds the shared mesh and the
 * headers. Nodes refer to each other by position, so the order in which they are written must
 * match the numbers given as roots and children.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Osmer.Viewer.Tests.Loader;

/// <summary>Makes model files in which every part is the same triangle.</summary>
public static class SampleModel
{
    private static readonly Vector3[] Corners = [new(0, 0, 0), new(1, 0, 0), new(0, 1, 0)];

    public static byte[] Glb(params string[] parts)
    {
        var nodes = string.Join(',', parts.Select((name, i) => $$"""{"name":"{{name}}","mesh":0,"translation":[0,{{i}},0]}"""));
        return File(nodes, Enumerable.Range(0, parts.Length));
    }

    /// <summary>Takes paths such as "Points/LU1/Qiu_LU1:acuqiu"; each ends in a part, perhaps with its tag.</summary>
    public static byte[] Tree(params string[] paths)
    {
        // Each step of a path becomes a node once: "A/B:t" and "A/C" give "A", "A/B:t", "A/C",
        // numbered 0, 1, 2. Below returns these same numbers.
        List<string> all = [.. paths.Select(path => path.Split('/')).SelectMany(steps => steps.Select((_, i) => string.Join('/', steps[..(i + 1)]))).Distinct()];
        var nodes = all.Select((path, i) => (paths.Contains(path), path.Split('/')[^1].Split(':')) switch
        {
            (true, var own) => $$$"""{"name":"{{{own[0]}}}","mesh":0,"translation":[0,{{{i}}},0],"extras":{"collider":true,"tag":"{{{own.ElementAtOrDefault(1)}}}"}}""",
            (false, var own) => $$"""{"name":"{{own[0]}}","children":[{{string.Join(',', Below(path))}}]}""",
        });
        return File(string.Join(',', nodes), Below(""));

        // A path without a slash has nothing before its last step, so asking for "" yields the
        // roots.
        IEnumerable<int> Below(string parent) => Enumerable.Range(0, all.Count).Where(i => string.Join('/', all[i].Split('/')[..^1]) == parent);
    }

    private static byte[] File(string nodes, IEnumerable<int> roots)
    {
        var text = $$$"""
            {"asset":{"version":"2.0"},"scene":0,"scenes":[{"nodes":[{{{string.Join(',', roots)}}}]}],"nodes":[{{{nodes}}}],
             "meshes":[{"primitives":[{"attributes":{"POSITION":0}}]}],"accessors":[{"bufferView":0,"componentType":5126,"count":3,"type":"VEC3"}],
             "bufferViews":[{"buffer":0,"byteLength":36}],"buffers":[{"byteLength":36}]}
            """;
        var json = Encoding.UTF8.GetBytes(text);
        // Chunks are padded to a multiple of four, so 33 bytes become 36. Resize fills with zeros,
        // which JSON does not allow, hence the spaces.
        Array.Resize(ref json, (json.Length + 3) / 4 * 4);
        json.AsSpan().Replace((byte)0, (byte)' ');
        var data = MemoryMarshal.AsBytes(Corners.AsSpan()).ToArray();
        // 28 is the file header of 12 bytes plus two chunk headers of 8.
        return [.. Word(0x46546C67), .. Word(2), .. Word(28 + json.Length + data.Length),
            .. Word(json.Length), .. Word(0x4E4F534A), .. json, .. Word(data.Length), .. Word(0x004E4942), .. data];

        static byte[] Word(int value) => BitConverter.GetBytes(value);
    }
}
