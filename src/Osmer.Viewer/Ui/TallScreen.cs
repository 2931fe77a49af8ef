namespace Osmer.Viewer.Ui;

/// <summary>Fits what stands on the screen to its shape.</summary>
public static class TallScreen
{
    private const float NarrowestUsual = 0.5625f - 0.02f;

    extension(PublicTools)
    {
        /// <summary>How much larger components are drawn on screens that are taller than usual.</summary>
        public static float GetZuikResScale()
        {
            var screen = ViewerContext.Current.World.Screen;
            return (float)screen.Width / screen.Height >= NarrowestUsual ? 1f : 1.2f;
        }
    }
}
