/*
 * Cuts small hand-made solids with planes and examines the faces this leaves: whether they close
 * the shape, stay within the outline and have the expected colours. Most shapes come from Box,
 * which gives each side its own corners and colour; the others list their corners and triangles
 * directly. Cut returns a new Solid, so cuts can be chained, and the side towards which the
 * plane's normal points is kept. FlatFiller, which fills an outline with holes, is tested alone
 * with rings of indices into a shared list of points.
 */
using System.Numerics;

namespace Osmer.Engine.Tests;

public sealed class SolidTests
{
    [Fact]
    public void A_closed_shape_stays_closed_after_three_cuts_and_a_sheet_gets_no_face()
    {
        // A tetrahedron with each triangle wound to look outwards, which the sum below relies on.
        Vector3[] corners = [Vector3.Zero, Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];
        var solid = new Solid(new Mesh(corners, [0, 2, 1, 0, 1, 3, 0, 3, 2, 1, 2, 3]));
        // A plane holds the points where normal · p + D = 0, so these lie at x = 0.1, y = 0.2 and
        // z = 0.3.
        Plane[] planes = [new(Vector3.UnitX, -0.1f), new(Vector3.UnitY, -0.2f), new(-Vector3.UnitZ, 0.3f)];
        foreach (var plane in planes) solid = solid.Cut(plane, default)!;

        // The area vectors of a closed surface add up to nothing.
        var open = solid.Faces.Select(face => face.Closing!).Append(solid.Surface)
            .SelectMany(mesh => mesh.Indices.Select(index => mesh.Positions[index]).Chunk(3))
            .Aggregate(Vector3.Zero, (sum, triangle) => sum + Vector3.Cross(triangle[1] - triangle[0], triangle[2] - triangle[0]));
        // A gap would leave the sum at twice its area vector; halving is needless for a test
        // against zero. The count shows that later cuts keep the earlier faces.
        Assert.Equal((3, true), (solid.Faces.Count, open.Length() < 1e-5f));
        // The plane x = -5 misses the solid, which gives null and not an unchanged copy. The
        // single triangle below is cut, but has no inside to close.
        Assert.Null(solid.Cut(new Plane(Vector3.UnitX, 5), default));
        Assert.Empty(new Solid(new Mesh(corners, [1, 2, 3])).Cut(planes[0], default)!.Faces);
    }

    [Fact]
    public void A_muscle_is_red_where_its_flesh_is_cut_and_pale_where_its_tendon_is()
    {
        const uint Flesh = 0xFF0A1060, Tendon = 0xFF8098B0, Red = 0xFF000040, Pale = 0xFFA0B0C0;
        // A prism of three rows with three corners each, at y = 0, 1 and 2. The lower two rows are
        // flesh and the top one tendon, so the colour changes between y = 1 and 2.
        Vector3[] corners = [Vector3.Zero, Vector3.UnitX, Vector3.UnitZ, new(0, 1, 0), new(1, 1, 0), new(0, 1, 1), new(0, 2, 0), new(1, 2, 0), new(0, 2, 1)];
        // Two triangles for each side of each storey. For low = 0 and side = 2, next wraps to 0
        // and gives 2, 5, 0 and 0, 5, 3.
        int[] sides = [.. from low in (int[])[0, 3] from side in (int[])[0, 1, 2] let next = (side + 1) % 3 from corner in (int[])[low + side, low + side + 3, low + next, low + next, low + side + 3, low + next + 3] select corner];
        var muscle = new Solid(new Mesh(corners, [0, 1, 2, 6, 8, 7, .. sides], colours: [Flesh, Flesh, Flesh, Flesh, Flesh, Flesh, Tendon, Tendon, Tendon]));
        // At 0.5 both neighbouring rows are flesh. At 1.95 the outline is 95 % of the way to the
        // tendon.
        Assert.Equal([Red, Pale], ((float[])[0.5f, 1.95f]).Select(height => muscle.Cut(new Plane(Vector3.UnitY, -height), new CutLook(Red, Red, 0.01f, Pale, Pale))!.Faces[0].Picture.Colours![0]));
    }

