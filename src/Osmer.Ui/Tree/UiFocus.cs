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

    /// <summary>A text field has or has lost the focus: the window turns its input method on or off.</summary>
    public event Action? TextWantedChanged;

    public UiObject? Object { get; private set; }

    /// <summary>Whether somebody is typing a text, so that keys are no commands.</summary>
    public bool WantsText => Object is UiInput;

    /// <summary>Where the caret is, in design units, so that the input method can show its list beside it.</summary>
    public Vector2 CaretPosition => Object is UiInput input ? input.CaretPosition : Vector2.Zero;

    public void Set(UiObject? target)
    {
        if (target == Object) return;
        var before = Object;
        Object = target;
        (before as UiButton)?.SetFocusRing(false);
        before?.Raise(EventKind.FocusOut);
        target?.Raise(EventKind.FocusIn);
        if (before is UiInput || target is UiInput) TextWantedChanged?.Invoke();
    }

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
        if (Object is UiInput field) field.ReadKeys(input, time);
        foreach (var key in input.KeysPressed)
        {
            if (key == Key.Tab) UiKeys.MoveOn(ui, input.KeyHeld(Key.LeftShift) || input.KeyHeld(Key.RightShift));
            else if (Object is UiButton button && key is Key.Enter or Key.KeypadEnter or Key.Space) (Object as UiButton)?.Click();
            else if (Object is { } target) target.RaiseUpwards(EventKind.Key, new UiEvent(target) { Key = key });
        }
    }
}
