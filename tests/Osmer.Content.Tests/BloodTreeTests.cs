using System.Numerics;
using Osmer.Content.Blood;
using Osmer.Content.Body;

namespace Osmer.Content.Tests;

public class BloodTreeTests
{
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, -1)]
    public void Pulses_count_on_from_the_trunk_into_a_branch_that_is_described_the_other_way_round(bool runsOut, int sign)
    {
        List<float[]> trunk = Curve.Through([[0, 0, 0, 2], [0, 200, 0, 2]]), branch = Curve.Through([[100, 100, 0, 2], [0, 100, 0, 2]]);
        var blood = BloodTree.Fill([branch, trunk], [Vector3.Zero], runsOut, Vector3.One);

        var tip = Array.IndexOf(blood.Positions, blood.Positions.MaxBy(point => point.X));
        Assert.Equal(sign * 200, blood.Textures[tip].X * BloodTree.PulseLength, tolerance: 12f);
    }
}
