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
        high.BecomeOutlineHigh();
        Assert.Null(ball.Outline);

        high.highlightable = marker.AddComponent<ObjectOutline>();
        high.BecomeOutlineHigh();
        Assert.Equal(new Colour(1f, 0.9215686f, 0.0156863f), ball.Outline);
        high.BecomeOutLineNormal();
        Assert.Null(ball.Outline);
    }
}