    [Fact]
    public void A_broad_muscle_is_red_in_one_place_and_pale_where_it_becomes_a_tendon()
    {
        const uint Flesh = 0xFF0A1060, Tendon = 0xFF8098B0, Red = 0xFF000040, Pale = 0xFFA0B0C0;
        const float Edge = 0.2f;
        // Corners lie only at x = 0 or 0.2, so one narrow side is flesh, the opposite one tendon,
        // and the broad sides blend from one to the other.
        var form = Box(new Vector3(Edge, Edge, 0.01f), _ => 0).Surface;
        var muscle = new Solid(new Mesh(form.Positions, [.. form.Indices], colours: [.. form.Positions.Select(place => place.X > Edge / 2 ? Tendon : Flesh)]));
        var face = muscle.Cut(new Plane(Vector3.UnitY, -Edge / 2), new CutLook(Red, Red, 0, Pale, Pale))!.Faces.Single().Picture;
        // One face must show both colours, so each is read at a point on its own end. Without such
        // a point, FindIndex gives -1 and the lookup throws.
        Assert.Equal([Red, Pale], ((float[])[0, Edge]).Select(x => face.Colours![Array.FindIndex(face.Positions, place => MathF.Abs(place.X - x) < 1e-4f)]));
    }

    [Fact]
    public void The_bark_of_a_lobe_is_as_thick_everywhere_and_missing_where_the_lobe_only_touches_the_next_one()
    {
        const uint Outside = 0xFF4050A0, Touching = 0xFFA0A8B0, Grey = 0xFF404040, White = 0xFFE0E0E0;
        const float Edge = 0.05f, Thickness = 0.003f;
        // A cube whose side at x = 0 touches its neighbour.
        var lobe = Box(new Vector3(Edge), normal => normal.X < 0 ? Touching : Outside);
        // Bark is expected where the outline has the Outside colour, and none where it has
        // Touching.
        var face = lobe.Cut(new Plane(Vector3.UnitY, -Edge / 2), new CutLook(White, 0, 0, Bark: new Bark(Grey, Thickness, Palest: 0.7f)))!.Faces.Single().Picture;

        Assert.All(face.Positions.Zip(face.Colours!), place =>
        {
            var (x, z) = (place.First.X, place.First.Z);
            // Distance to the nearest side with bark. The side at x = 0 is left out, so a point at
            // x = 0 and z = 0.02 has depth 0.02 and must be white.
            var depth = Math.Min(Edge - x, Math.Min(z, Edge - z));
            // Depths from 0.002 to 0.004 are not judged, because there the colour changes.
            if (MathF.Abs(depth - Thickness) > 0.001f) Assert.Equal(depth < Thickness ? Grey : White, place.Second);
        });
        // The check above would also pass if the face had no points along the touching side.
        Assert.Contains(face.Positions.Zip(face.Colours!), place => place.First.X < 0.0001f && place.Second == White);
    }

