/*
 * Checks how a camera turns points of the world into points of the screen and back. The
 * constructor sets up a screen of 1000 by 500 and a main camera at the origin, which the tests
 * share as their starting point.
 */
using System.Numerics;

namespace Osmer.Engine.Tests;

public class CameraTests
{
    private readonly World world = new();
    private readonly Camera camera;

    public CameraTests()
    {
        world.Screen.Resize(1000, 500);
        var entity = new Entity(world, "Main Camera") { Tag = Camera.MainTag };
        // Half a turn makes the camera look along negative z, so a point at z -4.5 lies at depth
        // 4.5 and one at z 1 behind it.
        entity.Transform.LocalEuler = new Vector3(0, 180, 0);
        camera = entity.AddComponent<Camera>();
    }

    [Fact]
    public void The_bodys_left_is_on_the_right_of_the_screen()
    {
        // The body's left is world -x when it faces the camera.
        var left = camera.WorldToScreen(new Vector3(-0.5f, 0.2f, -4.5f));

        Assert.True(left.X > 500 && left.Y > 250, $"{left}");
        Assert.Equal(4.5f, left.Z, 4);
        Assert.True(camera.WorldToScreen(new Vector3(0, 0, 1)).Z < 0, "behind the camera");
        Assert.Same(camera, Camera.Main(world));
    }

    [Fact]
    public void Points_of_the_screen_and_of_the_world_belong_together()
    {
        camera.ViewRect = new Rect(0.5f, 0, 0.5f, 1);
        foreach (var point in (Vector3[])[new(0, 0, -4.5f), new(0.3f, -0.4f, -2f), new(-20, 30, -2500)])
        {
            var seen = camera.WorldToScreen(point);
            // The tolerance grows with the distance: about 0.25 for the point at -2500.
            Assert.True(Vector3.Distance(point, camera.ScreenToWorld(seen)) < point.Length() * 1e-4f);
            var ray = camera.ScreenToRay(new Vector2(seen.X, seen.Y));
            // The cross product of two unit vectors is as long as the sine of the angle between
            // them.
            Assert.True(Vector3.Cross(ray.Direction, Vector3.Normalize(point - ray.Origin)).Length() < 1e-4f);
        }

        // The view fills the right half, from 500 to 1000, so its middle is at 750.
        Assert.Equal(750, camera.WorldToScreen(new Vector3(0, 0, -1)).X, 3);
    }
}
