/*
 * Gathers operations that share little else into one table of name, expected and actual value, and
 * compares them in one pass. The fixture supplies the world and screen that some of them need.
 */
using System.Numerics;
using System.Xml.Linq;
using Osmer.Courseware;
using Osmer.Courseware.PPTPlayer;
using Osmer.Special;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Tests.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Util;

/// <summary>What the program offers to callers to come, and doesn't call itself.</summary>
public sealed class OfferedOperationsTests : IDisposable
{
    private readonly InterfaceFixture bench = new();

    public void Dispose() => bench.Dispose();

    [Fact]
    public void They_compute_what_they_say()
    {
        // Parsing with an exact format checks the layout of the text too, and gives a time in
        // whole seconds.
        var second = DateTime.ParseExact(CameraParamsOpera.GetCurrentTime(), "HH:mm:ss yyyy/MM/dd", null);
        var camera = camera_params.Parse(CameraParamsOpera.standardParams)!;
        var red = new Picture(1, 1, [255, 0, 0, 255]);
        // The red picture is stretched to 20 by 20 and starts at x -10, y 2040, so it covers x up
        // to 9 and is cut off at the edges. Pixel (9, 2047) is red, while (10, 2047) and (9, 2039)
        // lie just outside.
        var map = NewQZDTest.MapWith(red, -10, 2040, 20);
        var (from, to) = (PanelRect.Of(new Entity(bench.Viewer.World, "from")), PanelRect.Of(new Entity(bench.Viewer.World, "to")));
        (from.Pivot, from.AnchorMax, from.AnchoredPosition, to.SizeDelta) = (new(1, 0), new(0.5f, 1), new(30, 40), new(7, 8));
        // Pivot, anchors and position are copied, but the target keeps its own size of 7 by 8.
        UIManager.CopyRect(from, to);

        (string What, object Expected, object Actual)[] cases =
        [
            ("the time now", second, AudioController.GetUnixDateTime(AudioController.GetCurrentTimeUnix())),
            ("a stored time", new DateTime(1970, 1, 2, 0, 0, 1), AudioController.GetUnixDateTime(86401)),
            ("a colour", new Colour(1, 0.2f, 0), ModelController.getColor(XElement.Parse("""<Line R="255" G="51"/>"""))),
            ("a camera", new CameraParamsVector3(0, 0, -4.5f, 0, 0, 0, 1, 1, 1, 0, 0, 0), new CameraParamsVector3(camera)),
            ("a picture over the edge", (red[0, 0], Colour.Clear, Colour.Clear), (map[9, 2047], map[10, 2047], map[9, 2039])),
            ("a point of the screen", new Vector2(1024, 0), UIManager.GetPositionbyInput(from, new Vector3(512, 768, 0))),
            ("a copied place", (from.Pivot, from.AnchorMin, from.AnchorMax, new Vector2(30, 40), new Vector2(7, 8)), (to.Pivot, to.AnchorMin, to.AnchorMax, to.AnchoredPosition, to.SizeDelta)),
        ];
        // The name is compared along with the value, so that a failure says which case it was.
        Assert.All(cases, entry => Assert.Equal((entry.What, entry.Expected), (entry.What, entry.Actual)));
    }
}
