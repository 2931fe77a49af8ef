/*
 * Checks the proportions of organs against figures from anatomy, in two ways. Some tests build a
 * part's mesh through SurfaceOf and measure its vertices, or slice it with a level plane through
 * CutAt; others ask the part's shape for its signed distance at chosen places, which is negative
 * inside. The parts come from the shared CourseTests.Parts. Lengths are millimetres: Y points up,
 * Z to the front, and X is positive on the body's left and negative on its right.
 */
using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Figures;

namespace Osmer.Content.Tests;

/// <summary>Measures by which doctors know an organ, taken from its surface at both levels of detail. Heights are those of the description.</summary>
public class OrganShapeTests
{
    [Theory]
    [InlineData("small")]
    [InlineData("full")]
    public void The_right_bronchus_leaves_the_trachea_more_steeply(string detail)
    {
        // Below the fork, where their inner walls run straight
        const float Upper = 1338, Lower = 1325;
        // The cuts lie 13 mm apart, and how far an inner wall moves outward between them gives its
        // slant. A shift of 7.5 mm means atan(7.5 / 13), about 30 degrees from the vertical.
        var (above, below) = (CutAt("trachea", Upper, detail), CutAt("trachea", Lower, detail));
        float right = Slant(-1), left = Slant(1);

        // The sum is the angle of the fork, and the difference shows that the left one leans
        // further out. Right 25 and left 42 pass with 67 and 17.
        Assert.InRange(right + left, 60, 75);
        Assert.InRange(left - right, 8, 30);
        Assert.InRange(Depth(-1), 13.5f, 17);
        Assert.InRange(Depth(-1) - Depth(1), 1.5f, 4);

        float Slant(int side) => float.RadiansToDegrees(MathF.Atan((InnerWall(below, side) - InnerWall(above, side)) / (Upper - Lower)));

        // Thickness from front to back in the lower cut, where the sign of X tells the two bronchi
        // apart.
        float Depth(int side) => below.Where(place => place.X * side > 0).Max(place => place.Z) - below.Where(place => place.X * side > 0).Min(place => place.Z);

        // Multiplying by the side makes outward positive for both, so the least value is the wall
        // nearest to the middle. With no place on that side, Min throws.
        static float InnerWall(List<Vector3> cut, int side) => cut.Select(place => place.X * side).Where(outward => outward > 0).Min();
    }

    /// <summary>At its root a lung is open where our own vessels and bronchi come in, and closes around them.</summary>
    [Theory]
    [InlineData("right", "trachea", -35, 1324.8f, -15)]
    [InlineData("right", "right_pulmonary_artery", -36.4f, 1322.2f, -0.6f)]
    [InlineData("right", "right_superior_pulmonary_vein", -37.8f, 1308.6f, 0)]
    [InlineData("right", "trachea", -35.2f, 1295.6f, -19.6f)]
    [InlineData("right", "right_inferior_pulmonary_vein", -37, 1290.6f, -7.6f)]
    [InlineData("left", "left_pulmonary_artery", 40, 1336.2f, -3.9f)]
    [InlineData("left", "trachea", 42, 1310.4f, -15.4f)]
    [InlineData("left", "left_superior_pulmonary_vein", 47, 1312.4f, -4)]
    [InlineData("left", "left_inferior_pulmonary_vein", 48.2f, 1291.6f, -8.6f)]
    public void What_a_lung_gets_enters_it_at_its_root(string side, string tube, float x, float y, float z)
    {
        // Widest is how far from the place lung may begin, Clear the least room between the place
        // and the walls of tube and lung.
        const float Widest = 10, Clear = 1;
        var place = new Vector3(x, y, z);
        // The field of the root and the lobes count together as the lung, so any of them may close
        // the ring around a tube.
        Shape[] lung = [CourseTests.Parts.Value[$"{side}_hilum"].Shape, .. LobesOf(side)];
        // Tested first, so that a tube which has moved is reported as such and not as a fault of
        // the lung.
        Assert.True(CourseTests.Parts.Value[tube].Shape.Distance(place) < -Clear, $"{tube} passes elsewhere");
        Assert.All(lung, piece => Assert.True(piece.Distance(place) > Clear));
        // Looks up, down, forward and back, but not along X, in which the tube comes in. In whole
        // steps from 1 to 10 mm each way must meet some piece of the lung, not necessarily the
        // same one.
        Assert.All((Vector3[])[Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ], way =>
            Assert.Contains(Enumerable.Range(1, (int)Widest), far => Array.Exists(lung, piece => piece.Distance(place + far * way) < 0)));
    }

