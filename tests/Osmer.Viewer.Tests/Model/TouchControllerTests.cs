/*
 * Plays mouse and finger scripts, or calls the touch controller directly, and checks how the body
 * turns, scales and moves. The controller is one shared instance, so the constructor initialises
 * it again for each test's new bench. Points that must keep their place are first converted into
 * the coordinates of ModelParent, then back to the world or the screen after the gesture. The last
 * tests save the pose as text through CameraTextOf and check that such a text restores it, or
 * leaves it alone when it can't be used.
 */
using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Tests.Models;

public sealed class TouchControllerTests : IDisposable
{
    private readonly BodyBench bench = new();
    /// <summary>
    /// Field initialisers run in order, so the bench exists before the instance is read, and both
    /// before Init is called.
    /// </summary>
    private readonly TouchController touch = TouchController.instance;

    public TouchControllerTests()
    {
        touch.Init();
        bench.Body.World.Clock.Advance(0);
    }

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// Sideways, 100 pixels to the right give 335, which is -25 degrees, and 10 to the left give
    /// 2.5. Upwards, 30 pixels give about -8.33 degrees. In the drag to 104,200 the 4 pixels
    /// sideways turn nothing, because the larger direction alone counts. The last case follows the
    /// first one's path in the script's other notation and must turn the body equally.
    /// </summary>
    [Theory]
    [InlineData("L100,100 200,100 l", 0, 335)]
    [InlineData("L100,100 90,100 l", 0, 2.5)]
    [InlineData("L100,100 100,130 l", 351.667, 0)]
    [InlineData("L100,100 104,200 l", 332.222, 0)]
    [InlineData("a100,100 a200,100 -a", 0, 335)]
    public void A_drag_turns_the_front_along_with_the_hand(string drag, float pitch, float yaw)
    {
        // Pressed beside the body, so that it has no centre.
        bench.Hand.Play(drag);
        var angles = bench.Body.Transform.Euler;
        Assert.Equal((pitch, yaw, 0f), (angles.X, angles.Y, angles.Z), new Near(0.01f));
    }

    [Fact]
    public void The_chosen_centre_stays_where_it_is()
    {
        var part = bench.Part.AddComponent<Model>();
        touch.SetChangeRotateCenter(part);
        var place = part.Transform.Position;
        // Fifty turns let small errors add up, so a slow drift of the centre would show.
        for (var i = 0; i < 50; i++) touch.roration(default, new Vector3(37, 23, 0));
        Assert.True(Vector3.Distance(place, part.Transform.Position) < 1e-4f);
        // Proves that the body did turn; a controller that did nothing would also have kept the
        // part in place.
        Assert.NotEqual(0, bench.Body.Transform.Euler.Y);

        touch.SetChangeRotateCenter(null);
        // Starts the next measurement from zero, so that the angle below comes from one call.
        bench.Body.Transform.Rotation = Quaternion.Identity;
        var marker = new Entity(bench.World, "Marker", bench.ModelParent);
        touch.SetChangeRotateCenter(true, marker);
        touch.roration(default, new Vector3(10, 0, 0));
        // The formula gives about 1.786 degrees backwards, which the range of 0 to 360 shows as
        // 358.214.
        Assert.Equal(360 - 10 / 2f / 2 * (10 / 7f) * 0.5f, bench.Body.Transform.Euler.Y, 0.001f);

        // A destroyed marker is still the chosen centre, and turning must then do nothing.
        // Choosing no centre with false and null makes turning work again.
        marker.DestroyNow();
        var pose = bench.Body.Transform.LocalToWorld;
        touch.roration(default, new Vector3(10, 0, 0));
        Assert.Equal(pose, bench.Body.Transform.LocalToWorld);
        touch.SetChangeRotateCenter(false, null);
        touch.roration(default, new Vector3(10, 0, 0));
        Assert.NotEqual(pose, bench.Body.Transform.LocalToWorld);
    }

    [Theory]
    [InlineData(1f)]
    [InlineData(30f)]
    [InlineData(2000f)]
    public void The_point_under_the_wheel_stays_there_at_any_size(float scale)
    {
        bench.Body.Transform.LocalScale = new Vector3(scale);
        // Puts the part's centre straight ahead, farther back the larger it is: -4.9 at scale 1
        // and -16.5 at scale 30. The scale has to be set first, since it moves the part as well.
        bench.Body.Transform.Position -= bench.Part.Transform.Position - new Vector3(0, 0, -4.5f - 0.4f * scale);
        var pointer = new Vector3(600, 400, 0);
        // The point is kept in the parent's own coordinates, so it follows the body through
        // scaling and moving. The pointer must hit the body, or this throws.
        var knuckle = bench.ModelParent.Transform.ToLocal(BodyHits.Find(pointer)!.Value.Point);
        for (var turn = 0; turn < 10; turn++)
        {
            bench.World.Input.WheelTurn(new(0, turn < 6 ? 1 : -1));
            bench.Hand.Play("600,400");
            var seen = bench.ScreenPlace(bench.ModelParent.Transform.ToWorld(knuckle));
            Assert.True(Vector2.Distance(new(seen.X, seen.Y), new(600, 400)) < 1, $"it went to {seen}");
        }
        // Six notches up and four down give 1.1^6 * 0.9^4, about 1.162 times the first scale. The
        // tolerance grows with the scale.
        Assert.Equal(scale * MathF.Pow(1.1f, 6) * MathF.Pow(0.9f, 4), bench.Body.Transform.LocalScale.Z, scale * 0.001f);
    }

