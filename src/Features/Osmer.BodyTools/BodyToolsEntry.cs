using static Osmer.Core.ReactMessage;

namespace Osmer.BodyTools;

/// <summary>Registers the tools that take the body apart: layers, menus and cutting.</summary>
public static class BodyToolsEntry
{
    public static void PlugIn(Wiring wiring)
    {
        wiring.Neighbours.FrameBox = BoxControll.instance;
        wiring.Scenes.AddScene<IsolateRequest>(request => new IsolateOsmerScene(request.View, request.IsOneModel));
        wiring.Scenes.AddFunction((view, line) => new ISOMenuFunction(view, line.Id, line.IsOn));
        wiring.Commands.Register(SceneReactMessage.changeLayerType, state =>
        {
            osmer_log.osmer_write_log($"===changeLayerType======{state}");
            SceneManagement.instance.ChangeLayerMenuType(state);
        });
    }
}
