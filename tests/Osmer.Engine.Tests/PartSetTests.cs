/*
 * Checks the loading of part sets from GLB files: what arrives in the world, how broken files are
 * reported, how long a store keeps a set, how sets are read ahead at the next start, and how a set
 * is fitted to another person's measures. Glb builds the files in memory from a JSON description
 * and a list of points, and Load passes such a file through PartSet by way of a temporary path. A
 * set's x axis is mirrored against the file, which is why expected places have a negative x.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Osmer.Engine.Tests;

public class PartSetTests
{
    /// <summary>
    /// Both nodes use the same mesh of one triangle; its 36 bytes are three points of three floats
    /// with four bytes each. The box is a child of the hand and isn't to be drawn.
    /// </summary>
    private const string TwoParts = """
        {"asset":{"version":"2.0"},"scene":0,"scenes":[{"nodes":[0]}],
         "nodes":[{"name":"hand","translation":[1,2,3],"mesh":0,"extras":{"tag":"kaya"},"children":[1]},
                  {"name":"box","translation":[0,1,0],"mesh":0,"extras":{"drawing":false}}],
         "meshes":[{"primitives":[{"attributes":{"POSITION":0}}]}],
         "accessors":[{"bufferView":0,"componentType":5126,"count":3,"type":"VEC3"}],
         "bufferViews":[{"buffer":0,"byteLength":36}],"buffers":[{"byteLength":36}]}
        """;

    [Fact]
    public async Task Puts_parts_into_the_world_with_their_data_and_mirrored()
    {
        // A triangle in front of the body, seen from there.
        var world = new World();
        var set = await Load(TwoParts, [new(0, 0, 0), new(1, 0, 0), new(0, 1, 0)]);
        var first = set.Instantiate(world);
        var second = set.Instantiate(world);
        var hand = first.Find("hand")!;
        var box = hand.Find("box")!;

        Assert.Equal(new Vector3(-1, 2, 3), hand.Transform.Position);
        Assert.Equal("kaya", hand.Tag);
        // A part that isn't drawn can still be hit, so it keeps its collider.
        Assert.True(box.Get<MeshDrawing>() is null && box.Get<MeshCollider>() is not null);
        // Two instances share one mesh instead of holding copies.
        Assert.Same(hand.Get<MeshDrawing>()!.Mesh, second.Find("hand")!.Get<MeshDrawing>()!.Mesh);
        // The hand's triangle starts at (-1, 2) and reaches to x = -2 and y = 3, so the ray meets
        // it at 0.2 from either edge. The box stands 1 higher and is out of the way.
        Assert.True(world.Rays.Cast(new Ray(new Vector3(-1.2f, 2.2f, 9), -Vector3.UnitZ), out var hit));
        // The normal shows that the winding was reversed along with the mirroring.
        Assert.Equal(Vector3.UnitZ, hit.Normal);
    }

    /// <summary>
    /// The cases are a description without scenes, a node that is its own child, a mesh number
    /// without a mesh, and a child listed twice.
    /// </summary>
    [Theory]
    [InlineData("{}")]
    [InlineData("{\"scenes\":[{\"nodes\":[0]}],\"nodes\":[{\"children\":[0]}]}")]
    [InlineData("{\"scenes\":[{\"nodes\":[0]}],\"nodes\":[{\"mesh\":7}]}")]
    [InlineData("{\"scenes\":[{\"nodes\":[0]}],\"nodes\":[{\"children\":[1,1]},{}]}")]
    public async Task Tells_which_file_is_broken(string description)
    {
        var exception = await Assert.ThrowsAsync<InvalidDataException>(() => Load(description, []));
        Assert.Contains(".glb", exception.Message);
    }

    [Fact]
    public async Task Keeps_a_set_as_long_as_somebody_uses_it()
    {
        var path = Path.GetTempFileName() + ".glb";
        var store = new PartSetStore();
        var missing = store.Load(path + ".none");
        // A failure is thrown by the task and also stays on the request, whose Set is then null.
        await Assert.ThrowsAnyAsync<IOException>(() => missing.Task);
        Assert.True(missing is { IsDone: true, Set: null, Error: not null });

        await File.WriteAllBytesAsync(path, Glb(TwoParts, [new(0, 0, 0), new(1, 0, 0), new(0, 1, 0)]));
        var first = store.Load(path);
        var second = store.Load(path);
        var set = await first.Task;
        // From here on the set can come only from the store's memory, as the file is gone.
        File.Delete(path);
        first.Release();
        // A second release of the same request must not count, or the share of the second request
        // would be lost.
        first.Release();
        Assert.Same(set, second.Set);
        Assert.Same(set, await store.Load(path).Task);
        second.Release();
        // The third request, made two lines above, was never released and still holds the set. Set
        // is read without waiting, because a kept set is there at once.
        Assert.Same(set, store.Load(path).Set);
    }

    [Fact]
    public async Task Reads_what_the_last_start_asked_for_first_unless_it_has_changed()
    {
        var folder = Directory.CreateTempSubdirectory();
        string list = Path.Combine(folder.FullName, "first.txt"), same = Path.Combine(folder.FullName, "same.glb"), changed = Path.Combine(folder.FullName, "changed.glb");
        try
        {
            foreach (var path in new[] { same, changed }) await File.WriteAllBytesAsync(path, Glb(TwoParts, [new(0, 0, 0), new(1, 0, 0), new(0, 1, 0)]));
            // The first round stands for the last start: the loads are noted, and End lets the
            // list be written, which may take a moment.
            var early = new EarlySets(list);
            foreach (var path in new[] { same, changed }) await new PartSetStore(early).Load(path).Task;
            early.End();
            Waiting.Until(() => File.Exists(list));

            // Who asks before its turn has come reads it himself.
            Task<PartSet>? read = null;
            // Take gives null when the reading hasn't got as far as this file. Each try therefore
            // starts a new EarlySets and waits twice as long before asking: 20 ms, 40 ms, 80 ms
            // and so on up to the limit.
            for (var wait = TimeSpan.FromMilliseconds(20); read is null && wait < Waiting.Limit; wait *= 2)
            {
                early = new EarlySets(list);
                await Task.Delay(wait);
                read = early.Take(same);
            }

            Assert.Equal(2, (await read!).Parts.Count);
            await Task.Delay(20);
            // A later write time makes what was read ahead out of date, so the caller gets null
            // and has to read the file itself.
            File.SetLastWriteTimeUtc(changed, File.GetLastWriteTimeUtc(changed).AddSeconds(1));
            Assert.Null(early.Take(changed));
            // A set that was read ahead is handed out once; the loop above has already taken this
            // one.
            Assert.Null(early.Take(same));
        }
        finally
        {
            folder.Delete(true);
        }
    }

    [Fact]
    public async Task Gets_the_build_of_a_person_with_her_own_parts_in_his_places()
    {
        var folder = Directory.CreateTempSubdirectory();
        string hers = Path.Combine(folder.FullName, "woman"), file = Path.Combine(folder.FullName, "bones.glb");
        try
        {
            Directory.CreateDirectory(hers);
            await File.WriteAllTextAsync(Path.Combine(hers, Physique.MeasuresFile), ReshapingTests.Slimmer.ToString());
            await File.WriteAllBytesAsync(file, Glb(Beside("jaw", "[0,1,0]", "rib"), [new(0.1f, 0, 0), new(0.1f, 0.1f, 0), new(0, 0.1f, 0)]));
            // Her file has the same name as his. Its jaw replaces his by name, while a part that
            // he doesn't have is left out.
            await File.WriteAllBytesAsync(Path.Combine(hers, "bones.glb"), Glb(Beside("jaw", "[0,1.1,0]", "unknown"), [new(0.1f, 0, 0), new(0.1f, 0.1f, 0), new(0, 0.1f, 0)]));
            var store = new PartSetStore();
            var plain = await store.Load(file).Task;
            var fitted = await store.Load(file, new Physique(hers)).Task;

            Assert.Same(plain, await store.Load(file).Task);
            Assert.Equal(["jaw", "rib"], fitted.Parts.Select(part => part.Name));
            // Her jaw stands at 1.1 in her file, but the part keeps his place at 1; the difference
            // has to go into the mesh, as the check of the jaw shows.
            Assert.All(fitted.Parts, part => Assert.Equal(plain.Find(part.Name)!.Position, part.Position));
            Check("jaw", 1.1f);
            Check("rib", 1);

            // The small figure is the body in another size.
            var small = Path.Combine(folder.FullName, "small.glb");
            File.Copy(file, small);
            await File.WriteAllTextAsync(Path.Combine(hers, Physique.MeasuresFileOf("small")), ReshapingTests.Slimmer.In(0.1f, default).ToString());
            var figure = (await store.Load(small, new Physique(hers)).Task).Find("rib")!;
            // The rib's first point, (-0.1, 1, 0), is (-1, 10, 0) at full size. It is moved there
            // by the full measures and brought back to a tenth, which must equal what the scaled
            // measures did.
            Assert.True(Vector3.Distance(ReshapingTests.Slimmer.Moved(new Vector3(-1, 10, 0)) / 10, figure.Mesh!.Positions[0] + Vector3.UnitY) < 1e-4f);

            // Mesh points are relative to their part, and both parts stand at height 1, so UnitY
            // brings them back to the body's space.
            void Check(string part, float height) => Assert.True(Vector3.Distance(
                ReshapingTests.Slimmer.Moved(new Vector3(-0.1f, height, 0)), fitted.Find(part)!.Mesh!.Positions[0] + Vector3.UnitY) < 1e-4f, part);
        }
        finally
        {
            folder.Delete(true);
        }

        // The space between the closing braces after POSITION is needed: two in a row would be
        // taken for the end of an inserted value.
        static string Beside(string first, string place, string second) => $$"""
            {"scene":0,"scenes":[{"nodes":[0,1]}],
             "nodes":[{"name":"{{first}}","translation":{{place}},"mesh":0},{"name":"{{second}}","translation":[0,1,0],"mesh":0}],
             "meshes":[{"primitives":[{"attributes":{"POSITION":0} }]}],
             "accessors":[{"bufferView":0,"componentType":5126,"count":3,"type":"VEC3"}],
             "bufferViews":[{"buffer":0,"byteLength":36}],"buffers":[{"byteLength":36}]}
            """;
    }

    private static async Task<PartSet> Load(string description, Vector3[] positions)
    {
        var path = Path.GetTempFileName() + ".glb";
        try
        {
            await File.WriteAllBytesAsync(path, Glb(description, positions));
            // The await keeps the file in place until it has been read; handing back the bare task
            // would let the finally block delete it too early.
            return await PartSet.LoadAsync(path);
        }
        finally
        {
            File.Delete(path);
        }
    }

    private static byte[] Glb(string description, Vector3[] positions)
    {
        var text = Encoding.UTF8.GetBytes(description);
        var data = MemoryMarshal.AsBytes(positions.AsSpan());
        // The total length counts 12 bytes of file header and 8 bytes of header for each of the
        // two chunks, 28 together, besides the text and the points.
        return [.. Word(0x46546C67), .. Word(2), .. Word(28 + text.Length + data.Length),
            .. Word(text.Length), .. Word(0x4E4F534A), .. text, .. Word(data.Length), .. Word(0x004E4942), .. data];

        static byte[] Word(int value)
        {
            var bytes = new byte[4];
            BinaryPrimitives.WriteInt32LittleEndian(bytes, value);
            return bytes;
        }
    }
}
