using System.Numerics;

namespace Osmer.Engine;

/// <summary>Which bones each vertex of a mesh follows, and by which shares; shared by all that draw the mesh.</summary>
public sealed class Skin
{
    /// <summary>So many bones a vertex can follow.</summary>
    public const int Width = 4;

    private readonly Mesh mesh;
    private readonly int[] bones;
    private readonly float[] shares;
    private readonly Bounds[] boxes;

    /// <param name="mesh">The mesh at rest, in the space of its set.</param>
    /// <param name="bones">Four numbers of bones for each vertex.</param>
    /// <param name="shares">Their shares, which make one together.</param>
    public Skin(Mesh mesh, int[] bones, float[] shares)
    {
        if (bones.Length != mesh.Positions.Length * Width || shares.Length != bones.Length)
            throw new ArgumentException($"Mesh '{mesh.Name}' needs {Width} bones and shares for each vertex.");
        (this.mesh, this.bones, this.shares) = (mesh, bones, shares);
        var held = new Dictionary<int, Bounds>();
        for (var i = 0; i < bones.Length; i++)
            if (shares[i] > 0f) held[bones[i]] = held.GetValueOrDefault(bones[i], Bounds.Empty).Including(mesh.Positions[i / Width]);
        (Followed, boxes) = ([.. held.Keys], [.. held.Values]);
    }

    /// <summary>The bones that any vertex follows.</summary>
    internal int[] Followed { get; }

    /// <summary>A box that holds the bent mesh, found without bending it.</summary>
    internal Bounds BoxIn(Matrix4x4[] moves)
    {
        var all = Bounds.Empty;
        for (var i = 0; i < boxes.Length; i++) all = all.Including(boxes[i].Transformed(moves[Followed[i]]));
        return all;
    }

    internal (Vector3 Position, Vector3 Normal) Bend(int vertex, Matrix4x4[] moves)
    {
        Matrix4x4 move = default;
        for (var i = vertex * Width; i < (vertex + 1) * Width; i++)
            if (shares[i] > 0f) move += moves[bones[i]] * shares[i];
        var normal = Vector3.TransformNormal(mesh.Normals[vertex], move);
        return (Vector3.Transform(mesh.Positions[vertex], move), normal / MathF.Max(normal.Length(), 1e-6f));
    }
}
