/*
 * Tests the queues that hold the handlers of gestures, timers and keys. For a gesture queue,
 * Execute chooses the handlers that suit the point and the window mode, and finalEXEC runs them;
 * Raise does both and returns what was heard. Other tests send input through GestureBench, so that
 * the order within a frame and the lapse of time are tested too. Names matter throughout, because
 * a queue recognises a handler by its name when it is added again, removed or filtered.
 */
using System.Numerics;

namespace Osmer.Viewer.Tests.Core;

public sealed class HandlerQueueTests : IDisposable
{
    private readonly GestureBench bench = new();
    private readonly EventExeQueue<Vector3, Vector3> queue = new();
    private readonly Vector3 point = new(50, 50, 0);

    public void Dispose() => bench.Dispose();

    [Fact]
    public void Each_handler_hears_its_window_and_its_view()
    {
        Add("inside", WINDOWS_MODE.IN_MODEL_WIN);
        Add("outside", WINDOWS_MODE.OUT_MODEL_WIN);
        Add("anywhere", WINDOWS_MODE.FULLSCREEN);
        // A handler with a view is chosen by the view alone: this one is heard in both modes
        // below, although it was added for the outside.
        queue.addController("bound", _ => bench.Heard.Add("bound"), WINDOWS_MODE.OUT_MODEL_WIN, new View(0, 100));
        queue.addController("elsewhere", _ => bench.Heard.Add("elsewhere"), WINDOWS_MODE.FULLSCREEN, new View(100, 200));
        queue.addController("two values", (_, _) => bench.Heard.Add("two values"), WINDOWS_MODE.FULLSCREEN);

        Assert.Equal("inside anywhere bound", Raise(WINDOWS_MODE.IN_MODEL_WIN));
        Assert.Equal("outside anywhere bound", Raise(WINDOWS_MODE.OUT_MODEL_WIN));
        // A filter lets only the named handler through, and that one does not suit this mode, so
        // nothing is heard.
        queue.addFilter("outside");
        Assert.Equal("", Raise(WINDOWS_MODE.IN_MODEL_WIN));
        queue.removeFilter("outside");
        queue.Pause();
        Assert.Equal("", Raise(WINDOWS_MODE.FULLSCREEN));
    }

    [Fact]
    public void The_first_of_a_name_stays_and_newcomers_take_the_place_freed_last()
    {
        foreach (var name in new[] { "a", "b", "c", "d" }) Add(name);
        queue.addController("a", _ => bench.Heard.Add("late a"), WINDOWS_MODE.FULLSCREEN);
        // The cast picks the overload for handlers of one value, as a bare null would fit both.
        queue.removeController("b", (Action<Vector3>?)null);
        queue.removeController("c", (Action<Vector3>?)null);
        foreach (var name in new[] { "x", "y", "z" }) Add(name);
        // The place of c was freed last and goes to x, then y gets that of b. With no place left,
        // z goes to the end.
        Assert.Equal("a y x d z", Raise(WINDOWS_MODE.FULLSCREEN));
    }

    [Fact]
    public void A_handler_that_throws_costs_the_others_nothing_and_runs_once()
    {
        queue.addController("bad", _ => throw new InvalidOperationException("on purpose"), WINDOWS_MODE.FULLSCREEN);
        // What is removed while the handlers run was chosen already.
        queue.addController("remover", _ => queue.removeController("good", (Action<Vector3>?)null), WINDOWS_MODE.FULLSCREEN);
        Add("good");
        Assert.Equal("good", Raise(WINDOWS_MODE.FULLSCREEN));
        Assert.Single(bench.Viewer.Log, line => line.Contains("on purpose"));
        // A second run without Execute finds nothing to do; if "bad" had stayed in the list, it
        // would be logged again.
        queue.finalEXEC();
        Assert.Single(bench.Viewer.Log, line => line.Contains("on purpose"));
    }

    [Fact]
    public void A_pinch_reaches_the_view_in_which_both_fingers_lie()
    {
        var zoom = GestureBench.Main.twofingerZoomEventQueue;
        zoom.addController("left", (_, _) => bench.Heard.Add("left"), WINDOWS_MODE.IN_MODEL_WIN, new View(0, 100));
        zoom.addController("right", (_, _) => bench.Heard.Add("right"), WINDOWS_MODE.IN_MODEL_WIN, new View(100, 200));
        // Both fingers move in one frame, and all their positions lie at x 100 or more, so the
        // left view hears nothing.
        bench.Play("a140,50 b160,50 a130,50+b170,50");
        Assert.Equal("right", bench.Take());
    }

