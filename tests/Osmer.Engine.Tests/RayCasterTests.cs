/*
 * Casts rays against colliders in a small world and compares the hits with what the geometry gives
 * by calculation. Put builds a part that can be both drawn and hit; the tests then move, flatten,
 * switch or destroy parts and ask world.Rays again. xUnit makes a new instance for each test, so
 * no test meets the parts of another. Within one test, the parts of a finished round must be
 * destroyed before the next round casts.
 */
using System.Numerics;

namespace Osmer.Engine.Tests;

public class RayCasterTests
{
    private static readonly Mesh Ball = MeshShapes.Ball(1f, 24);

    private readonly World world = new();

    [Fact]
    public void Hits_the_same_points_however_the_body_stands()
    {
        // A ball that is stretched, turned, mirrored or hung below a moved anchor: its surface is known exactly.
        (Vector3 Scale, Vector3 Euler, bool Anchored)[] cases =
            [(Vector3.One, default, false), (new(2, 2, 2), new(10, 20, 30), true), (new(-1, 1, 1), default, true), (new(-1.5f, 1.5f, 1.5f), new(0, 90, 0), false)];
        foreach (var (scale, euler, anchored) in cases)
        {
            var pivot = new Entity(world, "Pivot");
            if (anchored) pivot.AddComponent<PoseAnchor>();
            var part = Put("Part", new Vector3(1, 0, 0), pivot);
            pivot.Transform.LocalPosition = new Vector3(0, 3, 10);
            pivot.Transform.LocalScale = scale;
            pivot.Transform.LocalEuler = euler;
            // Read only now, since the pivot's pose, set after the part was put in, moves the part
            // as well.
            var centre = part.Transform.Position;

            Assert.True(world.Rays.Cast(new Ray(centre - new Vector3(0, 0, 50), Vector3.UnitZ), out var hit));
            Assert.Same(part, hit.Entity);
            // The ball has radius 1, so at scale 2 the ray meets it after 50 - 2 = 48. Abs is for
            // the mirrored cases: -1.5 gives 48.5.
            Assert.Equal(50f - MathF.Abs(scale.X), hit.Distance, 0.02f);
            Assert.True(Vector3.Distance(hit.Normal, -Vector3.UnitZ) < 0.15f, $"normal {hit.Normal} at scale {scale}");
            // One hundredth of the radius above the top there is nothing left to hit.
            Assert.False(world.Rays.Cast(new Ray(centre + new Vector3(0, MathF.Abs(scale.X) * 1.01f, -50), Vector3.UnitZ), out _));
            pivot.DestroyNow();
        }
    }

    [Fact]
    public void Meets_every_triangle_of_tiny_long_and_flat_meshes()
    {
        foreach (var scale in (Vector3[])[Vector3.One, new(0.001f), new(1f, 0.001f, 0.02f), new(1f, 1f, 0f), new(0f, 1f, 1f)])
        {
            // The scale goes into the points themselves and not into the transform. A factor of 0
            // presses the ball flat, and UnitX moves it off the origin.
            var mesh = Ball.Moved([.. Ball.Positions.Select(point => point * scale + Vector3.UnitX)]);
            var part = new Entity(world, "Part");
            part.AddComponent(new MeshCollider { Mesh = mesh });
            var direction = Vector3.Normalize(new Vector3(0.3f, -0.2f, 1f));
            for (var i = 0; i < mesh.Indices.Length; i += 3)
            {
                // A triangle pressed to a line has a zero cross product, whose normal is NaN. The
                // "is not >" below is true for NaN, so it is passed over too.
                Vector3 a = mesh.Positions[mesh.Indices[i]], b = mesh.Positions[mesh.Indices[i + 1]], c = mesh.Positions[mesh.Indices[i + 2]];
                // What is seen from its edge alone may be missed.
                if (MathF.Abs(Vector3.Dot(Vector3.Normalize(Vector3.Cross(b - a, c - a)), direction)) is not > 0.05f) continue;
                // The ray starts 3 before the triangle's middle. Another triangle may lie nearer,
                // so the distance has only an upper bound.
                Assert.True(world.Rays.Cast(new Ray((a + b + c) / 3f - 3f * direction, direction), out var hit), $"triangle {i / 3} at scale {scale}");
                Assert.True(hit.Distance < 3.0001f);
            }

            part.DestroyNow();
        }
    }

