using static Osmer.Core.ReactMessage;

namespace Osmer.BodyTools;

/// <summary>Registers the tools that take the body apart: layers, menus and cutting.</summary>
public static class BodyToolsEntry
{
    public static void PlugIn(Wiring wiring)
    {
        wiring.Commands.Register(SceneReactMessage.changeLayerType, state =>
        {
            osmer_log.osmer_write_log($"===changeLayerType======{state}");
            SceneManagement.instance.ChangeLayerMenuType(state);
        });
    }
}