    [Fact]
    public void Timers_run_before_gestures_newest_first_and_none_is_lost()
    {
        var timers = GestureBench.Main.systemTimerQueue;
        bench.ListenToOneFinger(GestureBench.Main);
        timers.registerOnetimeTimer("old", 0, () => bench.Heard.Add("old"));
        timers.registerOnetimeTimer("new", 0, () => bench.Heard.Add("new"));
        // It is newer than "old" and "new" and runs before them, so they are heard only if its
        // exception is caught.
        timers.registerOnetimeTimer("bad", 0, () => throw new InvalidOperationException("on purpose"));
        timers.registerOnetimeTimer("cancelled", 0, () => bench.Heard.Add("cancelled"));
        timers.cancelOnetimeTimer("cancelled");
        bench.Play("L10,10");
        Assert.Equal("new old down(10,10)", bench.Take());

        for (var i = 0; i < 150; i++) timers.registerOnetimeTimer($"{i}", 0.005f, () => bench.Heard.Add("x"));
        bench.Play("0.01s");
        Assert.Equal(150, bench.Heard.Count);
        bench.Take();

        // 0.095 lies between two frames of 0.01 seconds, so rounding cannot push the call out of
        // the tenth frame.
        timers.registerCycletimeTimer("cycle", 0.095f, () => bench.Heard.Add("cycle"));
        bench.Play("0.1s");
        Assert.Equal("cycle", bench.Take());
        bench.Play("0.3s");
        Assert.Equal("cycle cycle cycle", bench.Take());
    }

    [Fact]
    public void Keys_fire_their_last_handler_once_a_press_and_only_while_nothing_else_is_used()
    {
        var keys = GestureBench.Main.systemKeyEventQueue;
        var trigger = new TriggerKeys();
        trigger.addOR(new KeyboardKeys(Key.Space));
        trigger.addOR(new KeyboardKeys(Key.Enter));
        keys.addController("next", _ => bench.Heard.Add("never"), trigger, WINDOWS_MODE.IN_MODEL_WIN);
        // Unlike in the gesture queues, the later handler of a name replaces the earlier one. It
        // gets the combination that was pressed, here Enter, the second of the two alternatives.
        keys.addController("next", held => bench.Heard.Add($"{held.andKeys[0]}"), trigger, WINDOWS_MODE.OUT_MODEL_WIN);

        Press(Key.Enter);
        Assert.Equal("Enter", bench.Take());
        // While the mouse button is held, the key is ignored; after its release it is the filter
        // for another name that silences it.
        bench.Play("L10,10");
        Press(Key.Space);
        bench.Play("l");
        keys.addFilter("other");
        Press(Key.Space);
        Assert.Equal("", bench.Take());
    }

    [Fact]
    public void A_handler_added_again_takes_the_place_of_the_one_that_waits_for_its_removal()
    {
        var facade = new ConcreteEventController();
        var clicks = GestureBench.Main.oneClickEventQueue;
        bench.Listen(clicks, "other");
        // Both delegates have the same method on different objects, so they share a name and the
        // second can be taken for the first.
        Player first = new("first", bench.Heard), second = new("second", bench.Heard);
        facade.AddControllerWithFilter(clicks, first.Swipe, WINDOWS_MODE.FULLSCREEN);
        facade.RemoveController(clicks, first.Swipe);
        // The removal is delayed: 0.3 seconds later the first handler still answers, and its
        // filter still mutes "other". The removal that waits must not strike the second handler,
        // which is added meanwhile.
        bench.Play("0.3s L1,1 l");
        facade.AddControllerWithFilter(clicks, second.Swipe, WINDOWS_MODE.FULLSCREEN);
        bench.Play("0.6s L1,1 l");
        Assert.Equal("first second", bench.Take());
        facade.RemoveController(clicks, second.Swipe);
        bench.Play("0.6s L1,1 l");
        Assert.Equal("other(1,1)", bench.Take());
    }

    [Fact]
    public void System_actions_run_one_a_frame()
    {
        for (var i = 0; i < 3; i++)
        {
            // A copy for each turn; the loop variable is shared, and all actions would otherwise
            // report 3.
            var number = i;
            GestureBench.Main.AddATaskTOSystem(() => bench.Heard.Add($"{number}"));
        }
        bench.Viewer.Frames(2);
        Assert.Equal("0 1", bench.Take());
    }

    private void Add(string name, WINDOWS_MODE mode = WINDOWS_MODE.FULLSCREEN) =>
        queue.addController(name, _ => bench.Heard.Add(name), mode);

    private string Raise(WINDOWS_MODE mode)
    {
        queue.Execute(point, mode);
        queue.finalEXEC();
        return bench.Take();
    }

    private void Press(Key key)
    {
        bench.Input.KeyDown(key);
        // Five frames with the key down show that holding it does not repeat the call, and the
        // frame after the release lets the next press count as new.
        bench.Viewer.Frames(5);
        bench.Input.KeyUp(key);
        bench.Viewer.Frames();
    }

    private sealed class Player(string name, List<string> heard)
    {
        public void Swipe(Vector3 at) => heard.Add(name);
    }

    private sealed class View(float left, float right) : IModelViewWindow
    {
        /// <summary>
        /// The left edge belongs to the view and the right one does not, so x 100 lies in just one
        /// of two neighbours.
        /// </summary>
        public bool IsInModelViewWindow(Vector3 position) => position.X >= left && position.X < right;
    }
}
