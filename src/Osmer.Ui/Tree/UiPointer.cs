using System.Numerics;

namespace Osmer.Ui;

/// <summary>The mouse or one finger: what it is over, what it holds, drags or scrolls.</summary>
internal sealed class UiPointer(UiSystem ui, int id)
{
    public const int Mouse = -1;

    /// <summary>A hand that means to keep still moves less, in design units.</summary>
    public const float DragFrom = 12f;

    private const float WheelStep = 120f;
    private const float MouseReach = 24f;
    private const float FingerReach = 72f;

    private UiObject? over;
    private UiObject? held;
    private UiObject? dragged;
    private Scroller? scrolled;
    private int seen = -1;
    private bool isHeld;
    private bool hasMoved;
    private bool isForAnother;
    private bool isRepeated;
    private Vector2 pressedAt;
    private Vector2 speed;
    private double movedAt;

    /// <summary>Where the pointer is, in pixels from the top left.</summary>
    public Vector2 Pixel { get; private set; } = new(-1f);

    /// <summary>What the pointer is over, or holds since it was pressed; a press beside every control holds none.</summary>
    public UiObject? Control => isForAnother ? ui.Root : isHeld ? held : over;

    /// <summary>How far apart the two presses of a double click may lie.</summary>
    public float Reach => id == Mouse ? MouseReach : FingerReach;

    /// <summary>The same in design units.</summary>
    public Vector2 Position => Pixel / ui.Scale;

    public void Move(Vector2 pixel, double time)
    {
        var movement = (pixel - Pixel) / ui.Scale;
        Pixel = pixel;
        if (movement != Vector2.Zero || seen != ui.Version) Look();
        if (!isHeld || held is null) return;
        if (!hasMoved && Vector2.Distance(Position, pressedAt) < DragFrom) return;
        if (!hasMoved)
        {
            hasMoved = true;
            movement = Position - pressedAt;
            StartMoving(movement);
        }

        if (movement == Vector2.Zero) return;
        var seconds = Math.Max(0.004, time - movedAt);
        speed = Vector2.Lerp(speed, movement / (float)seconds, 0.5f);
        movedAt = time;
        scrolled?.Drag(movement);
        dragged?.Raise(EventKind.DragMove, Event(dragged, movement));
    }

    /// <summary>Takes a drag along the way on which the pointer came here in this frame.</summary>
    public void Follow(IEnumerable<Vector2> way, double time)
    {
        if (dragged is null) return;
        foreach (var pixel in way) Move(pixel, time);
    }

    public void Press(double time)
    {
        Look();
        isHeld = true;
        hasMoved = false;
        isForAnother = ui.Pointers.Second.IsForAnother(this, Pixel, over, time);
        if (isForAnother) return;
        isRepeated = ui.Pointers.Second.IsRepeated(this, Pixel, over, time);
        pressedAt = Position;
        movedAt = time;
        speed = Vector2.Zero;
        held = over;
        ui.Focus.Pressed(held);
        if (held is null) return;
        for (var node = held; node is not null; node = node.Parent) (node as UiComponent)?.Scroller?.Stop();
        (held as UiButton)?.SetTouched(Touched.Held);
        held.RaiseUpwards(EventKind.Press, Event(held, Vector2.Zero));
    }

    public void Release(double time, bool isCancelled = false)
    {
        var was = held;
        isHeld = false;
        held = null;
        if (isForAnother)
        {
            isForAnother = false;
            return;
        }

        (was as UiButton)?.SetTouched(was == over && id == Mouse ? Touched.Over : Touched.No);
        if (scrolled is { } scroller && time - movedAt < 0.1) scroller.Release(speed);
        else scrolled?.Release(Vector2.Zero);
        scrolled = null;
        if (was is null)
        {
            if (!isCancelled && over is null && Vector2.Distance(Position, pressedAt) < DragFrom) ui.Pointers.Second.NoteClick(this, null, time);
            return;
        }

        was.RaiseUpwards(EventKind.Release, Event(was, Vector2.Zero, isCancelled));
        if (dragged is { } ended)
        {
            dragged = null;
            ended.Raise(EventKind.DragEnd, Event(ended, Vector2.Zero));
        }

        // Whatever moved was no click, even if it came back.
        if (hasMoved || isCancelled || isRepeated || was != over) return;
        ui.Pointers.Second.NoteClick(this, was, time);
        if (IsUsable(was)) was.RaiseUpwards(EventKind.Click, Event(was, Vector2.Zero));
        else was.Raise(EventKind.Refused);
    }

