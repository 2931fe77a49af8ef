/*
 * Moves each vertex and normal of a part by one matrix, blended from the bones it follows, and
 * leaves its triangles, colours and textures as they are.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Bends a rigged part as a player of its clips does, to look at it without one.</summary>
public static class PosedPart
{
    public static Mesh In(Pose pose, Pose rest, RiggedPart part)
    {
        var mesh = part.Built.Mesh;
        // A slice's matrix is its place in the body, so its place at rest is undone first; a Pose
        // already gives joints as the way from rest.
        Matrix4x4[] slices = [.. part.Strands.SelectMany(strand =>
            strand.At(rest)
                .Zip(strand.At(pose), (before, now) => (Matrix4x4.Invert(before.Matrix, out var back) ? back : Matrix4x4.Identity) * now.Matrix))];
        Matrix4x4[] moved = [.. Enumerable.Range(0, mesh.Positions.Length).Select(Moved)];
        return new Mesh
        {
            Positions = [.. mesh.Positions.Zip(moved, Vector3.Transform)],
            Normals = [.. mesh.Normals.Zip(moved, (normal, by) => Vector3.Normalize(Vector3.TransformNormal(normal, by)))],
            Colours = mesh.Colours,
            Openness = mesh.Openness,
            Textures = mesh.Textures,
            Triangles = mesh.Triangles,
            Fibrous = mesh.Fibrous,
        };

        // With 6 slices, bone 5 is the last slice and bone 6 is joint 0. The sum starts from zero,
        // so the shares must make one to keep size and place.
        Matrix4x4 Moved(int vertex) => part.Carrier >= 0 ? pose[part.Carrier] : part.Follows.Length == 0 ? Matrix4x4.Identity
            : part.Follows[vertex].Aggregate(
                default(Matrix4x4),
                (sum, pull) => sum + (pull.Bone < slices.Length ? slices[pull.Bone] : pose[pull.Bone - slices.Length]) * pull.Share);
    }
}
