using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Takes out the vertices that a surface can spare. The ones that stay keep their place, normal and colour.</summary>
public sealed class Simplifier
{
    /// <summary>How far a vertex is from a set of planes: the sum of squared distances, kept as ten numbers.</summary>
    private struct Planes
    {
        private double xx, xy, xz, xw, yy, yz, yw, zz, zw, ww;
        public double Weight;

        public static Planes Of(Vector3 normal, Vector3 point, double weight)
        {
            double a = normal.X, b = normal.Y, c = normal.Z, d = -Vector3.Dot(normal, point);
            return new Planes
            {
                xx = a * a * weight,
                xy = a * b * weight,
                xz = a * c * weight,
                xw = a * d * weight,
                yy = b * b * weight,
                yz = b * c * weight,
                yw = b * d * weight,
                zz = c * c * weight,
                zw = c * d * weight,
                ww = d * d * weight,
                Weight = weight,
            };
        }

        public void Add(in Planes o)
        {
            (xx, xy, xz, xw, yy) = (xx + o.xx, xy + o.xy, xz + o.xz, xw + o.xw, yy + o.yy);
            (yz, yw, zz, zw, ww) = (yz + o.yz, yw + o.yw, zz + o.zz, zw + o.zw, ww + o.ww);
            Weight += o.Weight;
        }

        public readonly double Error(Vector3 p) => Sum(p) / Math.Max(Weight, 1e-12);

        public readonly double Sum(Vector3 p) =>
            xx * p.X * p.X + 2 * xy * p.X * p.Y + 2 * xz * p.X * p.Z + 2 * xw * p.X + yy * p.Y * p.Y
            + 2 * yz * p.Y * p.Z + 2 * yw * p.Y + zz * p.Z * p.Z + 2 * zw * p.Z + ww;
    }

    private readonly Mesh mesh;
    private readonly int[] triangles;
    private readonly Planes[] planes;

    /// <summary>How far each vertex is from its own planes.</summary>
    private readonly double[] ownErrors;

    /// <summary>Planes that stand upright on the borders of paints and hold their vertices in line.</summary>
    private readonly Dictionary<int, Planes> borders;
    private readonly List<int>[] around;
    private readonly int[] version;
    private readonly Vector3 origin;
    private readonly PriorityQueue<(int From, int To, int Version), double> queue = new();
    private readonly List<int> neighbours = [], seen = [];

    private Simplifier(Mesh mesh)
    {
        this.mesh = mesh;
        triangles = (int[])mesh.Triangles.Clone();
        planes = new Planes[mesh.Positions.Length];
        around = new List<int>[mesh.Positions.Length];
        version = new int[mesh.Positions.Length];
        origin = mesh.Positions[0];
        borders = mesh.Borders.ToDictionary(border => border.Key, border => Planes.Of(border.Value, At(border.Key), 1));
        for (var v = 0; v < around.Length; v++) around[v] = new List<int>(8);
        for (var t = 0; t < triangles.Length; t += 3)
        {
            var cross = Cross(triangles[t], triangles[t + 1], triangles[t + 2]);
            var area = cross.Length();
            var plane = Planes.Of(area > 0 ? cross / area : Vector3.UnitY, At(triangles[t]), area + 1e-9);
            for (var i = 0; i < 3; i++)
            {
                planes[triangles[t + i]].Add(plane);
                around[triangles[t + i]].Add(t);
            }
        }
        ownErrors = new double[planes.Length];
        for (var v = 0; v < planes.Length; v++) ownErrors[v] = planes[v].Sum(At(v));
    }

    /// <summary>Drops vertices as long as the surface moves by no more than about <paramref name="tolerance"/> millimetres.</summary>
    public static Mesh Simplify(Mesh mesh, float tolerance, ref Shape[] shapes)
    {
        if (mesh.Positions.Length == 0 || tolerance <= 0) return mesh;
        var simplifier = new Simplifier(mesh);
        simplifier.Run(tolerance * tolerance);
        mesh = simplifier.Result(out var kept);
        var all = shapes;
        shapes = [.. kept.Select(v => all[v])];
        return mesh;
    }

    private Vector3 At(int vertex) => mesh.Positions[vertex] - origin;

    /// <summary>The next corner of a triangle.</summary>
    private int Following(int vertex, int triangle) => triangles[triangles[triangle] == vertex ? triangle + 1 : triangles[triangle + 1] == vertex ? triangle + 2 : triangle];

    private Vector3 Cross(int a, int b, int c) => Vector3.Cross(At(b) - At(a), At(c) - At(a));

    private void Run(double most)
    {
        for (var v = 0; v < around.Length; v++) Offer(v, most);
        while (queue.TryDequeue(out var step, out _))
        {
            if (version[step.From] != step.Version || around[step.To].Count == 0 || !MayJoin(step.From, step.To))
                continue;
            Join(step.From, step.To);
            Offer(step.To, most);
            foreach (var t in around[step.To]) Offer(Following(step.To, t), most);
        }
    }

