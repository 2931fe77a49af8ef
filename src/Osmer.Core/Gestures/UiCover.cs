using System.Numerics;

namespace Osmer.Core;

/// <summary>Tells whether the UI lies under the pointer, and calls back when something else is touched.</summary>
internal sealed class UiCover(World world, PointerInput pointer)
{
    private int? penWindowInset;
    private object? touchTarget;
    private Action? anyTouchCallback;

    private static IPointerOverUi Ui => ViewerContext.Current.Neighbours.PointerOverUi;

    public bool IsUnderPointer
    {
        get
        {
            if (Ui.TouchTarget is not null) return true;
            var mayDraw = pointer.Touches.Count > 0 || world.Input.MousePressed(MouseButton.Left);
            return !(mayDraw && IsInPenWindow(pointer.Position)) && Ui.IsOverPanel(pointer.Touches.Count > 0 ? pointer.Touches[0].Id : null);
        }
    }

    public bool IsUnderAnyFinger => pointer.Touches.Any(touch => Ui.IsOverPanel(touch.Id));

    /// <summary>Lets a pen draw over the UI in the middle of the screen, this many pixels away from its edges; null ends it.</summary>
    public void SetPenWindow(int? inset) => penWindowInset = inset;

    /// <summary>Calls back once, when something is touched that does not lie in the target.</summary>
    public void CallOnTouchOutside(object? target, Action? callback)
    {
        touchTarget = target;
        anyTouchCallback = callback;
    }

    public void CheckTouchOutside()
    {
        if (touchTarget is not { } target) return;
        if (Ui.TouchTarget is { } touched && Ui.IsBelow(touched, target)) return;
        touchTarget = null;
        if (anyTouchCallback is { } callback) Guard.Run(callback, "the callback of a touch outside");
    }

    private bool IsInPenWindow(Vector3 position) =>
        penWindowInset is { } inset
        && position.X >= inset && position.X < world.Screen.Width - inset
        && position.Y >= inset && position.Y < world.Screen.Height - inset;
}