    [Fact]
    public void Slips_through_no_seam()
    {
        Put("Part", default);
        var missed = 0;
        for (var i = 0; i < Ball.Indices.Length; i++)
        {
            // The edge from this corner to the next one of its triangle; the last corner goes back
            // to the first, so 5 pairs with 3.
            var (start, end) = (Ball.Positions[Ball.Indices[i]], Ball.Positions[Ball.Indices[i % 3 == 2 ? i - 2 : i + 1]]);
            // Eighths are exact in binary, so share reaches 1 and both ends of the edge are tried.
            for (var share = 0f; share <= 1; share += 0.125f)
                if (!world.Rays.Cast(Through(Vector3.Lerp(start, end, share)), out _, 3)) missed++;
        }
        Assert.Equal(0, missed);

        static Ray Through(Vector3 point) => new(point * 3, Vector3.Normalize(-point));
    }

    [Fact]
    public void Sees_only_what_is_switched_on_in_the_layers_asked_for()
    {
        var near = Put("Near", new Vector3(0, 0, 5));
        var far = Put("Far", new Vector3(0, 0, 9));
        far.Layer = 3;
        var ray = new Ray(Vector3.Zero, Vector3.UnitZ);
        var hits = new List<RayHit>();

        Assert.Equal(["Near", "Far"], Names(ray, hits));
        Assert.Equal(2, world.Rays.CastAll(ray, hits, maxDistance: 9f));
        // Far begins at 8 and Near at 4. Near's back at 6 is in reach as well, yet a part counts
        // once.
        Assert.Equal(1, world.Rays.CastAll(ray, hits, maxDistance: 7f));
        Assert.True(world.Rays.Cast(ray, out var hit, layerMask: 1 << 3) && hit.Entity == far);

        // The collider decides what is hit, so switching off the drawing changes nothing.
        near.Get<MeshDrawing>()!.Enabled = false;
        Assert.Equal(["Near", "Far"], Names(ray, hits));
        near.Get<MeshCollider>()!.Enabled = false;
        Assert.Equal(["Far"], Names(ray, hits));
        far.SetActive(false);
        Assert.Empty(Names(ray, hits));
        near.Get<MeshCollider>()!.Enabled = true;
        far.SetActive(true);
        // Pressed flat in y, the part lies edge-on to the ray and is not to be hit.
        far.Transform.LocalScale = new Vector3(1, 0, 1);
        Assert.Equal(["Near"], Names(ray, hits));
        near.DestroyNow();
        Assert.Empty(Names(ray, hits));
    }

    [Fact]
    public void Tells_the_place_in_the_texture()
    {
        var plate = new Entity(world, "Plate");
        plate.Transform.LocalPosition = new Vector3(0, 0, 2);
        plate.AddComponent(new MeshCollider { Mesh = MeshShapes.Plate(2f, 1f) });

        Assert.True(world.Rays.Cast(new Ray(new Vector3(0.5f, 0.25f, 0), Vector3.UnitZ), out var hit));
        // The plate is 2 wide and 1 high around its middle: (0.5 + 1) / 2 and (0.25 + 0.5) / 1
        // both give 0.75.
        Assert.Equal(0.75f, hit.TextureCoordinate.X, 3);
        Assert.Equal(0.75f, hit.TextureCoordinate.Y, 3);
    }

    private IEnumerable<string> Names(Ray ray, List<RayHit> hits)
    {
        world.Rays.CastAll(ray, hits);
        // The names are read from the list when they are enumerated, so they must be used before
        // the next cast refills it.
        return hits.Select(hit => hit.Entity.Name);
    }

    private Entity Put(string name, Vector3 position, Entity? parent = null)
    {
        var entity = new Entity(world, name, parent);
        entity.Transform.LocalPosition = position;
        entity.AddComponent(new MeshDrawing { Mesh = Ball });
        entity.AddComponent(new MeshCollider { Mesh = Ball });
        return entity;
    }
}
