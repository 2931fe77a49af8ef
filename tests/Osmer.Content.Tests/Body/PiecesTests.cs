/*
 * Checks that long shapes made of many pieces, and the excerpts taken from them near a point, give
 * the same distance and the same position along the fibre from one end to the other.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Tests.Body;

public sealed class PiecesTests
{
    /// <summary>Each runs from y = 0 to 203 and reaches 5 mm to the front, in more pieces than fill whole bundles.</summary>
    private static readonly Dictionary<string, Shape> Shapes = new()
    {
        ["tube"] = new Tube([[0, 0, 0, 5], [0, 100, 0, 5], [0, 203, 0, 5]]),
        ["band"] = new Band([[0, 0, 0, 12, 5], [0, 203, 0, 12, 5]], Vector3.UnitX, null, 2),
        ["boxy band"] = new Band([[0, 0, 0, 12, 5], [0, 203, 0, 12, 5]], Vector3.UnitX, null, 2.6f),
        ["sheet"] = new Sheet([[[-20, 0, 0, 5], [-20, 203, 0, 5]], [[20, 0, 0, 5], [20, 203, 0, 5]]]),
    };

    [Theory]
    [InlineData("tube")]
    [InlineData("band")]
    [InlineData("boxy band")]
    [InlineData("sheet")]
    public void A_long_shape_and_its_near_part_tell_distance_and_fibre_all_along(string name)
    {
        // Since 203 is 29 * 7, the steps land on both ends exactly.
        for (var y = 0f; y <= 203; y += 7)
        {
            // The surface lies at z = 5, so a point at z = 8 is 3 away from it.
            var point = new Vector3(0, y, 8);
            // The excerpt is centred 5 mm further on with a radius of 6, so the point is off its
            // centre but still within it.
            foreach (var shape in new[] { Shapes[name], Shapes[name].Near(point + new Vector3(0, 5, 0), 6) })
            {
                Assert.Equal(3, shape.Distance(point), 0.01f);
                Assert.Equal(y / 203, shape.FibreAt(point)!.Value.Along, 0.002f);
            }
        }
    }
}
