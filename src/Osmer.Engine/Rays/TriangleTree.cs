using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Osmer.Engine;

/// <summary>Boxes within boxes over the triangles of a mesh, by which a ray finds the nearest one without asking them all.</summary>
/// <remarks>Thousands of meshes have one, so boxes are kept small: their sides are whole steps of a grid over the mesh, and rays are brought into that grid.</remarks>
internal sealed class TriangleTree
{
    private const int LeafSize = 16, BinCount = 12, Deepest = 64;

    /// <summary>Steps that the grid goes on around the mesh: boxes are larger than what they hold by at least one on each side, which makes up for rounding.</summary>
    private const float Border = 2f;

    private const float GridSize = ushort.MaxValue - 2 * Border;

    /// <summary>A mesh thinner than this is flat.</summary>
    private const float Thinnest = 1e-12f;

    /// <summary>Triangles reach so far over their edges, as a share of their size, or a ray that meets a seam would slip through between them by rounding.</summary>
    private const float Overlap = 1e-5f;

    private readonly Vector3[] positions;
    private readonly IndexList indices;

    /// <summary>The triangles of one leaf after those of another: twice the number of each, and one more for the last of a leaf.</summary>
    private readonly IndexList order;
    private readonly Node[] nodes;
    private readonly Vector3 start, steps;

    public TriangleTree(Mesh mesh)
    {
        positions = mesh.Positions;
        indices = mesh.Indices;
        start = mesh.Bounds.Min;
        var size = mesh.Bounds.Max - start;
        steps = new Vector3(Steps(size.X), Steps(size.Y), Steps(size.Z));
        using var builder = new Builder(positions, indices);
        nodes = mesh.TriangleCount == 0 ? [] : builder.Build(start, steps);
        order = builder.Order;

        static float Steps(float length) => length > Thinnest ? GridSize / length : 0f;
    }

    /// <summary>Finds the nearest triangle closer than <paramref name="distance"/>, which counts in lengths of the direction.</summary>
    public bool Cast(Vector3 origin, Vector3 direction, ref float distance, out int triangle, out Vector2 place)
    {
        triangle = -1;
        place = default;
        if (order.Length == 0) return false;
        var gridOrigin = (origin - start) * steps + new Vector3(Border);
        var inverse = Vector3.One / (direction * steps);
        Span<int> waiting = stackalloc int[Deepest];
        var count = 1;
        waiting[0] = 0;
        while (count > 0)
        {
            ref readonly var node = ref nodes[waiting[--count]];
            if (!Meets(node, gridOrigin, inverse, distance, out _)) continue;
            var left = node.Link;
            if (left < 0)
            {
                CastLeaf(~left, origin, direction, ref distance, ref triangle, ref place);
                continue;
            }

            var meetsLeft = Meets(nodes[left], gridOrigin, inverse, distance, out var toLeft);
            var meetsRight = Meets(nodes[left + 1], gridOrigin, inverse, distance, out var toRight);
            // The nearer child is looked at first: what it holds often rules out the other.
            if (meetsLeft && meetsRight)
            {
                waiting[count++] = toLeft < toRight ? left + 1 : left;
                waiting[count++] = toLeft < toRight ? left : left + 1;
            }
            else if (meetsLeft)
            {
                waiting[count++] = left;
            }
            else if (meetsRight)
            {
                waiting[count++] = left + 1;
            }
        }

        return triangle >= 0;
    }

