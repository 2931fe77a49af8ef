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
        before?.Raise(EventKind.FocusOut);
        target?.Raise(EventKind.FocusIn);
        world.Input.TextArea = target is UiInput ? AreaOf(target) : null;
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
            else if (Object is UiButton button && key is Key.Enter or Key.KeypadEnter or Key.Space) button.Click();
            else if (Object is { } target) target.RaiseUpwards(EventKind.Key, new UiEvent(target) { Key = key });
        }
    }

    /// <summary>The field in pixels from the bottom left, so that the input method shows its list beside it.</summary>
    private Vector4 AreaOf(UiObject field)
    {
        var corner = ui.ToScreen(field.ToRoot(new Vector2(0f, field.Height)));
        return new Vector4(corner, field.Width * ui.Scale, field.Height * ui.Scale);
    }
}