    /// <summary>Whoever looks at a lung from the middle sees its root as one field, on which no lobe comes through.</summary>
    [Theory]
    [InlineData("left", 1, 20, 1332, 1297)]
    [InlineData("right", -1, 15, 1328, 1296)]
    public void No_fissure_crosses_the_root_of_a_lung(string side, int outward, float from, int top, int bottom)
    {
        const float Deep = 60, Step = 0.25f, Middle = -9;
        var (field, lobes) = (CourseTests.Parts.Value[$"{side}_hilum"].Shape, LobesOf(side));
        // Both ends count: 1297 to 1332 makes 36 heights.
        Assert.All(Enumerable.Range(0, top - bottom + 1).Select(i => bottom + i), height =>
        {
            // Walks outward from near the middle, as the eye would look, in steps short enough to
            // notice a thin edge of a lobe.
            for (var x = from; x < Deep; x += Step)
            {
                var place = new Vector3(x * outward, height, Middle);
                // The field is asked before the lobes, so a lobe that begins at the same step or
                // behind it is hidden and does not count. The return ends this height only.
                if (field.Distance(place) < 0) return;
                Assert.All(lobes, lobe => Assert.True(lobe.Distance(place) > 0, $"A lobe shows at {place}"));
            }
        });
    }

    /// <summary>From the front no gap shows that would look like an open mouth.</summary>
    [Fact]
    public void Membrane_closes_the_larynx_between_its_cartilages()
    {
        // This gives 19 columns and 17 rows, so 323 lines of sight.
        const int Side = 9, Lower = 1434, Upper = 1450;
        const float Front = 52, Within = 32;
        Shape[] wall = [.. ((string[])["thyroid_cartilage", "cricoid_cartilage", "cricothyroid_ligament", "conus_elasticus"]).Select(part => CourseTests.Parts.Value[part].Shape)];
        // Each line runs backwards in half millimetres, from 52 to 32.5, and has to meet one of
        // the four parts on its way.
        Assert.All(from x in Enumerable.Range(-Side, 2 * Side + 1) from y in Enumerable.Range(Lower, Upper - Lower + 1) select (x, y), place =>
            Assert.Contains(Enumerable.Range(0, (int)(Front - Within) * 2), i => Array.Exists(wall, shape => shape.Distance(new(place.x, place.y, Front - i / 2f)) < 0)));
    }

    /// <summary>Seen from the front, neither a bulge nor a notch.</summary>
    [Fact]
    public void The_right_lungs_front_edge_runs_down_in_one_line()
    {
        const float Straight = 6;
        Shape[] lobes = [CourseTests.Parts.Value["right_lung_upper"].Shape, CourseTests.Parts.Value["right_lung_middle"].Shape];
        // At ten heights from 1270 to 1342 this finds the first whole millimetre from the middle
        // at which either lobe fills any depth from 35 to 69. X is negated because the lung is the
        // right one. First throws if a height meets no lobe.
        var edge = Enumerable.Range(0, 10).Select(i => 1270 + 8 * i).Select(height => Enumerable.Range(15, 40).First(outward =>
            Enumerable.Range(35, 35).Any(depth => Array.Exists(lobes, lobe => lobe.Distance(new(-outward, height, depth)) < 0)))).ToList();
        // Edges from 18 to 23 mm pass with a spread of 5, while 18 to 24 fail.
        Assert.True(edge.Max() - edge.Min() < Straight, string.Join(' ', edge));
    }

    [Theory]
    [InlineData("small")]
    [InlineData("full")]
    public void The_prostate_lies_round_the_urethra_most_of_it_behind(string detail)
    {
        // A cut holds only the points where edges of triangles cross the plane, and few of them
        // have X at exactly zero. Hence a band of 3 mm to either side stands for the median plane.
        const float Median = 3;
        foreach (var height in (float[])[834, 841, 848])
        {
            var (prostate, urethra) = (DepthsAt("prostate"), DepthsAt("male_urethra"));
            // The greatest Z is the front face and the least the back one, so these are the
            // thicknesses of the gland before and behind the tube.
            var (before, behind) = (prostate.Max() - urethra.Max(), urethra.Min() - prostate.Min());
            Assert.True(before > 5 && behind > before, $"At {height} {before:0.0} mm lie before it and {behind:0.0} behind");

            List<float> DepthsAt(string part) => [.. CutAt(part, height, detail).Where(place => MathF.Abs(place.X) < Median).Select(place => place.Z)];
        }
    }

