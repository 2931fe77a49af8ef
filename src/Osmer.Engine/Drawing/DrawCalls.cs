using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Stretches of the index buffer in the order in which they are to be drawn; one call for each piece, and for each change of texture or kind of index.</summary>
internal sealed unsafe class DrawCalls
{
    private readonly List<Run> runs = [];
    private uint[] counts = new uint[256];
    private nint[] offsets = new nint[256];
    private int[] firstVertices = new int[256];
    private bool isNewPiece;

    /// <summary>How many stretches there are; a part may have several.</summary>
    public int Count { get; private set; }

    public int Parts { get; private set; }

    public int Triangles { get; private set; }

    public int RunCount => runs.Count;

    public void Clear()
    {
        Count = 0;
        Parts = 0;
        Triangles = 0;
        runs.Clear();
    }

    /// <summary>What comes next is drawn apart from what came before.</summary>
    public void BeginPiece() => isNewPiece = true;

    public void Add(in PartPlace place) => Add(place, place.Texture);

    public void Add(in PartPlace place, Texture? texture)
    {
        Add(place, texture, 0, place.IndexCount);
        Parts++;
    }

    /// <summary>Adds some pieces of a part that follow each other.</summary>
    public void Add(in PartPlace place, int first, int end)
    {
        var from = first * Patch.Corners;
        Add(place, place.Texture, from, (end == place.Seen!.Length ? place.IndexCount : end * Patch.Corners) - from);
    }

    private void Add(in PartPlace place, Texture? texture, int from, int length)
    {
        if (Count == counts.Length)
        {
            Array.Resize(ref counts, Count * 2);
            Array.Resize(ref offsets, Count * 2);
            Array.Resize(ref firstVertices, Count * 2);
        }

        if (isNewPiece || runs.Count == 0 || !ReferenceEquals(runs[^1].Texture, texture) || runs[^1].HasManyVertices != place.HasManyVertices)
            runs.Add(new Run(Count, texture, place.HasManyVertices));
        isNewPiece = false;
        counts[Count] = (uint)length;
        offsets[Count] = place.FirstIndex + from * (place.HasManyVertices ? sizeof(int) : sizeof(ushort));
        firstVertices[Count] = place.FirstVertex;
        Count++;
        Triangles += length / 3;
    }

    /// <summary>Draws the next piece, of one texture and of at most so many triangles beside its last part; <paramref name="prepare"/> gets the texture, or null.</summary>
    /// <param name="next">Where the piece begins, and then where the one after it does; from 0 to <see cref="Count"/>.</param>
    public void Submit(GL gl, Action<Texture?> prepare, int mostTriangles, ref int next)
    {
        var place = 0;
        while (place + 1 < runs.Count && runs[place + 1].Start <= next) place++;
        var (_, texture, hasManyVertices) = runs[place];
        var (start, end) = (next, place + 1 < runs.Count ? runs[place + 1].Start : Count);
        for (long triangles = 0; next < end && triangles < mostTriangles; next++) triangles += counts[next] / 3;
        prepare(texture);
        Draw(gl, hasManyVertices ? DrawElementsType.UnsignedInt : DrawElementsType.UnsignedShort, start, next);
    }

    private void Draw(GL gl, DrawElementsType kind, int start, int end)
    {
        fixed (uint* count = &counts[start])
        fixed (nint* offset = &offsets[start])
        fixed (int* firstVertex = &firstVertices[start])
            gl.MultiDrawElementsBaseVertex(PrimitiveType.Triangles, count, kind, (void**)offset, (uint)(end - start), firstVertex);
    }

    private readonly record struct Run(int Start, Texture? Texture, bool HasManyVertices);
}
