/*
 * Tests from which side, and how near, CloseLook shows a part that others may cover. Each test
 * places parts in a fresh body, calls Find with the part's name, lets 70 frames pass for the
 * movement, and reads the body's rotation or scale.
 */
using System.Numerics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Models;

public sealed class CloseLookTests
{
    [Theory]
    [InlineData("Leg", false)]
    [InlineData("Head_1", true)]
    public void What_is_looked_up_is_seen_beside_what_covers_it_but_what_may_still_load_changes_no_side(string cover, bool isFromFront)
    {
        using var body = new PartsFixture(isLandscape: true, moreRows: "update veva_noun set secondLoad = 'GG:JR';");
        RoomFit.Of(body.World)!.Enabled = true;
        // The cover gets the Arm's place, moved by 0.25 in z, so that it lies before the part as
        // seen from the front.
        body.View.CurrentModelData[cover].Transform.LocalPosition = body.View.CurrentModelData["Arm"].Transform.LocalPosition + new Vector3(0, 0, 0.25f);
        new CloseLook(body.View).Find(["Arm"]);
        body.Scenes.Viewer.Frames(70);
        // W is the cosine of half the angle, so a size above 0.999 means that the body is turned
        // by less than about five degrees and is seen from the front.
        Assert.Equal(isFromFront, MathF.Abs(body.View.ModelOperatorHandle!.newEntita.Transform.Rotation.W) > 0.999f);
    }

    [Theory]
    [InlineData(90, 0)]
    [InlineData(180, 180)]
    [InlineData(70, 70)]
    public void Nobody_is_led_to_a_side_that_hides_what_lies_open_in_front_but_to_the_back_or_between_front_and_side_he_is(float usual, float seen)
    {
        using var body = new PartsFixture(isLandscape: true);
        RoomFit.Of(body.World)!.Enabled = true;
        new CloseLook(body.View).Find(["Rib"], usual: Angles.FromEuler(0, usual, 0));
        body.Scenes.Viewer.Frames(70);
        // A quaternion and its negative are the same rotation, so the size of the dot product is
        // compared: 1 means that both agree.
        Assert.InRange(MathF.Abs(Quaternion.Dot(Angles.FromEuler(0, seen, 0), body.View.ModelOperatorHandle!.newEntita.Transform.Rotation)), 0.999f, 1.001f);
    }

    [Fact]
    public void What_lies_deep_behind_its_usual_side_leaves_more_of_the_body_to_be_seen()
    {
        using var body = new PartsFixture(isLandscape: true);
        RoomFit.Of(body.World)!.Enabled = true;
        var (part, cover) = (body.View.CurrentModelData["Arm"].Transform, body.View.CurrentModelData["Leg"].Transform);
        // The part is made small, then looked at twice: once open and once behind the cover. The
        // first scale is the measure, and the covered look must come out at 0.3 to 0.7 of it.
        part.LocalScale *= 0.1f;
        var open = ScaleAfterLook();
        cover.LocalPosition = part.LocalPosition + new Vector3(0, 0, 0.25f);
        Assert.InRange(ScaleAfterLook(), 0.3f * open, 0.7f * open);

        float ScaleAfterLook()
        {
            new CloseLook(body.View).Find(["Arm"], usual: Quaternion.Identity);
            body.Scenes.Viewer.Frames(70);
            return body.View.ModelOperatorHandle!.newEntita.Transform.LocalScale.Y;
        }
    }
}
