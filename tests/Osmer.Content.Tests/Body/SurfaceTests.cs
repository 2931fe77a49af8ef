/*
 * Checks two finishing steps on a flat grid of 9 by 9 vertices: the even spacing of muscle fibres
 * and the calming of normals in a furrow. Each test fills in the mesh data that its step reads,
 * runs the step, which changes the mesh in place, and compares the result vertex by vertex.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Tests.Body;

/// <summary>What a close look finds on the surface of a built part, on a flat field of triangles 10 mm apart.</summary>
public sealed class SurfaceTests
{
    private const int Side = 9;

    [Theory]
    [InlineData(0.15f)]
    [InlineData(0.4f)]
    [InlineData(1.5f)]
    public void Fibres_have_the_same_width_however_finely_a_muscle_counts_them(float counted)
    {
        var muscle = Field();
        muscle.Textures = Array.ConvertAll(muscle.Positions, place => new Vector2(place.X * counted, place.Z / 100));
        Fibres.Space(muscle);
        // Whatever the count was, the result is 0.8 per mm: at x = 10 the inputs 1.5, 4 and 15 all
        // become 8.
        Assert.All(muscle.Positions.Zip(muscle.Textures), at => Assert.Equal(at.First.X * 0.8f, at.Second.X, 0.01f));
    }

    [Fact]
    public void The_floor_of_a_furrow_faces_upward_as_a_whole_and_open_ground_stays_as_it_is()
    {
        var furrow = Field();
        // Every other vertex goes with the other wall.
        var leaning = Array.ConvertAll(furrow.Positions, place => Vector3.Normalize(new Vector3((place.X + place.Z) / 10 % 2 < 1 ? 1 : -1, 0.5f, 0)));
        // A copy, so that leaning still holds the old normals if the step writes into the array.
        furrow.Normals = [.. leaning];
        // The columns at x = 30, 40 and 50 form the furrow.
        furrow.Openness = Array.ConvertAll(furrow.Positions, place => place.X is > 20 and < 60 ? 0.4f : 1);
        Creases.Calm(furrow);
        for (var v = 0; v < leaning.Length; v++)
        {
            // Neighbours lean to opposite sides with a Y of only 0.45, so the sideways parts must
            // cancel to reach 0.85. Only the middle column is held to this; those at 30 and 50
            // border on open ground and are left unchecked.
            if (furrow.Openness[v] == 1) Assert.Equal(leaning[v], furrow.Normals[v]);
            else if (furrow.Positions[v].X == 40) Assert.InRange(furrow.Normals[v].Y, 0.85f, 1);
        }
    }

    private static Mesh Field()
    {
        var triangles = new List<int>();
        for (var v = 0; v < Side * (Side - 1); v++)
        {
            // The last column has no neighbour to its right, so it starts no square; the loop's
            // bound leaves out the last row likewise.
            if (v % Side < Side - 1) triangles.AddRange([v, v + 1, v + Side, v + 1, v + Side + 1, v + Side]);
        }

        return new Mesh { Positions = [.. Enumerable.Range(0, Side * Side).Select(v => new Vector3(v % Side * 10, 0, v / Side * 10))], Triangles = [.. triangles] };
    }
}
