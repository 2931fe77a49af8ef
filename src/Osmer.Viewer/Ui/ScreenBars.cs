using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Fits what stands on the screen to its shape and to the bars of the device.</summary>
public static class ScreenBars
{
    private const float TallScreen = 0.5625f - 0.02f;

    extension(PublicTools)
    {
        /// <summary>How much larger components are drawn on screens that are taller than usual.</summary>
        public static float GetZuikResScale()
        {
            var screen = ViewerContext.Current.World.Screen;
            return (float)screen.Width / screen.Height >= TallScreen ? 1f : 1.2f;
        }

        /// <summary>In portrait, moves an object of a panel out from under the status bar.</summary>
        public static void SetTopAdapter(Entity target) => MoveUp(target, -UIManager.StatusBarHeight);

        /// <summary>In portrait, moves an object of a panel up from behind the bar at the bottom.</summary>
        public static void SetBottomAdapter(Entity target) => MoveUp(target, UIManager.BottomKeyBoardBarHeight);
    }

    private static void MoveUp(Entity target, float distance)
    {
        if (!UIManager.IsHorizontal) PanelRect.Of(target).AnchoredPosition += new Vector2(0f, distance);
    }
}