    /// <summary>A chestnut with its point down, by which it is told from a bladder.</summary>
    [Theory]
    [InlineData("small")]
    [InlineData("full")]
    public void The_prostate_is_a_flat_cone_with_a_groove_behind(string detail)
    {
        // Lobe is how far beside the groove the back is measured. Vertices within Ducts of the
        // middle are left out of the height.
        const float Lobe = 8, Ducts = 4;
        var surface = SurfaceOf("prostate", detail);
        Assert.InRange(surface.Bounds.Size.X, 35, 42);
        var heights = surface.Positions.Where(place => MathF.Abs(place.X) > Ducts).Select(place => place.Y).ToList();
        Assert.InRange(heights.Max() - heights.Min(), 28, 34);

        List<Vector3> below = CutAt("prostate", 832, detail), above = CutAt("prostate", 848, detail);
        // The lower cut has to be clearly narrower than the upper one: 20 mm below and 38 above
        // give 0.53.
        Assert.InRange(Width(below) / Width(above), 0.4f, 0.75f);
        Assert.InRange(above.Max(place => place.Z) - above.Min(place => place.Z), 22, 31);
        // Z grows towards the front, so a groove makes the back in the middle greater than that
        // beside it. 40 against 38 is a groove of 2 mm.
        Assert.InRange(Back(0) - Back(Lobe), 1, 4);

        static float Width(List<Vector3> cut) => cut.Max(place => place.X) - cut.Min(place => place.X);

        // The inner Abs folds both halves together: 8 takes places from 5 to 11 mm on either side,
        // 0 those within 3 mm of the middle.
        float Back(float outward) => above.Where(place => MathF.Abs(MathF.Abs(place.X) - outward) < 3).Min(place => place.Z);
    }

    /// <summary>
    /// The bounds fit millilitres, whereas places are in millimetres.
    /// </summary>
    [Theory]
    [InlineData("small")]
    [InlineData("full")]
    public void The_thyroid_gland_is_as_large_as_an_adults(string detail) => Assert.InRange(SurfaceOf("thyroid_gland", detail).Volume, 12, 20);

    [Fact]
    public void When_the_body_stands_the_cartilages_of_the_ribs_stay_smooth_bars_and_take_the_wall_of_the_belly_along()
    {
        // They get a little shorter, for the ribs come nearer to the breastbone. Muscles shift on them by less than they are thick.
        const float Pressed = 0.75f, Thick = 4;
        // Cartilages 2 to 4 are tested for their volume only, those from 5 on also for keeping to
        // the muscle.
        const int FirstOfWall = 5;
        var posture = Description.Read(Path.Combine(SampleContentTests.Root(), "content", "body")).Posture;
        Assert.All(Enumerable.Range(2, 9), rib =>
        {
            Part cartilage = CourseTests.Parts.Value[$"rib_cartilage_{rib}"], muscle = CourseTests.Parts.Value["transversus_abdominis"];
            var described = SurfaceOf(cartilage.Name, "small");
            var standing = posture.Moved(cartilage, [described])[0];
            Assert.True(standing.Volume > Pressed * described.Volume, $"That of rib {rib} keeps {standing.Volume / described.Volume:P0}");
            // Moves each vertex once with the cartilage and once as if it belonged to the muscle.
            // The mean distance between the two is how far the muscle shifts on it. Zip needs both
            // meshes to hold their vertices in the same order.
            var apart = described.Positions.Zip(standing.Positions, (place, moved) => Vector3.Distance(posture.Moved(muscle, place), moved)).Average();
            Assert.True(rib < FirstOfWall || apart < Thick, $"That of rib {rib} leaves the muscles on it by {apart:0.0} mm");
        });
    }

    /// <summary>If it were longer, the kneecap would ride high.</summary>
    [Fact]
    public void The_ligament_below_the_kneecap_is_as_long_as_that_to_one_and_a_fifth()
    {
        const float Touch = 1;
        var kneecap = SurfaceOf("patella", "full").Positions;
        var tip = kneecap.MinBy(place => place.Y);
        // The lower end is the highest vertex of the ligament that lies within 1 mm of the
        // shinbone or inside it.
        var end = SurfaceOf("patellar_ligament", "full").Positions.Where(place => CourseTests.Parts.Value["tibia"].Shape.Distance(place) < Touch).MaxBy(place => place.Y);
        // Divides the ligament's length by the height of the kneecap: 50 to 45 gives 1.11 and
        // passes, 55 to 45 gives 1.22 and fails.
        Assert.InRange(Vector3.Distance(tip, end) / (kneecap.Max(place => place.Y) - tip.Y), 0.95f, 1.2f);
    }

