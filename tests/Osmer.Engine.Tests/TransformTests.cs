/*
 * Checks the conventions for angles and the arithmetic of parents and children. Angles are given
 * in degrees, and results are compared by distance or as rotations, since rounding and equivalent
 * angles rule out exact equality.
 */
using System.Numerics;

namespace Osmer.Engine.Tests;

public class TransformTests
{
    /// <summary>
    /// In the last case z turns the x axis to y, x turns that to z, and y turns that back to x.
    /// Another order would end elsewhere.
    /// </summary>
    [Theory]
    [InlineData(0, 90, 0, 0, 0, -1)]
    [InlineData(0, 0, 90, 0, 1, 0)]
    [InlineData(90, 90, 90, 1, 0, 0)]
    public void Angles_are_applied_about_z_then_x_then_y(float x, float y, float z, float toX, float toY, float toZ)
    {
        var turned = Vector3.Transform(Vector3.UnitX, Angles.FromEuler(x, y, z));
        AssertNear(new Vector3(toX, toY, toZ), turned);
    }

    [Fact]
    public void Angles_come_back_as_the_same_rotation_between_0_and_360()
    {
        // The range includes -90 and 90, where y and z turn about the same axis and many pairs of
        // angles mean one rotation. Therefore the rotations are compared and not the angles.
        for (var x = -90; x <= 90; x += 15)
        {
            for (var y = -180; y < 360; y += 45)
            {
                for (var z = -180; z < 360; z += 45)
                {
                    var rotation = Angles.FromEuler(x, y, z);
                    var angles = Angles.ToEuler(rotation);
                    Assert.InRange(angles.X, 0, 359.999f);
                    Assert.InRange(angles.Y, 0, 359.999f);
                    Assert.InRange(angles.Z, 0, 359.999f);
                    // A quaternion and its negative are the same rotation, so the dot product may
                    // be 1 or -1.
                    Assert.InRange(MathF.Abs(Quaternion.Dot(rotation, Angles.FromEuler(angles))), 0.99999f, 1.00001f);
                }
            }
        }
    }

    [Fact]
    public void A_child_follows_its_parents_and_keeps_its_pose_when_it_changes_them()
    {
        var world = new World();
        var pivot = new Entity(world, "pivot");
        pivot.Transform.LocalPosition = new Vector3(0, 0, -4.5f);
        var child = new Entity(world, "child", pivot);
        child.Transform.LocalPosition = Vector3.UnitX;
        AssertNear(new Vector3(1, 0, -4.5f), child.Transform.Position);

        pivot.Transform.LocalEuler = new Vector3(0, 90, 0);
        // The quarter turn takes the child's offset from x to -z: -4.5 - 1 = -5.5.
        AssertNear(new Vector3(0, 0, -5.5f), child.Transform.Position);

        var other = new Entity(world, "other");
        other.Transform.LocalScale = new Vector3(2);
        other.Transform.LocalEuler = new Vector3(30, 40, 50);
        // Changing the parent must recompute the local pose against the new turn and the scale of
        // 2, so that the world pose stays.
        child.SetParent(other);
        AssertNear(new Vector3(0, 0, -5.5f), child.Transform.Position);
        AssertNear(new Vector3(0, 90, 0), child.Transform.Euler);
        AssertNear(Vector3.One, child.Transform.WorldScale);
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"expected {expected}, got {actual}");
}