    [Fact]
    public void A_cut_that_passes_corners_by_a_hair_has_a_whole_face()
    {
        const int Corners = 12;
        // So small beside a radius of 1 that the two points where a corner's edges cross the plane
        // fall almost together. A direction taken from such a short piece of outline means little.
        const float Hair = 3e-9f;
        // A drum with a ring of corners that lie by a hair above the plane, each with two edges down to uneven ground.
        Vector3[] belt = [.. Enumerable.Range(0, Corners).Select(i => new Vector3(MathF.Cos(i * MathF.Tau / Corners), Hair, MathF.Sin(i * MathF.Tau / Corners)))];
        Vector3[] ground = [.. belt.Select((corner, i) => corner with { Y = -1 - i % 5 * 0.13f })];
        // Indices 0 to 11 are the belt, 12 to 23 the ground, 24 the top and 25 the bottom. Each
        // belt corner meets the ground corner below it and the one before that.
        int[] sides = [.. from i in Enumerable.Range(0, Corners)
                          let next = (i + 1) % Corners
                          from corner in new[] { i, 2 * Corners, next, i, next, Corners + i, next, Corners + next, Corners + i, Corners + i, Corners + next, 2 * Corners + 1 }
                          select corner];
        var drum = new Solid(new Mesh([.. belt, .. ground, Vector3.UnitY, -2 * Vector3.UnitY], sides));
        var face = drum.Cut(new Plane(Vector3.UnitY, 0), new CutLook(0, 0, 0.1f))!.Faces.Single().Picture;
        // The outline has radius 1; a point beyond 1.1 was thrown out by a bad direction.
        Assert.All(face.Positions, place => Assert.True(place.Length() < 1.1f));
    }

    [Fact]
    public void The_rim_of_a_thin_nerve_stays_within_it()
    {
        const float Breadth = 0.001f;
        // The rim asked for is twice the nerve's breadth, while only half of it fits between
        // outline and middle.
        var face = Box(new Vector3(Breadth, 1, Breadth), _ => 0).Cut(new Plane(Vector3.UnitY, -0.5f), new CutLook(0, 0, 2 * Breadth))!.Faces.Single().Picture;
        // Measured from the middle, the outline lies at 0.5 of the breadth; the rest is for
        // rounding.
        Assert.All(face.Positions, place => Assert.True(MathF.Max(MathF.Abs(place.X - Breadth / 2), MathF.Abs(place.Z - Breadth / 2)) < Breadth * 0.51f));
    }

    [Fact]
    public void A_sheet_is_never_filled_and_shows_how_thick_it_is_on_both_of_two_cuts()
    {
        const float Edge = 0.1f, Thickness = 0.002f;
        var look = new CutLook(0, 0, Thickness / 4, SheetThickness: Thickness);
        var skin = Box(new Vector3(Edge), _ => 0).Cut(new Plane(Vector3.UnitY, -Edge / 2), look)!.Cut(new Plane(Vector3.UnitX, -Edge / 2), look)!;

        // Each cut halves the other's outline, from 0.4 to 0.2 or 2 * Edge, so a strip along it
        // has an area of 0.0004. A filled face would have 0.005.
        Assert.All(skin.Faces, face => Assert.Equal(2 * Edge * Thickness, AreaOf(face.Picture), 1e-5f));
        // x = 0 is missing from the distances because the second cut took that side away.
        Assert.All(skin.Faces[0].Picture.Positions, place => Assert.True(MathF.Min(Edge - place.X, MathF.Min(place.Z, Edge - place.Z)) < Thickness * 1.01f));

        static float AreaOf(Mesh mesh) => mesh.Indices.Select(index => mesh.Positions[index]).Chunk(3)
            .Sum(triangle => Vector3.Cross(triangle[1] - triangle[0], triangle[2] - triangle[0]).Length() / 2);
    }

    /// <summary>
    /// At 0.9 the point lies 0.0005 deep, well within the white bark of 0.0025, so grey across the
    /// cord can only come from the pith's figure. At -0.9 the figure doesn't reach, and lengthwise
    /// it isn't shown. At 0 the point is deeper than the bark and grey both ways.
    /// </summary>
    [Theory]
    [InlineData(0.9f, "across")]
    [InlineData(-0.9f, "")]
    [InlineData(0, "across lengthwise")]
    public void A_cord_that_is_cut_across_shows_the_figure_in_it(float front, string grey)
    {
        const uint Grey = 0xFF404040, White = 0xFFE0E0E0;
        const float Half = 0.005f;
        var cord = Box(new Vector3(2 * Half, 0.1f, 2 * Half), _ => 0);
        var look = new CutLook(Grey, 0, 0, Bark: new Bark(White, Half / 2, Pith: new Pith(0.2f, (Vector2.Zero, Vector2.UnitY))));
        foreach (var (way, plane) in new[] { ("across", new Plane(Vector3.UnitY, -0.05f)), ("lengthwise", new Plane(Vector3.UnitX, -Half)) })
        {
            var face = cord.Cut(plane, look)!.Faces.Single().Picture;
            // Colours belong to corners, so the nearest corner stands for the place. Both planes
            // pass through that place.
            var nearest = face.Positions.Zip(face.Colours!).MinBy(place => Vector3.Distance(place.First, new Vector3(Half, 0.05f, Half * (1 + front))));
            Assert.Equal(grey.Contains(way) ? Grey : White, nearest.Second);
        }
    }