    public void Turn(Vector2 steps)
    {
        for (var node = ui.Root.Hit(Pixel, true); node is not null; node = node.Parent)
        {
            if (node is not UiComponent { Scroller: { CanMove: true, TakesWheel: true } scroller }) continue;
            var way = scroller.Down ? new Vector2(-steps.X, -steps.Y) : new Vector2(-steps.X - steps.Y, 0f);
            scroller.Position += way * WheelStep;
            return;
        }
    }

    public void Forget(UiObject gone)
    {
        if (Holds(over, gone)) over = null;
        if (Holds(held, gone)) held = null;
        if (Holds(dragged, gone)) dragged = null;
    }

    private static bool Holds(UiObject? node, UiObject gone) => node is not null && (node == gone || node.IsBelow(gone));

    private static bool IsUsable(UiObject node)
    {
        for (var at = node; at is not null; at = at.Parent)
            if (!at.Enabled) return false;
        return true;
    }

    /// <summary>Finds out what lies under the pointer now.</summary>
    private void Look()
    {
        seen = ui.Version;
        SetOver(Find(Pixel));
    }

    /// <summary>What a press at this point would hold.</summary>
    public UiObject? Find(Vector2 pixel)
    {
        var exact = ui.Root.Hit(pixel, true);
        // What an opening shows is the picture, so the pointer is the viewer's.
        if (exact is UiOpening) exact = null;
        return id == Mouse || IsControl(exact) ? exact : FindNear(pixel) ?? exact;
    }

    /// <summary>A finger that lands just beside a small control, on the body or on its panel, means the control.</summary>
    private UiObject? FindNear(Vector2 pixel) => ui.Root.Hit(pixel, true, ui.LeastTouch) is var near && IsControl(near) ? near : null;

    private static bool IsControl(UiObject? node) => node is UiButton or UiInput or UiSlider;

    /// <summary>A press has begun to move: it drags what wants to be dragged, else it scrolls what can scroll that way.</summary>
    private void StartMoving(Vector2 movement)
    {
        var isAcross = Math.Abs(movement.X) > Math.Abs(movement.Y);
        for (var node = held; node is not null; node = node.Parent)
        {
            if (node.WantsDrag && IsUsable(node))
            {
                dragged = node;
                node.Raise(EventKind.DragStart, Event(node, movement));
                return;
            }

            if (node is UiComponent { Scroller: { CanMove: true, TakesDrags: true } scroller } && (isAcross ? scroller.Across : scroller.Down))
            {
                scrolled = scroller;
                (held as UiButton)?.SetTouched(Touched.No);
                return;
            }
        }
    }

    private void SetOver(UiObject? now)
    {
        if (now == over) return;
        var before = over;
        over = now;
        if (before is not null)
        {
            if (before != held) (before as UiButton)?.SetTouched(Touched.No);
            before.Raise(EventKind.Exit, Event(before, Vector2.Zero));
        }

        if (now is null) return;
        if (id == Mouse && !isHeld && IsUsable(now)) (now as UiButton)?.SetTouched(Touched.Over);
        now.Raise(EventKind.Enter, Event(now, Vector2.Zero));
    }

    private UiEvent Event(UiObject target, Vector2 movement, bool isCancelled = false) =>
        new(target) { Position = Position, Movement = movement, Pointer = id, IsCancelled = isCancelled };
}
