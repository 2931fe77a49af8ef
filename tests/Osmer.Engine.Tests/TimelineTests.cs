/*
 * Plays a clip on a small figure and checks where its bones, carried parts and skinned mesh end
 * up. The constructor builds both from PartSets and binds the clip's only track to the figure.
 * Tests then either let the clock drive the player through Run, or set Time and call Evaluate
 * themselves.
 */
using System.Numerics;

namespace Osmer.Engine.Tests;

public class TimelineTests
{
    private static readonly LocalPose Rest = new(Vector3.Zero, Quaternion.Identity, Vector3.One);
    private static readonly Mesh Triangle = new([new(-1, 0, 0), new(1, 0, 0), new(0, 1, 0)], [0, 1, 2]);

    private readonly World world = new();
    private readonly Entity figure;
    private readonly TimelinePlayer player;

    public TimelineTests()
    {
        // The tip of the triangle follows the hand, which hangs on the arm; its base stays.
        var skin = new Skin(Triangle, [0, 0, 0, 0, 0, 0, 0, 0, 2, 0, 0, 0], [1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0]);
        // "ring" rides on bone 2, one unit aside, while "probe" has no carrier and is moved by its
        // own channel.
        PartNode[] parts = [new() { Name = "flesh", Mesh = Triangle, Skin = skin }, new() { Name = "ring", Carrier = 2, Position = Vector3.UnitX }, new() { Name = "probe" }];
        figure = new PartSet("figure", parts)
        {
            Bones = [new("trunk", -1, Rest, Matrix4x4.Identity), new("arm", 0, Rest, Matrix4x4.Identity), new("hand", 1, Rest, Matrix4x4.Identity)],
        }.Instantiate(world);
        // Two keys from y = 0 to 4 within 2 s, so y is twice the time.
        Channel Rise(string target) => new(target, ChannelKind.Position, [0, 2], [Vector4.Zero, new(0, 4, 0, 0)]);
        player = new PartSet("clip", []) { Tracks = [new("track", [Rise("arm"), Rise("probe")])] }.Instantiate(world).Get<TimelinePlayer>()!;
        player.Bind(0, figure);
    }

    [Fact]
    public void It_moves_bones_and_parts_with_the_clock_and_stops_on_the_last_moment()
    {
        player.Play();
        Run(0.5);
        Assert.Equal(1, figure.Find("probe")!.Transform.Position.Y, 0.01);
        // Only the arm has a channel: it rises by 1, the hand inherits that and the ring adds its
        // offset in x.
        Assert.Equal(0, Vector3.Distance(new(1, 1, 0), figure.Find("ring")!.Transform.Position), 0.01);

        Run(2);
        Assert.False(player.IsPlaying);
        Assert.Equal(2, player.Time);
        Assert.Equal(4, figure.Find("ring")!.Transform.Position.Y, 0.01);
    }

    [Fact]
    public void A_ray_meets_the_mesh_where_its_bones_hold_it_also_when_it_was_hidden_meanwhile()
    {
        // The ray passes at y = 3. The tip lies at y = 1 at rest, at 5 after 2 s and at 2 after
        // 0.5 s, so only the second pose is hit.
        bool Hits() => world.Rays.Cast(new Ray(new(0, 3, -1), Vector3.UnitZ), out _);
        Assert.False(Hits());

        player.Time = 2;
        player.Evaluate();
        Assert.True(Hits());

        figure.Find("flesh")!.SetActive(false);
        // The pose changes while the mesh is hidden; a shape kept from before would still reach 5
        // and be hit.
        player.Time = 0.5f;
        player.Evaluate();
        figure.Find("flesh")!.SetActive(true);
        Assert.False(Hits());
        Assert.Equal(2, Bounds.Of(figure).Max.Y, 0.01);
    }

    private void Run(double seconds)
    {
        for (var i = 0; i < seconds * 50; i++)
        {
            world.Clock.Advance(0.02);
            world.Frame();
        }
    }
}
