using System.Diagnostics;
using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>The meshes on the graphics card, all in one buffer of vertices and one of indices, so that one call draws any choice of them.</summary>
/// <remarks>Each drawing has its own vertices, which carry the number of its record; indices are shared by all drawings of a mesh.</remarks>
internal sealed unsafe class MeshStore : IDisposable
{
    /// <summary>Indices come in twos, so that those of four bytes begin where they may.</summary>
    private const int IndexItem = 2 * sizeof(ushort);

    private readonly GL gl;
    private readonly DrawingTable table;
    private readonly GrowingBuffer vertices;
    private readonly GrowingBuffer indices;
    private readonly BentVertices bent;
    private readonly Dictionary<Mesh, SharedIndices> sharedIndices = [];
    private readonly Dictionary<int, Mesh> sent = [];
    private GpuVertex[] packed = new GpuVertex[4096];
    private uint layout;
    private int layoutVertices, layoutIndices;

    public MeshStore(GL gl, DrawingTable table)
    {
        this.gl = gl;
        this.table = table;
        vertices = new GrowingBuffer(gl, GpuVertex.Size);
        indices = new GrowingBuffer(gl, IndexItem);
        bent = new BentVertices(table, vertices);
        table.Released += Release;
    }

    /// <summary>Where covered pieces are left out, it is found out at once where they lie: the first picture takes long enough.</summary>
    public bool KnowsPatches { get; set; }

    /// <summary>Sends waiting meshes, at least one, until the time is up; tells whether any came.</summary>
    public bool Send(double milliseconds)
    {
        bent.Send();
        var waiting = table.Waiting;
        if (waiting.Count == 0) return false;
        var begun = Stopwatch.GetTimestamp();
        if (!Reserve(waiting, atOnce: milliseconds == double.PositiveInfinity)) return false;
        long bytes = 0;
        var next = 0;
        while (next < waiting.Count && (next == 0 || Stopwatch.GetElapsedTime(begun).TotalMilliseconds < milliseconds)) bytes += Send(waiting[next++]);
        waiting.RemoveRange(0, next);
        return bytes > 0;
    }

    /// <summary>Gives back the room that waits for further meshes.</summary>
    public void Shrink()
    {
        vertices.Shrink();
        indices.Shrink();
        // What the layout names stays in memory.
        Bind();
    }

    /// <summary>Binds the buffers for drawing.</summary>
    public void Bind()
    {
        if (layout == 0) layout = gl.GenVertexArray();
        gl.BindVertexArray(layout);
        if (layoutVertices == vertices.Version && layoutIndices == indices.Version) return;
        (layoutVertices, layoutIndices) = (vertices.Version, indices.Version);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices.Handle);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices.Handle);
        for (uint i = 0; i < 5; i++) gl.EnableVertexAttribArray(i);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, GpuVertex.Size, (void*)0);
        gl.VertexAttribPointer(1, 4, VertexAttribPointerType.Int2101010Rev, true, GpuVertex.Size, (void*)12);
        gl.VertexAttribPointer(2, 2, VertexAttribPointerType.HalfFloat, false, GpuVertex.Size, (void*)16);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, GpuVertex.Size, (void*)20);
        gl.VertexAttribIPointer(4, 1, VertexAttribIType.UnsignedInt, GpuVertex.Size, (void*)24);
    }

    public void Dispose()
    {
        table.Released -= Release;
        vertices.Dispose();
        indices.Dispose();
        if (layout != 0) gl.DeleteVertexArray(layout);
    }

    /// <summary>Growing copies everything: with much to come it is done once. False while there is no room yet.</summary>
    private bool Reserve(List<int> waiting, bool atOnce)
    {
        int vertexCount = 0, indexCount = 0;
        foreach (var slot in waiting)
        {
            if (table[slot]?.Mesh is not { } mesh) continue;
            vertexCount += mesh.Positions.Length;
            indexCount += ItemsOf(mesh.Indices);
        }

        return vertices.MakeRoom(vertexCount, atOnce) && indices.MakeRoom(indexCount, atOnce);
    }

    private long Send(int slot)
    {
        // A drawing may have gone or changed its mesh again while it waited.
        if (table[slot]?.Mesh is not { TriangleCount: > 0 } mesh || sent.ContainsKey(slot)) return 0;
        long bytes = mesh.Positions.Length * GpuVertex.Size;
        var firstVertex = vertices.Take(mesh.Positions.Length);
        var own = Pack(mesh, slot);
        if (table[slot] is SkinnedDrawing { Rig: not null } skinned) bent.Keep(skinned, own);
        vertices.Write<GpuVertex>(firstVertex, own);
        if (!sharedIndices.TryGetValue(mesh, out var shared))
        {
            shared = new SharedIndices(indices.Take(ItemsOf(mesh.Indices)));
            if (mesh.Indices.Few is { } few) indices.Write<ushort>(shared.First, few);
            else indices.Write<int>(shared.First, mesh.Indices.Many);
            sharedIndices[mesh] = shared;
            bytes += ItemsOf(mesh.Indices) * IndexItem;
        }

        shared.Users++;
        sent[slot] = mesh;
        ref var place = ref table.Places[slot];
        place.FirstVertex = firstVertex;
        place.FirstIndex = (nint)shared.First * IndexItem;
        place.HasManyVertices = mesh.Indices.Many is not null;
        place.IndexCount = mesh.Indices.Length;
        place.Seen = new bool[table[slot] is SkinnedDrawing ? 1 : Patch.CountOf(mesh.Indices)];
        place.Patches = KnowsPatches && place.Seen.Length > 1 ? mesh.Patches : null;
        return bytes;
    }

    private static int ItemsOf(IndexList list) => list.Few is null ? list.Length : (list.Length + 1) / 2;

    private Span<GpuVertex> Pack(Mesh mesh, int slot)
    {
        const float thickest = uint.MaxValue >> GpuVertex.RecordBits;
        var count = mesh.Positions.Length;
        if (packed.Length < count) packed = new GpuVertex[count];
        var normals = mesh.Normals.Packed;
        var coordinates = mesh.TextureCoordinates is { } known ? known.Packed : default;
        var radii = table[slot]!.Surface.Slender ? MeshShapes.CordRadii(mesh) : null;
        for (var i = 0; i < count; i++)
        {
            ref var vertex = ref packed[i];
            vertex.Position = mesh.Positions[i];
            vertex.Normal = normals[i];
            vertex.Coordinate = i < coordinates.Length ? coordinates[i] : default;
            vertex.Colour = mesh.Colours?[i] ?? uint.MaxValue;
            vertex.Part = (uint)slot;
            if (radii is not null) vertex.Part |= (uint)Math.Clamp(radii[i] / GpuVertex.RadiusStep, 1f, thickest) << GpuVertex.RecordBits;
        }

        return packed.AsSpan(0, count);
    }

    private void Release(int slot)
    {
        if (!sent.Remove(slot, out var mesh)) return;
        bent.Forget(slot);
        vertices.Give(table.Places[slot].FirstVertex, mesh.Positions.Length);
        var shared = sharedIndices[mesh];
        if (--shared.Users > 0) return;
        indices.Give(shared.First, ItemsOf(mesh.Indices));
        sharedIndices.Remove(mesh);
    }

    private sealed class SharedIndices(int first)
    {
        public int First { get; } = first;

        public int Users { get; set; }
    }
}
