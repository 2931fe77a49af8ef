/*
 * Checks which touches and mouse moves the gesture controllers hand to the body and which stay
 * with the user interface. Most tests put LeftHalf in the place of the real interface, so that all
 * to the left of x 640 counts as a panel. One test uses a real UiSystem to try the hit test
 * itself. GestureBench plays the input, and the handlers' notes are compared with Take.
 */
using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Core;

public sealed class GesturesOverUiTests : IDisposable
{
    private readonly GestureBench bench = new();
    private readonly LeftHalf ui;

    public GesturesOverUiTests()
    {
        bench.Viewer.Context.Neighbours.PointerOverUi = ui = new LeftHalf(bench.Input);
        bench.ListenToOneFinger(GestureBench.Main);
        bench.ListenToOneFinger(LateUpdateEventController.Instance);
        bench.Listen(GestureBench.Main.UIClickDownEventQueue, "ui");
        bench.Listen(GestureBench.Main.MouseRollWheelQueue, "wheel");
    }

    public void Dispose() => bench.Dispose();

    [Fact]
    public void A_press_on_a_panel_reaches_only_the_queue_of_the_UI()
    {
        bench.Play("L50,50");
        Assert.Equal("ui(50,50)", bench.Take());
        bench.Play("l");
        // Only the press is kept from the body's handlers; the release is still told, so a handler
        // never waits for it in vain.
        Assert.Equal("up(50,50)", bench.Take());

        bench.Input.WheelTurn(new(0, 1));
        bench.Play("50,50");
        Assert.Equal("", bench.Take());
        bench.Input.WheelTurn(new(0, 1));
        bench.Play("700,50");
        Assert.Equal("wheel(700,50)", bench.Take());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_control_takes_its_touches_and_leaves_the_rest_to_the_body(bool isPanel)
    {
        var real = new UiSystem(bench.Viewer.World, UiFolder.Find());
        bench.Viewer.Context.Neighbours.PointerOverUi = new PointerOverUi(real);
        (isPanel ? real.Panels.Root : real.Pages).AddChild(new UiButton { Size = new(400, 400) });
        bench.Play("a50,700");
        Assert.Equal("ui(50,700)", bench.Take());
        bench.Play("-a a50,50");
        Assert.StartsWith("up(50,700) down(50,50)", bench.Take());
    }

    [Fact]
    public void Outside_the_model_window_a_panel_covers_nothing_and_a_pen_may_draw_over_it()
    {
        GestureBench.Main.SetSpecialWindowForPenDraw(true, 100);
        // The panel covers both points, but with the pen's window set only 50,50 still goes to it.
        bench.Play("L150,150 l");
        Assert.StartsWith("down(150,150)", bench.Take());
        bench.Play("L50,50");
        Assert.Equal("ui(50,50)", bench.Take());
        bench.Play("l");
        bench.Take();

        ModelDisplayWindow.DisableTouchEvent();
        bench.Play("L50,50");
        Assert.StartsWith("down(50,50)", bench.Take());
        ModelDisplayWindow.SetWithRect(new Rect(100, 50, 200, 300));
        // The edges do not belong to the window: with x 100 and width 200, both 100 and 300 lie
        // outside.
        Assert.True(ModelDisplayWindow.isInWindow(new(101, 51, 0)));
        Assert.False(ModelDisplayWindow.isInWindow(new(100, 51, 0)));
        Assert.False(ModelDisplayWindow.isInWindow(new(300, 200, 0)));
    }

    [Fact]
    public void A_floating_menu_is_told_once_of_a_touch_outside_it()
    {
        GestureBench.Main.SetAnyTouchEvent("menu", () => bench.Heard.Add("close"));
        // The target lies below the menu, so this touch must not close it. Without a target the
        // next touch closes it, and the one after that finds the event already used up.
        ui.TouchTarget = "menu/item";
        bench.Play("L50,50 l");
        Assert.DoesNotContain("close", bench.Take());
        ui.TouchTarget = null;
        bench.Play("L700,50 l L700,50 l");
        Assert.Single(bench.Heard, "close");
    }

    private sealed class LeftHalf(InputState input) : IPointerOverUi
    {
        public string? TouchTarget { get; set; }

        object? IPointerOverUi.TouchTarget => TouchTarget;

        /// <summary>
        /// Targets are written as paths here, so "menu/item" lies below "menu", but "menu" not
        /// below itself.
        /// </summary>
        public bool IsBelow(object component, object ancestor) => ((string)component).StartsWith(ancestor + "/");

        public bool IsOverPanel(int? finger) => input.MousePosition.X < 640;
    }
}
