using System.Numerics;

namespace Osmer.Engine.Tests;

public sealed class SolidTests
{
    [Fact]
    public void A_closed_shape_stays_closed_after_three_cuts_and_a_sheet_gets_no_face()
    {
        Vector3[] corners = [Vector3.Zero, Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];
        var solid = new Solid(new Mesh(corners, [0, 2, 1, 0, 1, 3, 0, 3, 2, 1, 2, 3]));
        Plane[] planes = [new(Vector3.UnitX, -0.1f), new(Vector3.UnitY, -0.2f), new(-Vector3.UnitZ, 0.3f)];
        foreach (var plane in planes) solid = solid.Cut(plane, default)!;

        // The area vectors of a closed surface add up to nothing.
        var open = solid.Faces.Select(face => face.Closing).Append(solid.Surface)
            .SelectMany(mesh => mesh.Indices.Select(index => mesh.Positions[index]).Chunk(3))
            .Aggregate(Vector3.Zero, (sum, triangle) => sum + Vector3.Cross(triangle[1] - triangle[0], triangle[2] - triangle[0]));
        Assert.Equal((3, true), (solid.Faces.Count, open.Length() < 1e-5f));
        Assert.Null(solid.Cut(new Plane(Vector3.UnitX, 5), default));
        Assert.Empty(new Solid(new Mesh(corners, [1, 2, 3])).Cut(planes[0], default)!.Faces);
    }
}
