using Newtonsoft.Json.Linq;
using Osmer.AugmentedReality;
using Osmer.Core.Util;
using Osmer.Engine;

namespace Osmer.Desktop.Host;

/// <summary>Allows the viewer the camera if there is one, and opens the view of a card that it has scanned.</summary>
internal sealed class HostCamera(HostApp host, World world)
{
    public void Hear(HostMessage message)
    {
        // Both answers come in a later frame: the viewer is still in the middle of telling it.
        if (message is { FromViewer: true, Name: "CheckCameraAuth" })
            RoomCamera.Current.IsThereAsync().ContinueWith(isThere => world.MainThread.Post(() => Answer(isThere.Result)), TaskScheduler.Default);
        else if (message is { FromViewer: true, Name: "PellamSuccess" } && Json.ParseObject(message.Data)?["nounNo"] is JValue { Value: string view })
            world.MainThread.Post(() => host.Command("changeSubmodel", view));
    }

    private void Answer(bool isThere)
    {
        if (!isThere) RoomCamera.TellThereIsNone();
        host.Command(isThere ? "CheckCameraAuth" : "UnCheckCameraAuth", "");
    }
}
