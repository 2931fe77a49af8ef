/*
 * Checks who hears a tap when a module has switched its own handler on over that of the scene. The
 * module hears it only while its view is in sight. Slides that hide the body, or a scene laid over
 * it, give the taps back to the scene until they are gone.
 */
using System.Numerics;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Scene;

public sealed class OwnGestureTests : IDisposable
{
    private readonly SceneFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void A_module_has_the_taps_to_itself_while_its_view_is_in_sight()
    {
        var (taps, page, heard) = (EventController.Instance.oneClickEventQueue, new Page(), "");
        fixture.Viewer.Context.Neighbours.Slides = page;
        taps.addController("scene", _ => heard += "scene", WINDOWS_MODE.FULLSCREEN);
        OwnGestures.Switch(taps, "module", Hear, isOn: true);
        Assert.Equal("module", Tap());

        page.HidesBody = true;
        Assert.Equal("scene", Tap());
        // It may begin while nothing is seen of it.
        OwnGestures.Switch(taps, "module", Hear, isOn: true);
        Assert.Equal("scene", Tap());
        page.HidesBody = false;
        Assert.Equal("module", Tap());

        fixture.Add("SEARCH", AddScentType.Overlay);
        fixture.Settle();
        Assert.Equal("scene", Tap());
        fixture.Scenes.RemoveScene();
        fixture.WaitFor(() => FrontView.OwnScene is null);
        Assert.Equal("module", Tap());
        OwnGestures.Switch(taps, "module", Hear, isOn: false);
        Assert.Equal("scene", Tap());

        void Hear(Vector3 place) => heard += "module";

        string Tap()
        {
            fixture.Viewer.Frames();
            // Emptied after the frame and just before the tap, so a tap heard by both handlers, or
            // twice by one, would show as a longer word.
            heard = "";
            taps.Execute(Vector3.Zero, WINDOWS_MODE.IN_MODEL_WIN);
            taps.finalEXEC();
            return heard;
        }
    }

    private sealed class Page : ISlides
    {
        public bool HidesBody { get; set; }
    }
}
