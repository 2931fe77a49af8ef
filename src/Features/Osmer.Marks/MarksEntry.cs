using static Osmer.Core.ReactMessage;

namespace Osmer.Marks;

/// <summary>Registers labels, marks and bookmarks.</summary>
public static class MarksEntry
{
    public static void PlugIn(Wiring wiring)
    {
        wiring.Commands.Forward(SceneReactMessage.ExitMarkerOnV, FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState, _ => null, "===ExitMarkerOnV===");
        wiring.Commands.Forward(SceneReactMessage.ClickMarkerOnV, FunctionID.Label, SceneMessageCMD.RnHighMarkPoint, data => data, "===ClickMarkerOnV===");
    }
}
