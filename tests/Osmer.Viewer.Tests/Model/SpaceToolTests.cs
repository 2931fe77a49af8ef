/*
 * Checks the wheel's scaling, turning about a centre and moving the body's origin, on a body with
 * one part from BodyBench. Where a point should stay still, its world position is compared before
 * and after, because the body's own transform does change.
 */
using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Tests.Models;

public sealed class SpaceToolTests : IDisposable
{
    private readonly BodyBench bench = new();

    public void Dispose() => bench.Dispose();

    [Theory]
    [InlineData(1, 1.01f)]
    [InlineData(-1, 0.99f)]
    public void A_step_of_the_wheel_scales_by_a_percent(int turn, float scale)
    {
        bench.Body.AddComponent(new ChangeScale { mMoveObject = bench.Body, camera = bench.Eye });
        bench.Hand.Viewer.Frames();
        // One notch up must give 1.01 and one down 0.99. The depth is multiplied by the same
        // factor, as scaling about the origin also moves the body along the line to it.
        bench.Hand.Input.WheelTurn(new(0, turn));
        bench.Hand.Viewer.Frames(2);
        Assert.Equal(scale, bench.Body.Transform.LocalScale.X, 0.0001f);
        // Without a background the anchor is the origin.
        Assert.Equal(BodyMotion.StandardDepth * scale, bench.Body.Transform.Position.Z, 0.0001f);
    }

    [Fact]
    public void On_a_screen_on_its_side_a_drag_upwards_turns_the_body_across_and_the_centre_stays()
    {
        var (body, centre) = (bench.Body.Transform, bench.Part.Transform.Position);
        // The upward drag of -60 at speed 0.5 becomes a turn of 30 degrees about Y.
        BodyMotion.RotateAround90(body, centre, 0, -60, 0.5f);
        Assert.Equal(30, body.Euler.Y, 0.01f);
        Assert.True(Vector3.Distance(centre, bench.Part.Transform.Position) < 0.001f);

        BodyMotion.RotateAround3D(body, 60, -40, 0.5f);
        Assert.Equal(10, body.Euler.X, 0.01f);
    }

    [Fact]
    public void The_origin_goes_to_the_middle_of_what_is_drawn_and_that_stays()
    {
        bench.Part.AddComponent(new MeshDrawing { Mesh = MeshShapes.Ball(0.4f) });
        var before = bench.Part.Transform.Position;
        VexaSpaceTools.AutoUpdateCenterOfModels(bench.Body);
        Assert.True(Vector3.Distance(before, bench.Part.Transform.Position) < 0.001f);
        Assert.True(Vector3.Distance(before, bench.Body.Transform.Position) < 0.001f);
    }
}
