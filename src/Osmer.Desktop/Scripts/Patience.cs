using Osmer.Core;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Viewer.Scene;

namespace Osmer.Desktop.Scripts;

/// <summary>
/// How long a script waits for the viewer, which it asks once a frame. While the viewer itself waits for a server, a file or another
/// thread, hardly any time passes: a busy machine makes a script slow, and doesn't make it fail.
/// </summary>
internal sealed class Patience(World world, float seconds)
{
    /// <summary>What never ends mustn't hold a script up for good.</summary>
    private const float ShareWhileWaiting = 0.05f;

    private float left = seconds;

    /// <summary>Whether a view or a picture is on its way.</summary>
    public static bool IsLoading =>
        ViewerContext.Exists && (ViewSwitch.Current.OwesTitle || ViewerContext.Current.Neighbours.Loader.isBusy() || ImageCache.Current.IsLoading);

    public bool IsOver()
    {
        left -= world.Clock.RealFrameTime * (world.WaitsForOutside || IsLoading ? ShareWhileWaiting : 1f);
        return left <= 0f;
    }
}