    [Fact]
    public void At_the_smallest_size_the_body_goes_back_to_its_depth_and_no_further()
    {
        bench.Body.Transform.LocalScale = new Vector3(0.5f);
        bench.Body.Transform.Position = new Vector3(0, 0, -4.45f);
        var closer = new MultifingersPosition(false, []);
        // A call moves the body back by 0.03, from -4.45 to -4.48. The next would reach -4.51 but
        // is held at -4.5, and the one after that must change nothing.
        touch.zoom(closer, -10);
        Assert.Equal(-4.48f, bench.Body.Transform.Position.Z, 0.0001f);
        touch.zoom(closer, -10);
        touch.zoom(closer, -10);
        Assert.Equal((-4.5f, 0.5f), (bench.Body.Transform.Position.Z, bench.Body.Transform.LocalScale.Z));
    }

    [Fact]
    public void The_body_follows_two_fingers()
    {
        var before = bench.ScreenPlace(BodyHits.Find(new(600, 450, 0))!.Value.Point);
        var held = bench.ModelParent.Transform.ToLocal(BodyHits.Find(new(600, 450, 0))!.Value.Point);
        bench.Hand.Play("R600,450 620,440 640,430 r");
        var after = bench.ScreenPlace(bench.ModelParent.Transform.ToWorld(held));
        // The path from 600,450 to 640,430 is 40 and -20 pixels, and the held point must have gone
        // as far. The zeros just fill the third place that Near compares.
        Assert.Equal((40f, -20f, 0f), (after.X - before.X, after.Y - before.Y, 0f), new Near(0.5f));
    }

    [Fact]
    public void Nothing_that_hands_do_loses_the_body_for_good()
    {
        var home = CameraTextOf(bench);
        // The seed is fixed, so the step number in a failure leads back to the same gestures.
        var random = new Random(7);
        for (var i = 0; i < 3600; i++)
        {
            var point = new Vector3(random.Next(1280), random.Next(720), 0);
            bench.World.Input.MouseMove(new(point.X, point.Y));
            if (i % 50 == 0) bench.Hand.Viewer.Frames();
            switch (random.Next(4))
            {
                case 0: touch.zoom(new MultifingersPosition(random.Next(2) == 0, []), random.Next(-900, 900)); break;
                case 1: touch.MouseRollWheelProc(random.Next(-5, 6), point); break;
                case 2: touch.pan(point, new Vector3(random.Next(1280), random.Next(720), 0)); break;
                default:
                    touch.SelectRotationCenter(point);
                    touch.roration(point, new Vector3(random.Next(-300, 300), random.Next(-300, 300), 0));
                    break;
            }
            var body = bench.Body.Transform;
            // One NaN or infinity in the position, scale or rotation makes the whole sum not
            // finite, so one check covers them.
            Assert.True(body.LocalScale.Z > 0 && float.IsFinite(body.Position.LengthSquared() + body.LocalScale.Z + body.Rotation.Length()), $"step {i}");
        }
        var opera = bench.Hand.Viewer.Root.AddComponent<CameraParamsOpera>();
        // However far the gestures took the body, the text saved at the start must bring back
        // exactly the same pose.
        opera.ChangeCamera(home);
        Assert.Equal(home, CameraTextOf(bench));
    }

    /// <summary>
    /// The texts are blank, without the needed fields, with a scale of zero, with NaN, and without
    /// parent_pos. The pose must not change even in part, and the log must not be empty.
    /// </summary>
    [Theory]
    [InlineData("   ")]
    [InlineData("""{"camera_pos":{}}""")]
    [InlineData("""{"parent_pos":{"x":0,"y":0,"z":-4.5},"parent_rot":{"x":0,"y":0,"z":0},"parent_scale":{"x":0,"y":0,"z":0},"child_pos":{"x":0,"y":0,"z":-4.5}}""")]
    [InlineData("""{"parent_pos":{"x":NaN,"y":0,"z":-4.5},"parent_rot":{"x":0,"y":0,"z":0},"parent_scale":{"x":1,"y":1,"z":1},"child_pos":{"x":0,"y":0,"z":-4.5}}""")]
    [InlineData("""{"parent_rot":{"x":0,"y":0,"z":0},"parent_scale":{"x":1,"y":1,"z":1},"child_pos":{"x":0,"y":0,"z":-4.5}}""")]
    public void A_camera_text_that_cant_be_used_leaves_the_body_where_it_is(string text)
    {
        bench.Hand.Viewer.Root.AddComponent<CameraParamsOpera>();
        var pose = CameraTextOf(bench);
        CameraParamsOpera.instance!.ChangeCamera(text);
        Assert.Equal(pose, CameraTextOf(bench));
        Assert.NotEmpty(bench.Hand.Viewer.Log);
    }

    private static string CameraTextOf(BodyBench bench) => BodyPose.Write(bench.Body.Transform, bench.ModelParent.Transform);

    /// <summary>
    /// Compares by the shortest way round the circle: for 359.995 and 0 it gets 899.995 % 360 - 180
    /// = -0.005, which is within 0.01, where plain subtraction would see almost a full turn.
    /// </summary>
    private sealed class Near(float tolerance) : IEqualityComparer<(float, float, float)>
    {
        public bool Equals((float, float, float) a, (float, float, float) b) =>
            Is(a.Item1, b.Item1) && Is(a.Item2, b.Item2) && Is(a.Item3, b.Item3);

        /// <summary>
        /// Values within a tolerance can't be given matching hashes by their numbers, and equal
        /// values must share a hash, so it is the same for all.
        /// </summary>
        public int GetHashCode((float, float, float) value) => 0;

        // Angles run in a circle.
        private bool Is(float a, float b) => Math.Abs((a - b + 540) % 360 - 180) < tolerance;
    }
}
