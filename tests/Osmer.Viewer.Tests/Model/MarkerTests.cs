/*
 * Tests how markers, entities with a ModelBtoHigh and drawings below them, get their outline and
 * their look. The first test switches the outline on and off; the second prepares a marker inside
 * a hidden set and checks it once the set is shown.
 */
using Osmer.Special;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Tests.Models;

public class MarkerTests
{
    [Fact]
    public void A_marker_is_outlined_with_all_that_hangs_on_it()
    {
        var world = new World();
        var marker = new Entity(world, "LV3");
        var ball = new Entity(world, "ball", marker).AddComponent<MeshDrawing>();
        var high = marker.AddComponent<ModelBtoHigh>();
        // As long as highlightable isn't set, the call must leave the ball without an outline.
        high.BecomeOutlineHigh();
        Assert.Null(ball.Outline);

        high.highlightable = marker.AddComponent<ObjectOutline>();
        high.BecomeOutlineHigh();
        Assert.Equal(new Colour(1f, 0.9215686f, 0.0156863f), ball.Outline);
        high.BecomeOutLineNormal();
        Assert.Null(ball.Outline);
    }

    [Fact]
    public void What_loads_below_another_page_appears_as_it_was_made_there()
    {
        using var viewer = new TestViewer();
        var set = new Entity(viewer.World, "set");
        // The set is hidden before its children are made, so they are set up while inactive, as
        // when a page loads below another one.
        set.SetActive(false);
        var point = new Entity(viewer.World, "point", set) { Tag = "ZSMXPoint" };
        var ball = new Entity(viewer.World, "ball", point).AddComponent<MeshDrawing>();
        point.AddComponent<Model>();
        set.AddComponent<ADDModelANDcollider>().List();
        Assert.Equal([point], set.AddComponent<SetZSBBpoint>().point);
        // The faded look is given while the marker is still hidden. Showing the marker and then
        // its set must neither undo it nor leave the ball inactive.
        point.AddComponent(new ModelBtoHigh { normalMat = PartLook.Own.Faded() }).BecomeNormal();
        point.SetActive(true);
        set.SetActive(true);
        Assert.Equal((true, PartLook.Own.Faded()), (ball.IsActiveAndEnabled, ball.Look));
    }
}
