using System.Numerics;
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>Follows the mouse and every finger over the interface, before the viewer reads the same input.</summary>
public sealed class UiPointers
{
    private readonly UiSystem ui;
    private readonly World world;
    private readonly Dictionary<int, UiPointer> pointers = [];

    internal UiPointers(UiSystem ui, World world)
    {
        this.ui = ui;
        this.world = world;
        Second = new SecondPress(ui);
    }

    /// <summary>
    /// Whether a pointer belongs to the interface: it is over a control or a closed panel, or was pressed there and is still held.
    /// Plain containers and pictures let it through to the 3D view.
    /// </summary>
    public bool IsOverUi(int pointer = UiPointer.Mouse) => ControlUnder(pointer) is not null;

    /// <summary>The control that a pointer is over or holds.</summary>
    public UiObject? ControlUnder(int pointer = UiPointer.Mouse) => Get(pointer)?.Control;

    /// <summary>The topmost object under a pointer, plain ones included.</summary>
    public UiObject? ObjectUnder(int pointer = UiPointer.Mouse) =>
        Get(pointer) is { } known ? ui.Root.Hit(known.Pixel, false) : null;

    /// <summary>Whether the pointer is over a panel, not over the pages below them.</summary>
    public bool IsOverPanel(int pointer = UiPointer.Mouse) => ControlUnder(pointer) is { } control && control.IsBelow(ui.Panels.Root);

    /// <summary>What the first finger, or the mouse, holds or is over.</summary>
    public UiObject? TouchTarget => world.Input.Touches.Count > 0 ? ControlUnder(world.Input.Touches[0].Id) : ControlUnder();

    internal SecondPress Second { get; }

    internal Vector2 MousePlace => GetOrAdd(UiPointer.Mouse).Position;

    internal bool IsMouseHeld => world.Input.MouseHeld(MouseButton.Left);

    /// <summary>What a click of the mouse there would reach.</summary>
    public UiObject? TargetAt(Vector2 pixel) => GetOrAdd(UiPointer.Mouse).Find(pixel);

    /// <summary>Whether a click of the mouse here would count by now, and not be taken for the second half of a double click.</summary>
    /// <param name="pixel">From the top left.</param>
    public bool TakesClick(Vector2 pixel)
    {
        var (mouse, now) = (GetOrAdd(UiPointer.Mouse), world.Clock.RealTime);
        var target = mouse.Find(pixel);
        return !Second.IsForAnother(mouse, pixel, target, now) && !Second.IsRepeated(mouse, pixel, target, now);
    }

    /// <summary>The fingers turn out to make a gesture of their own: what they hold is let go, and gets no click.</summary>
    public void LetGo()
    {
        foreach (var touch in world.Input.Touches) Get(touch.Id)?.Release(world.Input.Time, isCancelled: true);
    }

    internal void Read()
    {
        var input = world.Input;
        var time = input.Time;
        Second.Follow(world.Clock.RealTime);
        var mouse = GetOrAdd(UiPointer.Mouse);
        if (input.Touches.Count == 0) mouse.Follow(input.Way.Select(Pixel), time);
        mouse.Move(Pixel(input.MousePosition), time);
        if (input.MousePressed(MouseButton.Left)) mouse.Press(time);
        if (input.MouseReleased(MouseButton.Left)) mouse.Release(time);
        if (input.Wheel != Vector2.Zero)
        {
            mouse.Turn(input.Wheel);
            Second.Forget();
        }

        foreach (var touch in input.Touches)
        {
            var finger = GetOrAdd(touch.Id);
            if (input.Touches.Count == 1) finger.Follow(input.Way.Select(Pixel), time);
            finger.Move(Pixel(touch.Position), time);
            if (touch.Phase == TouchPhase.Began) finger.Press(time);
            if (touch.Phase == TouchPhase.Ended) finger.Release(time, touch.IsCancelled);
        }

        foreach (var id in pointers.Keys)
            if (id != UiPointer.Mouse && !input.Touches.Any(touch => touch.Id == id)) pointers.Remove(id);
    }

    internal void Forget(UiObject gone)
    {
        Second.Forget(gone);
        foreach (var pointer in pointers.Values) pointer.Forget(gone);
    }

    private Vector2 Pixel(Vector2 screen) => new(screen.X, world.Screen.Height - screen.Y);

    private UiPointer? Get(int id) => pointers.GetValueOrDefault(id);

    private UiPointer GetOrAdd(int id)
    {
        if (!pointers.TryGetValue(id, out var pointer)) pointers[id] = pointer = new UiPointer(ui, id);
        return pointer;
    }
}
