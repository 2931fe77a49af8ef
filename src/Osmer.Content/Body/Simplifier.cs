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

    private const int None = -1;

    private const float AcrossFibres = 0.015f, AcrossFolds = 10;

    /// <summary>Triangles may lean against the surface's own normals by 53 degrees.</summary>
    private const float LeastFlat = 0.6f;

    private readonly Mesh mesh;
    private readonly int[] triangles;
    private readonly Planes[] planes;

    /// <summary>How far each vertex is from its own planes.</summary>
    private readonly double[] ownErrors;

    /// <summary>Planes that stand upright on the borders of paints and hold their vertices in line.</summary>
    private readonly Dictionary<int, Planes> borders;

    /// <summary>The corners at each vertex as a chain. A list for each of millions of vertices would keep the collector busy.</summary>
    private readonly int[] firstCorner, nextCorner;
    private readonly int[] version;

    /// <summary>The neighbour that each vertex waits to move onto; none where no move is good enough or the last one was refused.</summary>
    private readonly int[] chosen;
    private readonly Vector3 origin;
    private readonly PriorityQueue<(int From, int To, int Version), float> queue;
    private readonly List<int> neighbours = [], others = [];
    private readonly IReadOnlySet<int>? edgesNeed;
    private readonly bool isSmooth;

    private Simplifier(Mesh mesh, IReadOnlySet<int>? edgesNeed, bool isSmooth)
    {
        (this.mesh, this.edgesNeed, this.isSmooth) = (mesh, edgesNeed, isSmooth);
        triangles = (int[])mesh.Triangles.Clone();
        planes = new Planes[mesh.Positions.Length];
        (firstCorner, nextCorner) = (new int[mesh.Positions.Length], new int[triangles.Length]);
        version = new int[mesh.Positions.Length];
        chosen = new int[mesh.Positions.Length];
        queue = new(2 * mesh.Positions.Length);
        origin = mesh.Positions[0];
        borders = mesh.Borders.ToDictionary(border => border.Key, border => Planes.Of(border.Value, At(border.Key), 1));
        Array.Fill(firstCorner, None);
        for (var t = 0; t < triangles.Length; t += 3)
        {
            var cross = Cross(triangles[t], triangles[t + 1], triangles[t + 2]);
            var area = cross.Length();
            var plane = Planes.Of(area > 0 ? cross / area : Vector3.UnitY, At(triangles[t]), area + 1e-9);
            for (var i = 0; i < 3; i++)
            {
                planes[triangles[t + i]].Add(plane);
                Chain(t + i);
            }
        }
        if (edgesNeed != null)
        {
            foreach (var (a, b) in mesh.Rim())
            {
                var across = Vector3.Normalize(Vector3.Cross(At(b) - At(a), mesh.Normals[a]));
                foreach (var v in (ReadOnlySpan<int>)[a, b])
                {
                    var plane = Planes.Of(across, At(v), 1);
                    plane.Add(borders.GetValueOrDefault(v));
                    borders[v] = plane;
                }
            }
        }
        ownErrors = new double[planes.Length];
        for (var v = 0; v < planes.Length; v++) ownErrors[v] = planes[v].Sum(At(v));
    }

    /// <summary>
    /// Drops vertices as long as the surface moves by no more than about <paramref name="tolerance"/> millimetres.
    /// Those at open edges stay, or with <paramref name="edgesNeed"/> only these.
    /// A surface that <paramref name="isSmooth"/>, as skin is, has no pattern to hide triangles on edge, nor normals from a fold far beside it.
    /// </summary>
    public static Mesh Simplify(Mesh mesh, float tolerance, ref Shape[] shapes, IReadOnlySet<int>? edgesNeed = null, bool isSmooth = false)
    {
        if (mesh.Positions.Length == 0 || tolerance <= 0) return mesh;
        var simplifier = new Simplifier(mesh, edgesNeed, isSmooth);
        simplifier.Run(tolerance * tolerance);
        mesh = simplifier.Result(out var kept);
        var all = shapes;
        shapes = [.. kept.Select(v => all[v])];
        return mesh;
    }

    private Vector3 At(int vertex) => mesh.Positions[vertex] - origin;

    private static int After(int corner) => corner % 3 == 2 ? corner - 2 : corner + 1;

    private static int Before(int corner) => corner % 3 == 0 ? corner + 2 : corner - 1;

    private void Chain(int corner) => (nextCorner[corner], firstCorner[triangles[corner]]) = (firstCorner[triangles[corner]], corner);

    private void Unchain(int corner)
    {
        ref var link = ref firstCorner[triangles[corner]];
        while (link != corner) link = ref nextCorner[link];
        link = nextCorner[corner];
    }

    private Vector3 Cross(int a, int b, int c) => Vector3.Cross(At(b) - At(a), At(c) - At(a));

    private void Run(double most)
    {
        for (var v = 0; v < firstCorner.Length; v++) Offer(v, most);
        while (queue.TryDequeue(out var step, out _))
        {
            if (version[step.From] != step.Version) continue;
            if (firstCorner[step.To] == None || !MayJoin(step.From, step.To))
            {
                chosen[step.From] = None;
                continue;
            }

            Join(step.From, step.To);
            Offer(step.To, most);
            for (var corner = firstCorner[step.To]; corner != None; corner = nextCorner[corner])
            {
                // Who waits for another neighbour has lost nothing.
                var beside = triangles[After(corner)];
                if (chosen[beside] == None || chosen[beside] == step.From || chosen[beside] == step.To) Offer(beside, most);
            }
        }
    }

    /// <summary>Queues the cheapest neighbour that a vertex could move onto.</summary>
    private void Offer(int from, double most)
    {
        version[from]++;
        if (edgesNeed?.Contains(from) == true) return;
        var (best, here) = (most, At(from));
        var to = None;
        var border = default(Planes);
        var onBorder = borders.Count > 0 && borders.TryGetValue(from, out border);
        for (var corner = firstCorner[from]; corner != None; corner = nextCorner[corner])
        {
            // Each neighbour follows the vertex in one triangle. At an open edge one doesn't: along that, vertices only move the other way.
            var other = triangles[After(corner)];
            var place = At(other);
            var length = Vector3.DistanceSquared(here, place);
            // A little for length keeps the triangles even where the surface is flat; colour keeps its borders.
            var error = (planes[from].Sum(place) + ownErrors[other]) / (planes[from].Weight + planes[other].Weight) + 0.0004 * most * length;
            if (mesh.Colours.Length > 0) error += 8 * most * Vector3.DistanceSquared(mesh.Colours[from], mesh.Colours[other]);
            if (isSmooth) error += AcrossFolds * most * Vector3.DistanceSquared(mesh.Normals[from], mesh.Normals[other]);
            // Fibres stay smooth when the triangles grow along them.
            if (mesh.Fibrous && mesh.Textures[from].X - mesh.Textures[other].X is var across) error += AcrossFibres * most * across * across;
            if (onBorder) error += 2 * border.Error(place);
            if (error < best) (best, to) = (error, other);
        }
        chosen[from] = to;
        if (to != None) queue.Enqueue((from, to, version[from]), (float)best);
    }

    /// <summary>No triangle may turn over or become a sliver, and the surface must stay in one layer.</summary>
    private bool MayJoin(int from, int to)
    {
        var corners = NeighboursOf(from, neighbours);
        // A vertex at an open edge has more neighbours than triangles. It may only move along that edge.
        var open = neighbours.Count - corners;
        if (open != 0 && !(edgesNeed != null && open == 1)) return false;
        NeighboursOf(to, others);
        var shared = 0;
        foreach (var vertex in others) shared += neighbours.Contains(vertex) ? 1 : 0;
        if (shared != 2 - open) return false;
        for (var corner = firstCorner[from]; corner != None; corner = nextCorner[corner])
        {
            int b = triangles[After(corner)], c = triangles[Before(corner)];
            if (b == to || c == to) continue;
            Vector3 before = Cross(from, b, c), after = Cross(to, b, c);
            if (after.LengthSquared() < 1e-8f) return false;
            if (isSmooth)
            {
                // Light breaks along the long side of a sliver.
                if (after.Length() < 0.06f * (Vector3.DistanceSquared(At(to), At(b)) + Vector3.DistanceSquared(At(b), At(c)) + Vector3.DistanceSquared(At(c), At(to)))) return false;
                // Where it lies in the surface it hasn't turned over, whatever way a sliver faced before. One that leans may not lean more.
                var flat = Flatness(after, to, b, c);
                if (flat >= LeastFlat) continue;
                if (flat < Flatness(before, from, b, c)) return false;
            }
            if (Vector3.Dot(before, after) < 0.5f * before.Length() * after.Length()) return false;
        }
        return true;
    }

    /// <summary>How well a triangle faces where its vertices do: 1 when it lies flat in the surface, 0 on edge.</summary>
    private float Flatness(Vector3 cross, int a, int b, int c)
    {
        var normal = mesh.Normals[a] + mesh.Normals[b] + mesh.Normals[c];
        return Vector3.Dot(cross, normal) / MathF.Max(cross.Length() * normal.Length(), 1e-12f);
    }

    /// <summary>Fills the list, and tells how many triangles meet at the vertex.</summary>
    private int NeighboursOf(int vertex, List<int> found)
    {
        found.Clear();
        var corners = 0;
        for (var corner = firstCorner[vertex]; corner != None; corner = nextCorner[corner], corners++)
        {
            if (!found.Contains(triangles[After(corner)])) found.Add(triangles[After(corner)]);
            if (!found.Contains(triangles[Before(corner)])) found.Add(triangles[Before(corner)]);
        }
        return corners;
    }

    private void Join(int from, int to)
    {
        while (firstCorner[from] is not None and var corner)
        {
            Unchain(corner);
            if (triangles[After(corner)] == to || triangles[Before(corner)] == to)
            {
                Unchain(After(corner));
                Unchain(Before(corner));
                triangles[corner - corner % 3] = None;
                continue;
            }
            triangles[corner] = to;
            Chain(corner);
        }
        version[from]++;
        planes[to].Add(planes[from]);
        ownErrors[to] = planes[to].Sum(At(to));
        if (!borders.Remove(from, out var border)) return;
        border.Add(borders.GetValueOrDefault(to));
        borders[to] = border;
    }

    private Mesh Result(out List<int> kept)
    {
        var place = new int[firstCorner.Length];
        var stays = kept = [];
        for (var v = 0; v < firstCorner.Length; v++)
        {
            if (firstCorner[v] != None)
            {
                place[v] = stays.Count;
                stays.Add(v);
            }
        }
        var left = new List<int>();
        for (var t = 0; t < triangles.Length; t += 3)
        {
            if (triangles[t] != None)
                left.AddRange([place[triangles[t]], place[triangles[t + 1]], place[triangles[t + 2]]]);
        }
        T[] Pick<T>(T[] from) => from.Length == 0 ? from : [.. stays.Select(v => from[v])];
        return new Mesh
        {
            Positions = Pick(mesh.Positions),
            Normals = Pick(mesh.Normals),
            Colours = Pick(mesh.Colours),
            Openness = Pick(mesh.Openness),
            Textures = Pick(mesh.Textures),
            Triangles = [.. left],
            Fibrous = mesh.Fibrous,
        };
    }
}