    /// <summary>Beside a groove it would be a cord between two bands.</summary>
    [Theory]
    [InlineData("small")]
    [InlineData("full")]
    public void The_sheaths_of_the_belly_meet_in_a_linea_alba_that_is_broad_above_the_navel(string detail)
    {
        Assert.True(HalfBreadth(1100) > 2 * HalfBreadth(965));

        float HalfBreadth(float height)
        {
            var seam = CutAt("linea_alba", height, detail);
            var (front, middle) = (seam.Max(place => place.Z), seam.Average(place => place.Z));
            // Only the layer before the middle of the seam counts. Its least X is the edge towards
            // the middle, where the linea alba begins to show.
            var edge = CutAt("rectus_sheath", height, detail).Where(place => place.Z > middle).MinBy(place => place.X);
            // The edge has to overlap the seam and lie within 2 mm of its front face, or a step
            // would show between them.
            Assert.True(edge.X < seam.Max(place => place.X) && MathF.Abs(edge.Z - front) < 2, $"At {height} the sheath ends at {edge:0.0}, {front:0.0} in front");
            return edge.X;
        }
    }

    /// <summary>No lobe hangs free, and most of the gland lies above and outside of the nipple, as her breast hangs.</summary>
    [Theory]
    [InlineData("small")]
    [InlineData("full")]
    public void The_mammary_gland_is_one_mass_and_largest_towards_the_armpit(string detail)
    {
        var surface = SurfaceOf("mammary_gland", detail);
        // Move changes the arrays of the mesh itself, so all that follows measures her form and
        // not that of the description.
        Figure.MeasuresOf(Path.Combine(SampleContentTests.Root(), "content", "figures", "woman")).Move(surface.Positions, surface.Normals);
        var nipple = surface.Positions.MaxBy(place => place.Z);
        // Half the length of the cross product is a triangle's area: sides of 3 and 4 at a right
        // angle give 6. Its first corner alone decides to which quarter it belongs.
        var areas = Enumerable.Range(0, surface.Triangles.Length / 3).Select(triangle =>
        {
            var (a, b, c) = (Corner(3 * triangle), Corner(3 * triangle + 1), Corner(3 * triangle + 2));
            return (IsOuter: a.X > nipple.X, IsUpper: a.Y > nipple.Y, Area: Vector3.Cross(b - a, c - a).Length() / 2);
        }).ToList();
        var quarters = areas.GroupBy(triangle => (triangle.IsOuter, triangle.IsUpper)).ToDictionary(quarter => quarter.Key, quarter => quarter.Sum(triangle => triangle.Area));

        // The seams of the texture part the vertices, not the gland.
        var places = surface.Positions.Distinct().Select((place, i) => (place, i)).ToDictionary(entry => entry.place, entry => entry.i);
        // Vertices at equal places become one, and the triangles are renumbered to match, so that
        // pieces joined only across a seam count as connected.
        var whole = new Mesh { Positions = [.. places.Keys], Triangles = Array.ConvertAll(surface.Triangles, vertex => places[surface.Positions[vertex]]) };
        // At most one piece can hold more than half of the area. If none is swept away at that
        // limit, the gland is in one piece.
        Assert.Equal(whole.Triangles.Length, Crumbs.Swept(whole, quarters.Values.Sum() / 2).Length);
        Assert.Equal((true, true), quarters.MaxBy(quarter => quarter.Value).Key);

        Vector3 Corner(int at) => surface.Positions[surface.Triangles[at]];
    }

    [Theory]
    [InlineData("breast")]
    [InlineData("mammary_gland")]
    public void Nothing_of_the_breast_comes_through_her_skin(string part)
    {
        const float Below = 0.5f, Armpit = 60;
        var skin = CourseTests.Parts.Value["female_skin_chest"].Shape;
        // The vertex that comes nearest to the skin, or furthest through it, decides. Those at a Z
        // of 60 or less are not looked at.
        Assert.InRange(SurfaceOf(part, "full").Positions.Where(place => place.Z > Armpit).Max(skin.Distance), float.MinValue, -Below);
    }

    private static Shape[] LobesOf(string side) => [.. CourseTests.Parts.Value.Values.Where(part => part.Belly == $"{side}_lung").Select(part => part.Shape)];

    /// <summary>Where a level plane meets the surface.</summary>
    private static List<Vector3> CutAt(string part, float height, string detail)
    {
        // Walks the three edges of each triangle, the last leading back to the first corner. Only
        // edges that rise through the plane count: neighbours run along a shared edge in opposite
        // directions, so a crossing is not taken twice, and level edges, which would divide by
        // zero, drop out.
        var surface = SurfaceOf(part, detail);
        return
        [
            .. from corner in Enumerable.Range(0, surface.Triangles.Length)
               let one = surface.Positions[surface.Triangles[corner]]
               let other = surface.Positions[surface.Triangles[corner % 3 == 2 ? corner - 2 : corner + 1]]
               where one.Y < height && other.Y >= height
               select Vector3.Lerp(one, other, (height - one.Y) / (other.Y - one.Y)),
        ];
    }

    private static Mesh SurfaceOf(string part, string detail) =>
        new MeshBuilder([.. CourseTests.Parts.Value.Values]).Build(CourseTests.Parts.Value[part], Detail.Named(detail))[0];
}
