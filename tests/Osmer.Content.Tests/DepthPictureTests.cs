/*
 * Checks with three squares of 200 by 200 that DepthPicture.LookAt names what hides an answer, if
 * it may go; seen from behind, at 180 degrees, nothing lies in front.
 */
using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Challenge;

namespace Osmer.Content.Tests;

public class DepthPictureTests
{
    [Theory]
    [InlineData(0, true, "cover", true)]
    [InlineData(0, false, "", false)]
    [InlineData(180, true, "", true)]
    public void What_lies_over_an_answer_as_the_camera_sees_it_is_taken_away_if_it_may_go(float turn, bool mayGo, string hidden, bool isPlain)
    {
        // From the front, "cover" overlaps the answer from 10 to 200 and counts; "grazing"
        // overlaps it only from 0 to 5 and must not.
        var picture = new DepthPicture(
            [("answer", Square(0, 0)), ("cover", Square(10, 20)), ("grazing", Square(-195, 20))], Engine.Angles.FromEuler(new(0, turn, 0)), 1);
        var sighting = picture.LookAt("answer", _ => mayGo);
        Assert.Equal((hidden, isPlain), (string.Join(',', sighting.Hidden), sighting.IsPlain));
    }

    private static Mesh Square(float x, float z) => new()
    {
        Positions = [new Vector3(x, 0, z), new(x + 200, 0, z), new(x + 200, 200, z), new(x, 200, z)],
        Triangles = [0, 1, 2, 0, 2, 3],
    };
}