    /// <summary>Tells whether and where a ray enters a box; <paramref name="inverse"/> is one over its direction.</summary>
    internal static bool Meets(Vector3 min, Vector3 max, Vector3 origin, Vector3 inverse, float farthest, out float entry)
    {
        var a = (min - origin) * inverse;
        var b = (max - origin) * inverse;
        var near = Vector3.Min(a, b);
        var far = Vector3.Max(a, b);
        entry = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0f));
        return entry <= MathF.Min(MathF.Min(far.X, far.Y), MathF.Min(far.Z, farthest));
    }

    private static bool Meets(in Node node, Vector3 origin, Vector3 inverse, float farthest, out float entry) =>
        Meets(node.Min, node.Max, origin, inverse, farthest, out entry);

    private void CastLeaf(int next, Vector3 origin, Vector3 direction, ref float distance, ref int triangle, ref Vector2 place)
    {
        for (var isLast = false; !isLast; next++)
        {
            var asked = order[next];
            isLast = (asked & 1) != 0;
            asked >>= 1;
            var first = asked * 3;
            var a = positions[indices[first]];
            var ab = positions[indices[first + 1]] - a;
            var ac = positions[indices[first + 2]] - a;
            var cross = Vector3.Cross(direction, ac);
            // Both sides count: one looks into open and cut bodies.
            var determinant = Vector3.Dot(ab, cross);
            if (determinant == 0f) continue;
            var fromA = origin - a;
            var u = Vector3.Dot(fromA, cross) / determinant;
            if (u is < -Overlap or > 1f + Overlap) continue;
            var other = Vector3.Cross(fromA, ab);
            var v = Vector3.Dot(direction, other) / determinant;
            if (v < -Overlap || u + v > 1f + Overlap) continue;
            var found = Vector3.Dot(ac, other) / determinant;
            if (found < 0f || found >= distance) continue;
            distance = found;
            triangle = asked;
            place = new Vector2(u, v);
        }
    }

    /// <summary>A box in steps of the grid, and what it holds: the number of the first of two child nodes, or the complement of the first triangle's place.</summary>
    private readonly struct Node
    {
        /// <summary>The lowest corner, the lower half of the link, the highest corner, the upper half.</summary>
        private readonly Vector128<ushort> numbers;

        public Node(Vector3 min, Vector3 max, int link) => numbers = Vector128.Create(
            Low(min.X), Low(min.Y), Low(min.Z), (ushort)link, High(max.X), High(max.Y), High(max.Z), (ushort)(link >> 16));

        public Vector3 Min => Vector128.ConvertToSingle(Vector128.WidenLower(numbers).AsInt32()).AsVector3();

        public Vector3 Max => Vector128.ConvertToSingle(Vector128.WidenUpper(numbers).AsInt32()).AsVector3();

        public int Link => numbers[3] | numbers[7] << 16;

        private static ushort Low(float value) => (ushort)Math.Clamp(MathF.Floor(value) + Border - 1f, 0f, ushort.MaxValue);

        private static ushort High(float value) => (ushort)Math.Clamp(MathF.Ceiling(value) + Border + 1f, 0f, ushort.MaxValue);
    }

    /// <summary>A node while the tree is built: its triangles, or two child nodes side by side (<see cref="Count"/> is 0).</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Branch
    {
        public Vector3 Min;
        public int First;
        public Vector3 Max;
        public int Count;
    }

    /// <summary>Splits triangles where the boxes on both sides, weighed by what they hold, have the least surface.</summary>
    private sealed unsafe class Builder : IDisposable
    {
        private readonly int count;

        // Many times the size of the finished tree: as arrays they would stay in memory long after.
        private readonly int* order;
        private readonly Bounds* boxes;
        private readonly Vector3* centres;
        private readonly Branch* nodes;
        private int used = 1;

        public Builder(Vector3[] positions, IndexList indices)
        {
            count = indices.Length / 3;
            order = Take<int>(count);
            boxes = Take<Bounds>(count);
            centres = Take<Vector3>(count);
            nodes = Take<Branch>(Math.Max(1, count * 2));
            for (var i = 0; i < count; i++)
            {
                Vector3 a = positions[indices[i * 3]], b = positions[indices[i * 3 + 1]], c = positions[indices[i * 3 + 2]];
                boxes[i] = new Bounds(Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
                centres[i] = (boxes[i].Min + boxes[i].Max) * 0.5f;
                order[i] = i;
            }
        }

        public IndexList Order => new(new ReadOnlySpan<int>(order, count), count * 2);

        public Node[] Build(Vector3 start, Vector3 steps)
        {
            Split(0, 0, count, 0);
            for (var i = 0; i < count; i++) order[i] *= 2;
            var packed = new Node[used];
            for (var i = 0; i < used; i++)
            {
                ref readonly var node = ref nodes[i];
                packed[i] = new Node((node.Min - start) * steps, (node.Max - start) * steps, node.Count > 0 ? ~node.First : node.First);
                if (node.Count > 0) order[node.First + node.Count - 1]++;
            }

            return packed;
        }

        public void Dispose()
        {
            NativeMemory.Free(order);
            NativeMemory.Free(boxes);
            NativeMemory.Free(centres);
            NativeMemory.Free(nodes);
        }

        private static T* Take<T>(int count) where T : unmanaged => (T*)NativeMemory.AllocZeroed((nuint)count, (nuint)sizeof(T));

        private void Split(int node, int first, int count, int depth)
        {
            Bounds box = Bounds.Empty, spread = Bounds.Empty;
            for (var i = first; i < first + count; i++)
            {
                box = box.Including(boxes[order[i]]);
                spread = spread.Including(centres[order[i]]);
            }

            nodes[node].Min = box.Min;
            nodes[node].Max = box.Max;
            nodes[node].First = first;
            nodes[node].Count = count;
            var size = spread.Max - spread.Min;
            var axis = size.X > size.Y ? size.X > size.Z ? 0 : 2 : size.Y > size.Z ? 1 : 2;
            // A walk through the tree keeps one node for each level: a deeper tree would not fit.
            if (count <= LeafSize || !(size[axis] > 0f) || depth >= Deepest - 2) return;
            var leftCount = Divide(first, count, axis, spread.Min[axis], BinCount * 0.9999f / size[axis]);
            var left = used;
            used += 2;
            nodes[node].First = left;
            nodes[node].Count = 0;
            Split(left, first, leftCount, depth + 1);
            Split(left + 1, first + leftCount, count - leftCount, depth + 1);
        }

        /// <summary>Puts the triangles of the left side first and tells how many they are.</summary>
        private int Divide(int first, int count, int axis, float start, float scale)
        {
            Span<Bounds> bins = stackalloc Bounds[BinCount];
            Span<int> counts = stackalloc int[BinCount];
            bins.Fill(Bounds.Empty);
            counts.Clear();
            for (var i = first; i < first + count; i++)
            {
                var bin = (int)((centres[order[i]][axis] - start) * scale);
                counts[bin]++;
                bins[bin] = bins[bin].Including(boxes[order[i]]);
            }

            var border = BestBorder(bins, counts, count);
            int low = first, high = first + count - 1;
            while (low <= high)
            {
                if ((int)((centres[order[low]][axis] - start) * scale) < border)
                {
                    low++;
                }
                else
                {
                    (order[low], order[high]) = (order[high], order[low]);
                    high--;
                }
            }

            var left = low - first;
            return left == 0 || left == count ? count / 2 : left;
        }

        private static int BestBorder(ReadOnlySpan<Bounds> bins, ReadOnlySpan<int> counts, int count)
        {
            Span<float> rightCosts = stackalloc float[BinCount];
            var box = Bounds.Empty;
            var held = 0;
            for (var bin = BinCount - 1; bin > 0; bin--)
            {
                box = box.Including(bins[bin]);
                held += counts[bin];
                rightCosts[bin] = held == 0 ? 0f : Surface(box) * held;
            }

            box = Bounds.Empty;
            held = 0;
            var best = 1;
            var leastCost = float.MaxValue;
            for (var bin = 0; bin < BinCount - 1; bin++)
            {
                box = box.Including(bins[bin]);
                held += counts[bin];
                if (held == 0 || held == count) continue;
                var cost = Surface(box) * held + rightCosts[bin + 1];
                if (cost >= leastCost) continue;
                leastCost = cost;
                best = bin + 1;
            }

            return best;
        }

        private static float Surface(in Bounds box)
        {
            var size = box.Max - box.Min;
            return size.X * size.Y + size.Y * size.Z + size.Z * size.X;
        }
    }
}
