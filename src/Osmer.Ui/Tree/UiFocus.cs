/*
 * Keeps the one object that hears the keys and decides what a pressed key does in the interface.
 * Set makes every change of focus; Pressed, Forget and Read call it when a press, a removal or a
 * hidden object calls for one. Read lets a focused field take its input first, then gives each key
 * to Take and uses up those that Take claims.
 */
using System.Numerics;
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>Which object hears the keys.</summary>
public sealed class UiFocus
{
    private readonly UiSystem ui;
    private readonly World world;

    internal UiFocus(UiSystem ui, World world)
    {
        this.ui = ui;
        this.world = world;
    }

    public UiObject? Object { get; private set; }

    /// <summary>Whether somebody is typing a text, so that keys are no commands.</summary>
    public bool WantsText => Object is UiInput;

    public void Set(UiObject? target)
    {
        if (target == Object) return;
        var before = Object;
        Object = target;
        (before as UiButton)?.SetFocusRing(false);
        // Object has changed by now, so a listener of FocusOut already finds the new one there.
        before?.Raise(EventKind.FocusOut);
        target?.Raise(EventKind.FocusIn);
        world.Input.TextArea = target is UiInput ? AreaOf(target) : null;
    }

    /// <summary>
    /// A press never focuses a button: one that has the focus keeps it and loses only its ring. A
    /// field loses the focus to a press on anything but an enabled field.
    /// </summary>
    internal void Pressed(UiObject? target)
    {
        (Object as UiButton)?.SetFocusRing(false);
        if (target is UiInput { Enabled: true } input) Set(input);
        else if (Object is UiInput) Set(null);
    }

    internal void Forget(UiObject gone)
    {
        if (Object is { } node && (node == gone || node.IsBelow(gone))) Set(null);
    }

    internal void Read(double time)
    {
        if (Object is { IsShown: false } or { IsDisposed: true }) Set(null);
        var input = world.Input;
        var isTyping = input.KeysPressed.Count > 0 || input.Text.Length > 0;
        // Asked only when something is typed, so an object behind a modal component keeps the
        // focus until the first key.
        if (isTyping && Object is { } focused && !ui.Layers.Reaches(focused)) Set(null);
        // Remembered before the field reads, so an Enter that makes it give up the focus still
        // counts as the field's in Take.
        var before = Object;
        if (Object is UiInput field) field.ReadKeys(input, time);
        if (input.KeysPressed.Count == 0) return;
        foreach (var key in input.KeysPressed.ToArray())
            if (Take(key, before)) input.UseUp(key);
    }

    /// <summary>Does what a key means to the interface; true when it must mean nothing else.</summary>
    private bool Take(Key key, UiObject? target)
    {
        var isEnter = key is Key.Enter or Key.KeypadEnter;
        if (target is not null)
        {
            // Listeners come first, and one that stops the event keeps Tab, Escape, Enter or Space
            // from their usual meaning below.
            var pressed = new UiEvent(target) { Key = key };
            target.RaiseUpwards(EventKind.Key, pressed);
            if (pressed.IsStopped) return true;
        }

        if (key == Key.Tab)
        {
            UiKeys.MoveOn(ui, world.Input.KeyHeld(Key.LeftShift) || world.Input.KeyHeld(Key.RightShift));
            return true;
        }

        if (key == Key.Escape && ui.Layers.CloseLast()) return true;
        if (target is UiButton button && (isEnter || key == Key.Space))
        {
            button.Click();
            return true;
        }

        // Enter in a field is claimed though nothing more is done with it here.
        return isEnter && target is UiInput;
    }

    /// <summary>The field in pixels from the bottom left, so that the input method shows its list beside it.</summary>
    private Vector4 AreaOf(UiObject field)
    {
        // The lower left corner, since y runs down inside the field; at scale 2 a field of 200 by
        // 40 gives an area of 400 by 80.
        var corner = ui.ToScreen(field.ToRoot(new Vector2(0f, field.Height)));
        return new Vector4(corner, field.Width * ui.Scale, field.Height * ui.Scale);
    }
}
