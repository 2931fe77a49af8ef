using System.Numerics;

namespace Osmer.Engine;

/// <summary>Cuts meshes along planes. It only reads them, so many can be cut at the same time.</summary>
internal sealed class MeshCutter
{
    private readonly Mesh source;
    private readonly List<CutEdge>? border;
    private readonly float[] heights;
    private readonly int[] kept;
    private readonly List<Vector3> positions, normals;
    private readonly List<Vector2>? coordinates;
    private readonly List<uint>? colours;
    private readonly List<int> indices;

    private MeshCutter(Mesh source, float[] heights, List<CutEdge>? border)
    {
        this.source = source;
        this.heights = heights;
        this.border = border;
        var count = source.Positions.Length;
        kept = new int[count];
        Array.Fill(kept, -1);
        positions = new(count);
        normals = new(count);
        coordinates = source.TextureCoordinates is null ? null : new(count);
        colours = source.Colours is null ? null : new(count);
        indices = new(source.Indices.Length);
    }

    /// <summary>Keeps what lies above a plane: all of the mesh, a part of it, or nothing.</summary>
    /// <param name="mesh">What is cut.</param>
    /// <param name="plane">Where.</param>
    /// <param name="border">Gets the edges along the cut; seen from outside the solid, the cut lies to their left.</param>
    public static Mesh? Cut(Mesh mesh, Plane plane, List<CutEdge>? border = null)
    {
        var middle = (mesh.Bounds.Min + mesh.Bounds.Max) * 0.5f;
        var height = Plane.DotCoordinate(plane, middle);
        if (MathF.Abs(height) > Vector3.Dot(mesh.Bounds.Max - middle, Vector3.Abs(plane.Normal))) return height > 0f ? mesh : null;
        var cutter = new MeshCutter(mesh, Array.ConvertAll(mesh.Positions, position => Plane.DotCoordinate(plane, position)), border);
        cutter.CutTriangles();
        return cutter.indices.Count == 0 ? null : cutter.ToMesh();
    }

    private void CutTriangles()
    {
        for (var i = 0; i < source.Indices.Length; i += 3)
        {
            int a = source.Indices[i], b = source.Indices[i + 1], c = source.Indices[i + 2];
            // A corner on the plane counts as above it. So no plane runs along an edge, and every cut triangle has one corner alone.
            bool aStays = heights[a] >= 0f, bStays = heights[b] >= 0f, cStays = heights[c] >= 0f;
            if (aStays == bStays && bStays == cStays)
            {
                if (aStays) Add(Keep(a), Keep(b), Keep(c));
            }
            else if (bStays == cStays)
            {
                CutOff(a, b, c, aStays);
            }
            else if (aStays == cStays)
            {
                CutOff(b, c, a, bStays);
            }
            else
            {
                CutOff(c, a, b, cStays);
            }
        }
    }

    /// <summary>Divides a triangle whose first corner lies on the other side than the two others.</summary>
    private void CutOff(int alone, int next, int last, bool aloneStays)
    {
        int toNext = Divide(alone, next), toLast = Divide(alone, last);
        if (aloneStays)
        {
            Add(Keep(alone), toNext, toLast);
            AddEdge(toLast, toNext);
        }
        else
        {
            Add(toNext, Keep(next), Keep(last));
            Add(toNext, Keep(last), toLast);
            AddEdge(toNext, toLast);
        }
    }

    private void AddEdge(int from, int to) => border?.Add(new CutEdge(positions[from], positions[to], colours?[from] ?? 0, normals[from], normals[to]));

    private void Add(int a, int b, int c)
    {
        indices.Add(a);
        indices.Add(b);
        indices.Add(c);
    }

    private int Keep(int vertex)
    {
        if (kept[vertex] < 0)
        {
            kept[vertex] = positions.Count;
            positions.Add(source.Positions[vertex]);
            normals.Add(source.Normals[vertex]);
            coordinates?.Add(source.TextureCoordinates![vertex]);
            colours?.Add(source.Colours![vertex]);
        }

        return kept[vertex];
    }

    /// <summary>Makes the vertex where an edge goes through the plane.</summary>
    private int Divide(int a, int b)
    {
        // Both triangles at an edge must find the very same point, whichever way they run along it: only then does the border close.
        if (ComesAfter(source.Positions[a], source.Positions[b])) (a, b) = (b, a);
        var share = heights[a] / (heights[a] - heights[b]);
        positions.Add(Vector3.Lerp(source.Positions[a], source.Positions[b], share));
        normals.Add(Vector3.Normalize(Vector3.Lerp(source.Normals[a], source.Normals[b], share)));
        coordinates?.Add(Vector2.Lerp(source.TextureCoordinates![a], source.TextureCoordinates[b], share));
        colours?.Add(Mix(source.Colours![a], source.Colours[b], share));
        return positions.Count - 1;
    }

    private Mesh ToMesh() => new([.. positions], [.. indices], [.. normals], coordinates?.ToArray(), colours?.ToArray(), source.Name);

    private static bool ComesAfter(Vector3 a, Vector3 b) => a.X != b.X ? a.X > b.X : a.Y != b.Y ? a.Y > b.Y : a.Z > b.Z;

    internal static uint Mix(uint a, uint b, float share)
    {
        var mixed = 0u;
        for (var shift = 0; shift < 32; shift += 8)
            mixed |= (uint)MathF.Round(float.Lerp((a >> shift) & 255, (b >> shift) & 255, share)) << shift;
        return mixed;
    }
}