    /// <summary>Queues the cheapest neighbour that a vertex could move onto.</summary>
    private void Offer(int from, double most)
    {
        version[from]++;
        if (OnSeam(from)) return;
        var best = most;
        var to = -1;
        var onBorder = borders.TryGetValue(from, out var border);
        foreach (var t in around[from])
        {
            // Each neighbour follows the vertex in one triangle. At an open edge one doesn't, but nothing moves there.
            var other = Following(from, t);
            var place = At(other);
            // A little for length keeps the triangles even where the surface is flat; colour keeps its borders.
            var error = (planes[from].Sum(place) + ownErrors[other]) / Math.Max(planes[from].Weight + planes[other].Weight, 1e-12)
                + 0.0004 * most * Vector3.DistanceSquared(At(from), place);
            if (mesh.Colours.Length > 0) error += 8 * most * Vector3.DistanceSquared(mesh.Colours[from], mesh.Colours[other]);
            if (onBorder) error += 2 * border.Error(place);
            if (error < best) (best, to) = (error, other);
        }
        if (to >= 0) queue.Enqueue((from, to, version[from]), best);
    }

    /// <summary>Where two bellies of a muscle meet, the texture jumps. Were the triangles there to grow, its fibres would run in zigzags.</summary>
    private bool OnSeam(int vertex)
    {
        if (!mesh.Fibrous) return false;
        foreach (var t in around[vertex])
        {
            var other = Following(vertex, t);
            if (MathF.Abs(mesh.Textures[vertex].X - mesh.Textures[other].X) > 2 * Vector3.Distance(At(vertex), At(other)) + 1.5f) return true;
        }
        return false;
    }

    /// <summary>No triangle may turn over or become a sliver, and the surface must stay in one layer.</summary>
    private bool MayJoin(int from, int to)
    {
        neighbours.Clear();
        foreach (var t in around[from])
        {
            for (var i = 0; i < 3; i++) AddOnce(neighbours, triangles[t + i]);
        }
        var shared = 0;
        seen.Clear();
        foreach (var t in around[to])
        {
            for (var i = 0; i < 3; i++)
            {
                if (triangles[t + i] is var v && v != from && v != to && neighbours.Contains(v) && AddOnce(seen, v))
                    shared++;
            }
        }
        // A vertex at an open edge has more neighbours than triangles. It stays, so that pieces of one surface keep meeting.
        if (shared != 2 || neighbours.Count - 1 != around[from].Count) return false;
        foreach (var t in around[from])
        {
            int a = triangles[t], b = triangles[t + 1], c = triangles[t + 2];
            if (a == to || b == to || c == to) continue;
            Vector3 before = Cross(a, b, c), after = Cross(a == from ? to : a, b == from ? to : b, c == from ? to : c);
            if (Vector3.Dot(before, after) < 0.5f * before.Length() * after.Length() || after.LengthSquared() < 1e-8f)
                return false;
        }
        return true;
    }

    private static bool AddOnce(List<int> few, int vertex)
    {
        if (few.Contains(vertex)) return false;
        few.Add(vertex);
        return true;
    }

    private void Join(int from, int to)
    {
        foreach (var t in around[from])
        {
            if (triangles[t] == to || triangles[t + 1] == to || triangles[t + 2] == to)
            {
                for (var i = 0; i < 3; i++)
                {
                    if (triangles[t + i] != from) around[triangles[t + i]].Remove(t);
                }
                triangles[t] = -1;
                continue;
            }
            for (var i = 0; i < 3; i++)
            {
                if (triangles[t + i] == from) triangles[t + i] = to;
            }
            around[to].Add(t);
        }
        around[from].Clear();
        version[from]++;
        planes[to].Add(planes[from]);
        ownErrors[to] = planes[to].Sum(At(to));
        if (!borders.Remove(from, out var border)) return;
        border.Add(borders.GetValueOrDefault(to));
        borders[to] = border;
    }

    private Mesh Result(out List<int> kept)
    {
        var place = new int[around.Length];
        var stays = kept = [];
        for (var v = 0; v < around.Length; v++)
        {
            if (around[v].Count > 0)
            {
                place[v] = stays.Count;
                stays.Add(v);
            }
        }
        var left = new List<int>();
        for (var t = 0; t < triangles.Length; t += 3)
        {
            if (triangles[t] >= 0)
                left.AddRange([place[triangles[t]], place[triangles[t + 1]], place[triangles[t + 2]]]);
        }
        T[] Pick<T>(T[] from) => from.Length == 0 ? from : [.. stays.Select(v => from[v])];
        return new Mesh { Positions = Pick(mesh.Positions), Normals = Pick(mesh.Normals), Colours = Pick(mesh.Colours), Openness = Pick(mesh.Openness), Textures = Pick(mesh.Textures), Triangles = [.. left], Fibrous = mesh.Fibrous };
    }
}
