using System.Numerics;
using System.Runtime.CompilerServices;

namespace Osmer.Engine;

/// <summary>Which bones each vertex of a mesh follows, and by which shares; shared by all that draw the mesh.</summary>
public sealed class Skin
{
    /// <summary>So many bones a vertex can follow.</summary>
    public const int Width = 4;

    private readonly Mesh mesh;
    private readonly Bounds[] boxes;

    // Vertex after vertex, for each as many as the one has that follows the most bones: mostly two.
    private readonly (int Bone, float Share)[] pulls;
    private readonly int width;

    /// <param name="mesh">The mesh at rest, in the space of its set.</param>
    /// <param name="bones">Four numbers of bones for each vertex.</param>
    /// <param name="shares">Their shares, which make one together.</param>
    public Skin(Mesh mesh, int[] bones, float[] shares)
    {
        if (bones.Length != mesh.Positions.Length * Width || shares.Length != bones.Length)
            throw new ArgumentException($"Mesh '{mesh.Name}' needs {Width} bones and shares for each vertex.");
        this.mesh = mesh;
        for (int i = 0, own = 0; i < shares.Length; i++)
        {
            if (i % Width == 0) own = 0;
            if (shares[i] > 0f) width = Math.Max(width, ++own);
        }

        pulls = new (int, float)[mesh.Positions.Length * width];
        var held = new Dictionary<int, Bounds>();
        for (var vertex = 0; vertex < mesh.Positions.Length; vertex++)
        {
            var next = vertex * width;
            for (var i = vertex * Width; i < (vertex + 1) * Width; i++)
            {
                if (shares[i] <= 0f) continue;
                pulls[next++] = (bones[i], shares[i]);
                held[bones[i]] = held.GetValueOrDefault(bones[i], Bounds.Empty).Including(mesh.Positions[vertex]);
            }
        }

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

    /// <summary>Where a vertex lies, and where its surface faces: a direction of any length.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal (Vector3 Position, Vector3 Direction) Bend(int vertex, Matrix4x4[] moves)
    {
        // A whole matrix would go through memory at each step, and this runs for half a million vertices in a frame.
        Vector4 x = default, y = default, z = default, position = default;
        for (var i = vertex * width; i < (vertex + 1) * width; i++)
        {
            ref readonly var move = ref moves[pulls[i].Bone];
            var share = Vector4.Create(pulls[i].Share);
            x = Vector4.MultiplyAddEstimate(move.X, share, x);
            y = Vector4.MultiplyAddEstimate(move.Y, share, y);
            z = Vector4.MultiplyAddEstimate(move.Z, share, z);
            position = Vector4.MultiplyAddEstimate(move.W, share, position);
        }

        Vector3 place = mesh.Positions[vertex], normal = mesh.Normals[vertex];
        position += x * place.X + y * place.Y + z * place.Z;
        return (position.AsVector3(), (x * normal.X + y * normal.Y + z * normal.Z).AsVector3());
    }
}
