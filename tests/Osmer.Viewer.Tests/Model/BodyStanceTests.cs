/*
 * Checks that on the way between two stances of a body, near or far, the head stays within one
 * unit of the middle and the feet stay below it.
 */
using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Tests.Models;

public sealed class BodyStanceTests
{
    [Theory]
    [InlineData(1f, 8f)]
    [InlineData(8f, 1f)]
    [InlineData(1f, 1f)]
    public void What_is_in_sight_before_and_after_a_journey_stays_in_sight_on_the_way(float before, float after)
    {
        // The whole body, and its head alone in the same place.
        var (feet, middle, head) = (new Vector3(0, -0.9f, 0), Vector3.Zero, new Vector3(0, 0.8f, 0));
        BodyStance from = StanceOf(before), to = StanceOf(after);
        // Steps of 0.125 add up without rounding, so the loop does reach 1 and tests nine stances.
        for (var share = 0f; share <= 1f; share += 0.125f)
        {
            var now = from.Towards(to, middle, share);
            Assert.InRange(now.Place(head).Y, -1f, 1f);
            Assert.True(now.Place(feet).Y < now.Place(head).Y);
        }

        Assert.Equal(to.Position, from.Towards(to, middle, 1f).Position);

        // An enlarged body is moved so that its head is in the middle: at scale 8 it stands at y
        // -6.4, and 8 x 0.8 brings the head back to 0.
        BodyStance StanceOf(float scale) => new(scale > 1f ? -head * scale : Vector3.Zero, Quaternion.Identity, scale);
    }
}
