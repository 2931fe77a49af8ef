using System.Numerics;

namespace Osmer.Core;

/// <summary>The part of the screen that shows the model; while it isn't open, every point counts as inside.</summary>
public static class ModelDisplayWindow
{
    private const int UiMargin = 100;

    private static State Window => ViewerContext.Current.Shared<State>();

    /// <summary>Strictly inside: the border is outside.</summary>
    public static bool isInWindow(Vector3 point)
    {
        var window = Window;
        return !window.isActive
            || (point.X > window.location.X && point.X < window.location.X + window.Width
                && point.Y > window.location.Y && point.Y < window.location.Y + window.Height);
    }

    public static void Open() => Window.isActive = true;

    public static void Close() => Window.isActive = false;

    [Offered]
    public static bool isOpened() => Window.isActive;

    /// <summary>Places the window, on request without a margin at the left and the bottom for the UI. It is neither opened nor closed.</summary>
    public static void set(Vector3 loc, float w, float h, bool isCanculateUI)
    {
        var window = Window;
        window.UIScreenDiwth = isCanculateUI ? UiMargin : 0;
        window.location = loc + new Vector3(window.UIScreenDiwth, window.UIScreenDiwth, 0);
        window.Width = w - window.UIScreenDiwth;
        window.Height = h - window.UIScreenDiwth;
    }

    public static void SetWithRect(Rect rect) => set(new Vector3(rect.X, rect.Y, 0), rect.Width, rect.Height, false);

    public static void resetFullScreen()
    {
        var screen = ViewerContext.Current.World.Screen;
        var margin = Window.UIScreenDiwth;
        set(new Vector3(margin, margin, 0), screen.Width - margin, screen.Height - margin, false);
    }

    /// <summary>Opens an empty window beside the screen, so that every gesture happens outside.</summary>
    public static void DisableTouchEvent()
    {
        var screen = ViewerContext.Current.World.Screen;
        Open();
        SetWithRect(new Rect(-screen.Width, -screen.Height, 0, 0));
    }

    private sealed class State
    {
        public int UIScreenDiwth;
        public bool isActive;
        public Vector3 location;
        public float Width;
        public float Height;
    }
}
