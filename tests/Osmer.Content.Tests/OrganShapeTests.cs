using System.Numerics;
using Osmer.Content.Body;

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
        var (above, below) = (CutAt("trachea", Upper, detail), CutAt("trachea", Lower, detail));
        float right = Slant(-1), left = Slant(1);

        Assert.InRange(right + left, 60, 75);
        Assert.InRange(left - right, 8, 30);

        float Slant(int side) => float.RadiansToDegrees(MathF.Atan((InnerWall(below, side) - InnerWall(above, side)) / (Upper - Lower)));

        static float InnerWall(List<Vector3> cut, int side) => cut.Select(place => place.X * side).Where(outward => outward > 0).Min();
    }

    [Theory]
    [InlineData("small")]
    [InlineData("full")]
    public void The_prostate_lies_round_the_urethra_most_of_it_behind(string detail)
    {
        const float Median = 3;
        foreach (var height in (float[])[834, 841, 848])
        {
            var (prostate, urethra) = (DepthsAt("prostate"), DepthsAt("male_urethra"));
            var (before, behind) = (prostate.Max() - urethra.Max(), urethra.Min() - prostate.Min());
            Assert.True(before > 5 && behind > before, $"At {height} {before:0.0} mm lie before it and {behind:0.0} behind");

            List<float> DepthsAt(string part) => [.. CutAt(part, height, detail).Where(place => MathF.Abs(place.X) < Median).Select(place => place.Z)];
        }
    }

    [Theory]
    [InlineData("small")]
    [InlineData("full")]
    public void The_thyroid_gland_is_as_large_as_an_adults(string detail) => Assert.InRange(SurfaceOf("thyroid_gland", detail).Volume, 12, 20);

    [Fact]
    public void The_cartilages_of_the_ribs_stay_smooth_bars_when_the_body_stands()
    {
        // They get a little shorter, for the ribs come nearer to the breastbone.
        const float Pressed = 0.75f;
        var posture = Description.Read(Path.Combine(SampleContentTests.Root(), "content", "body")).Posture;
        var shares = from rib in Enumerable.Range(2, 9)
                     let described = SurfaceOf($"rib_cartilage_{rib}", "small")
                     select (Rib: rib, Share: posture.Moved(CourseTests.Parts.Value[$"rib_cartilage_{rib}"], [described])[0].Volume / described.Volume);
        Assert.All(shares, cartilage => Assert.True(cartilage.Share > Pressed, $"That of rib {cartilage.Rib} keeps {cartilage.Share:P0}"));
    }

    /// <summary>Where a level plane meets the surface.</summary>
    private static List<Vector3> CutAt(string part, float height, string detail)
    {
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