    [Fact]
    public void A_face_keeps_all_of_many_holes_open()
    {
        List<Vector2> points = [];
        // With four corners the size is doubled: a diamond reaching 100 from its middle, which
        // just holds the square from 0 to 100 where the holes lie.
        List<List<int>> rings = [Ring(50, 50, 50, 4, 1)];
        // Loops of bowel: round holes in rows, each seen past others.
        for (var i = 0; i < 49; i++) rings.Add(Ring(8 + i % 7 * 14 + i / 7 % 2 * 2, 8 + i / 7 * 14, 3 + i % 3, 7 + i % 5, -1));
        var triangles = FlatFiller.Fill([.. points], rings);
        // Holes have negative areas, so the sum of the rings is the area to fill. Overturned
        // triangles could hide an overlap in it, hence the next check.
        Assert.Equal(rings.Sum(Area), triangles.Chunk(3).Sum(Area), 0.01);
        Assert.All(triangles.Chunk(3), triangle => Assert.True(Area(triangle) > -0.001));

        List<int> Ring(float x, float y, float size, int corners, int way)
        {
            var first = points.Count;
            for (var i = 0; i < corners; i++) points.Add(new Vector2(x, y) + size * new Vector2(MathF.Cos(way * i * MathF.Tau / corners), MathF.Sin(way * i * MathF.Tau / corners)) * (corners == 4 ? 2 : 1));
            return [.. Enumerable.Range(first, corners)];
        }

        // Shoelace formula: positive for rings that run counterclockwise.
        double Area(IReadOnlyList<int> ring) => Enumerable.Range(0, ring.Count).Sum(i =>
        {
            Vector2 a = points[ring[i]], b = points[ring[(i + 1) % ring.Count]];
            return ((double)a.X * b.Y - (double)b.X * a.Y) / 2;
        });
    }

    /// <summary>From the origin; each side has corners of its own.</summary>
    private static Solid Box(Vector3 size, Func<Vector3, uint> colourOf)
    {
        List<Vector3> corners = [];
        List<uint> colours = [];
        foreach (var (normal, along) in new[] { (Vector3.UnitX, Vector3.UnitY), (Vector3.UnitY, Vector3.UnitZ), (Vector3.UnitZ, Vector3.UnitX) })
        {
            var across = Vector3.Cross(normal, along);
            foreach (var side in (float[])[-1, 1])
            {
                // The sign of side turns the winding round, so that opposite sides both look
                // outwards.
                Vector3[] square = [-along - across * side, along - across * side, along + across * side, -along + across * side];
                // Moves the cube from -1..1 to 0..size: for a size of 0.05, (1 + 1) * 0.05 / 2 =
                // 0.05.
                corners.AddRange(from corner in (int[])[0, 1, 2, 0, 2, 3] select (square[corner] + normal * side + Vector3.One) * size / 2);
                colours.AddRange(Enumerable.Repeat(colourOf(normal * side), 6));
            }
        }
        return new Solid(new Mesh([.. corners], [.. Enumerable.Range(0, corners.Count)], colours: [.. colours]));
    }
}
