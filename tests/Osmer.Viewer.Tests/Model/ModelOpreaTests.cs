/*
 * Tests ModelOprea, which turns, moves and scales a target by touch and wheel. The gestures are
 * written as text that GestureBench plays: a letter with a point sets a finger there, and a minus
 * lifts it.
 */
using System.Numerics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Tests.Core;

namespace Osmer.Viewer.Tests.Models;

public sealed class ModelOpreaTests : IDisposable
{
    private readonly GestureBench hand = new();

    public void Dispose() => hand.Dispose();

    [Fact]
    public void It_turns_moves_and_scales_its_object_and_puts_it_back()
    {
        var target = new Entity(hand.Viewer.World, "Target");
        var companion = new Entity(hand.Viewer.World, "Companion");
        target.Transform.Position = Vector3.One;
        var operation = new Entity(hand.Viewer.World, "Operation");
        // The operation is held inactive until InitData has given it its objects. Switching it off
        // at the end is what puts the target back.
        operation.SetActive(false);
        var oprea = operation.AddComponent<ModelOprea>();
        oprea.InitData(target, [companion]);
        operation.SetActive(true);

        // Dragging turns nothing until isRotate is set; after that, 30 pixels upwards turn the
        // target by 10 degrees around x.
        hand.Play("a100,100 a110,200 -a");
        Assert.Equal(0, target.Transform.Euler.Length());
        oprea.isRotate = true;
        hand.Play("a100,100 a100,130 -a");
        Assert.Equal(10, target.Transform.Euler.X, 0.001f);

        // The fingers part from 100 to 120 pixels and scale both objects by 1.008. When both then
        // move 10 pixels to the right, only the target follows, from x 1 to 21.
        hand.Play("a100,100 b200,100 a90,100+b210,100 -a -b");
        Assert.Equal((1.008f, 1.008f), (target.Transform.LocalScale.X, companion.Transform.LocalScale.X));
        hand.Play("a100,100 b200,100 a110,100+b210,100 -a -b");
        Assert.Equal((21f, 0f), (target.Transform.Position.X, companion.Transform.Position.X));

        for (var i = 0; i < 100; i++)
        {
            hand.Input.WheelTurn(new(0, -1));
            hand.Viewer.Frames();
        }
        // A hundred turns backwards can't shrink the target without end: it stops just below half
        // its size.
        Assert.InRange(target.Transform.LocalScale.X, 0.47f, 0.5f);

        operation.SetActive(false);
        Assert.Equal(Vector3.One, target.Transform.Position);
    }
}
